/*
 * Draws a thin themed line between rows; its shape comes from the shared styles.
 */
import { View } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { socialHomeStyles } from './socialHomeStyles';

export function Divider() {
  const { sheetBorder } = useBrandTokens();
  return <View style={[socialHomeStyles.divider, { backgroundColor: sheetBorder }]} />;
}
