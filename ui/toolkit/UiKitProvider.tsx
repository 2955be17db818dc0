/*
 * Settles the colour mode once and hands it on in three ways: through the theme context, through
 * the class engine, and as variables on the root view. The screens and the toast host share one
 * layer host inside that view.
 */
import { type ReactNode, useLayoutEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ColorMode, ColorThemeId } from '@/config/preferences';
import { getThemeTokenSet } from '../theme/colorThemes';
import { rgbTriplet } from '../theme/rgb';
import { ThemeTokenModeProvider } from '../theme/themeContext';
import type { ThemeMode } from '../theme/tokens';
import { ToastHost } from '../toast/ToastHost';
import { LayerHost } from './layers/LayerHost';
import { setClassColorMode, setClassFontScale, themeVariables, useClassColorMode } from './styling';

interface UiKitProviderProps {
  mode?: ColorMode;
  colorThemeId?: ColorThemeId;
  fontScale?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The root of everything drawn: theme, class sizes, and the host of sheets, dialogs and toasts. */
export function UiKitProvider(props: UiKitProviderProps) {
  const { mode = 'light', colorThemeId, fontScale = 1, style, children } = props;
  const resolvedMode = useResolvedColorMode(mode);
  // A layout effect runs before the browser or phone paints, so the class engine has the mode by
  // then. It gets the requested mode too, since "system" can no longer be told from the resolved
  // one.
  useLayoutEffect(() => setClassColorMode(mode, resolvedMode), [mode, resolvedMode]);
  useLayoutEffect(() => setClassFontScale(fontScale), [fontScale]);
  // `ToastHost` must stay inside `LayerHost`: its `Layer` takes the store from that context, and
  // outside it would write to the default store, which this host does not draw.
  return (
    <ThemeTokenModeProvider mode={resolvedMode} colorThemeId={colorThemeId}>
      <View style={[rootVariables(resolvedMode, colorThemeId), styles.root, style]}>
        <LayerHost>
          {children}
          <ToastHost />
        </LayerHost>
      </View>
    </ThemeTokenModeProvider>
  );
}

/** The one place where "system" becomes light or dark: everything below asks for a mode. */
export function useResolvedColorMode(mode: ColorMode): ThemeMode {
  // Read even when the mode is fixed, because hooks must run in the same order at each render.
  const deviceMode = useClassColorMode();
  return mode === 'system' ? deviceMode : mode;
}

function rootVariables(mode: ThemeMode, colorThemeId?: ColorThemeId): ViewStyle {
  const { brand, cssVars } = getThemeTokenSet(mode, colorThemeId);
  // The two status colours come after the theme's own variables and so win over entries of the
  // same name.
  return themeVariables({
    ...cssVars,
    '--color-error-500': rgbTriplet(brand.errorAccent),
    '--color-success-500': rgbTriplet(brand.safetyAccent),
  });
}

const styles = StyleSheet.create({ root: { flex: 1, width: '100%', height: '100%' } });
