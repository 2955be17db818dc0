import { createContext, type ReactNode, use, useId, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { FontScaleContext, FontSizeOffsetContext, FontWeightContext } from '@/ui/text/fontContexts';
import { ThemeContext } from '@/ui/theme/themeContext';
import { themeVariables } from '../styling';
import type { LayerName, LayerStore } from './layerStore';

export const LayerStoreContext = createContext<LayerStore | null>(null);

interface LayerProps {
  name: LayerName;
  /** A modal layer takes the focus and the system's back request. */
  isModal?: boolean;
  onDismiss?: () => void;
  children: ReactNode;
}

/**
 * Draws its children over all screens, in the host at the root. They keep the theme and the font
 * preferences of the place that opens them; a screen's other contexts do not reach them.
 */
export function Layer({ name, isModal = true, onDismiss, children }: LayerProps) {
  const id = useId();
  const store = use(LayerStoreContext);
  const theme = use(ThemeContext);
  const scale = use(FontScaleContext);
  const weight = use(FontWeightContext);
  const offset = use(FontSizeOffsetContext);

  const content = (
    <ThemeContext value={theme}>
      <FontScaleContext value={scale}>
        <FontWeightContext value={weight}>
          <FontSizeOffsetContext value={offset}>
            <View
              pointerEvents="box-none"
              style={[StyleSheet.absoluteFill, themeVariables(theme.tokens.cssVars)]}
            >
              {children}
            </View>
          </FontSizeOffsetContext>
        </FontWeightContext>
      </FontScaleContext>
    </ThemeContext>
  );

  useLayoutEffect(() => {
    store?.set({ id, name, isModal, onDismiss, content });
  }, [store, id, name, isModal, onDismiss, content]);
  useLayoutEffect(() => () => store?.remove(id), [store, id]);

  // The screen that stands in for a failed root has no host.
  return store ? null : content;
}
