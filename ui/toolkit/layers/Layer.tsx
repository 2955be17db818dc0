import { createContext, type ReactNode, use, useId, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThemeContext } from '@/ui/theme/themeContext';
import { themeVariables } from '../styling';
import { carriedContexts } from './carryIntoLayers';
import { LayerErrorCatcher } from './LayerErrorCatcher';
import { createLayerStore, type LayerName } from './layerStore';

export const LayerStoreContext = createContext(createLayerStore());

interface LayerProps {
  name: LayerName;
  /** A modal layer takes the focus and the system's back request. */
  isModal?: boolean;
  onDismiss?: () => void;
  children: ReactNode;
}

/**
 * Draws its children over all screens, in the host at the root. Of the contexts of the place that
 * opens them they keep those of `carryIntoLayers`, as the theme and the font preferences; no other
 * reaches them. What they throw is thrown here again, so that the error boundary around that place
 * shows it.
 */
export function Layer({ name, isModal = true, onDismiss, children }: LayerProps) {
  const id = useId();
  const store = use(LayerStoreContext);
  const { cssVars } = use(ThemeContext).tokens;
  const [failure, setFailure] = useState<{ error: unknown } | null>(null);

  let content = (
    <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, themeVariables(cssVars)]}>
      <LayerErrorCatcher onError={(error) => setFailure({ error })}>{children}</LayerErrorCatcher>
    </View>
  );
  for (const CarriedContext of carriedContexts) {
    content = <CarriedContext value={use(CarriedContext)}>{content}</CarriedContext>;
  }

  useLayoutEffect(() => {
    store.set({ id, name, isModal, onDismiss, content });
  }, [store, id, name, isModal, onDismiss, content]);
  useLayoutEffect(() => () => store.remove(id), [store, id]);

  if (failure) throw failure.error;
  return null;
}
