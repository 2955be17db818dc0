import { useBrandTokens } from '@/ui/theme/themeContext';
import { socialShopTheme } from './socialShopTheme';

const { page, surface, mutedSurface, primary, secondary, divider, gold } = socialShopTheme;

/** A red packet is red in every theme. */
export const redPacketTheme = {
  page,
  surface,
  mutedSurface,
  primary,
  secondary,
  muted: '#99998F',
  divider,
  red: '#BC4238',
  onRed: '#FFF4DF',
  redMuted: '#34201F',
  gold,
  onGold: '#643A23',
  balanceSurface: '#FAF3E5',
  balanceMuted: '#EEE9DE',
  balanceInk: '#24251F',
  balanceSecondary: '#63645B',
  balanceDivider: '#DDCDB2',
} as const;

/** With the theme's own colour of success. */
export function useRedPacketTheme() {
  return { ...redPacketTheme, success: useBrandTokens().safetyAccent };
}
