import type { NativeStackNavigationOptions } from 'expo-router';
import { HeaderBackButton } from '@/ui/rows/HeaderBackButton';
import { getFontFaceStyle } from '@/ui/text/fontFaces';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { useBootstrapFontScale } from '@/wallet/store/bootstrap';

const TITLE_SIZE = 18;
const BACK_TITLE_SIZE = 12;

/** The header of every pushed screen. */
export function useStackScreenOptions(): NativeStackNavigationOptions {
  const { pageBg } = useBrandTokens();
  const { primary } = useTextTokens();
  const fontScale = useBootstrapFontScale();
  return {
    headerShown: true,
    // Without a title of its own, a screen would show the name of its route.
    title: '',
    headerBackButtonMenuEnabled: false,
    headerBackButtonDisplayMode: 'minimal',
    headerTintColor: primary,
    headerShadowVisible: false,
    headerTitleAlign: 'center',
    headerTitleStyle: {
      ...getFontFaceStyle(undefined, '600'),
      fontSize: Math.round(TITLE_SIZE * fontScale),
      color: primary,
    },
    headerBackTitleStyle: { fontSize: Math.round(BACK_TITLE_SIZE * fontScale) },
    headerStyle: { backgroundColor: pageBg },
    contentStyle: { backgroundColor: pageBg },
    headerLeft: () => <HeaderBackButton iconColor={primary} />,
    animation: 'none',
  };
}
