/*
 * Puts together one flat palette from the theme mode, the brand's page colour and fixed market
 * colours. By night the text colours come from the theme; by day they are fixed too.
 */
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';

/** Rising prices are red and falling ones green; so are sells and buys. */
const COLORS = {
  light: {
    surface: '#FFFFFF',
    surfaceMuted: '#F7F8FA',
    border: '#E8EBEF',
    accent: '#1677FF',
    accentSoft: 'rgba(22,119,255,0.10)',
    buy: '#12B76A',
    buySoft: 'rgba(18,183,106,0.12)',
    sell: '#E64545',
    sellSoft: 'rgba(230,69,69,0.12)',
  },
  dark: {
    surface: '#18191D',
    surfaceMuted: '#22242A',
    border: '#2A2C32',
    accent: '#67A3FF',
    accentSoft: 'rgba(103,163,255,0.16)',
    buy: '#35D58A',
    buySoft: 'rgba(53,213,138,0.16)',
    sell: '#FF6976',
    sellSoft: 'rgba(255,105,118,0.16)',
  },
};

const LIGHT_TEXT = { primary: '#1B1F27', secondary: '#667082', muted: '#6B7485' };

/**
 * Taken from the hook's result, so a colour added there is in the type at once.
 */
export type TicketMarketPalette = ReturnType<typeof useTicketMarketTheme>;

/** The colours of the Ticket market. */
export function useTicketMarketTheme() {
  // The mode is also the key into COLORS, so both sets need the same names.
  const mode = useThemeTokenMode();
  const { pageBg } = useBrandTokens();
  const { primary, secondary, muted } = useTextTokens();
  const dark = mode === 'dark';
  return {
    dark,
    page: pageBg,
    ...COLORS[mode],
    ...(dark ? { primary, secondary, muted } : LIGHT_TEXT),
  };
}
