import type { ReactNode } from 'react';
import { View } from 'react-native';
import {
  ThemeTokenModeProvider,
  useThemeCssVars,
  useThemeTokenMode,
} from '@/ui/theme/themeContext';
import { themeVariables } from '@/ui/toolkit/styling';
import { UCARD_PALETTE } from './ucardPalette';

interface UCardThemeProps {
  children: ReactNode;
  /** Takes the free space, as a page does. */
  fill?: boolean;
}

/** Gold on charcoal, or on warm white: the colours of everything about cards. */
export function UCardTheme({ children, fill = true }: UCardThemeProps) {
  return (
    <UCardTokens>
      <Scope fill={fill}>{children}</Scope>
    </UCardTokens>
  );
}

/** For layers, which set the colour classes' variables themselves. */
export function UCardTokens({ children }: { children: ReactNode }) {
  const mode = useThemeTokenMode();
  return (
    <ThemeTokenModeProvider mode={mode} overrides={UCARD_PALETTE[mode]}>
      {children}
    </ThemeTokenModeProvider>
  );
}

function Scope({ children, fill }: Required<UCardThemeProps>) {
  return <View style={[fill && { flex: 1 }, themeVariables(useThemeCssVars())]}>{children}</View>;
}
