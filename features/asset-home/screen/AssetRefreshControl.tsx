/*
 * Gives React Native's RefreshControl the theme's colours, for iOS and Android alike; the caller's
 * props are spread last, so they win over these defaults.
 */
import { RefreshControl, type RefreshControlProps } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';

/** Pull to refresh in the brand's colours. */
export function AssetRefreshControl(props: RefreshControlProps) {
  const { primaryBorder, gradientFrom, gradientTo, cancelSurface } = useBrandTokens();
  return (
    <RefreshControl
      tintColor={primaryBorder}
      titleColor={primaryBorder}
      colors={[gradientFrom, gradientTo]}
      progressBackgroundColor={cancelSurface}
      {...props}
    />
  );
}
