import { createContext, type ReactNode, use, useId, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FontScaleContext, FontSizeOffsetContext, FontWeightContext } from '@/ui/text/fontContexts';
import { ThemeContext } from '@/ui/theme/themeContext';
import { themeVariables } from '../styling';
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
 * Draws its children over all screens, in the host at the root. They keep the theme and the font
 * preferences of the place that opens them; a screen's other contexts do not reach them. What they
 * throw is thrown here again, so that the error boundary around that place shows it.
 */
export function Layer({ name, isModal = true, onDismiss, children }: LayerProps) {
  const id = useId();
  const store = use(LayerStoreContext);
  const theme = use(ThemeContext);
  const scale = use(FontScaleContext);
  const weight = use(FontWeightContext);
  const offset = use(FontSizeOffsetContext);
  const [failure, setFailure] = useState<{ error: unknown } | null>(null);

  const content = (
    <ThemeContext value={theme}>
      <FontScaleContext value={scale}>
        <FontWeightContext value={weight}>
          <FontSizeOffsetContext value={offset}>
            <View
              pointerEvents="box-none"
              style={[StyleSheet.absoluteFill, themeVariables(theme.tokens.cssVars)]}
            >
              <LayerErrorCatcher onError={(error) => setFailure({ error })}>
                {children}
              </LayerErrorCatcher>
            </View>
          </FontSizeOffsetContext>
        </FontWeightContext>
      </FontScaleContext>
    </ThemeContext>
  );

  useLayoutEffect(() => {
    store.set({ id, name, isModal, onDismiss, content });
  }, [store, id, name, isModal, onDismiss, content]);
  useLayoutEffect(() => () => store.remove(id), [store, id]);

  if (failure) throw failure.error;
  return null;
}
