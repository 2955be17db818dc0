/*
 * Builds the palette of the yield pages from three sources: the brand's page colour, gradients
 * that stay the same in both modes, and a set chosen by the theme mode. The result is flat, so a
 * name must not occur in more than one source, or the later spread would win.
 */
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';

/**
 * The colours that lie on these gradients and are the same in both modes stand here too; the one
 * for the check-in changes with the mode and is in COLORS.
 */
const GRADIENTS = {
  checkInFrom: '#8FF3C1',
  checkInTo: '#35D58A',
  todayFrom: '#9B6BFF',
  todayTo: '#6D3BEB',
  onToday: '#FFFFFF',
  videoFrom: '#7C5CFF',
  videoTo: '#B24CFF',
  onVideo: '#FFFFFF',
};

/**
 * Both modes need the same names, since the palette is read without asking which mode it came
 * from.
 */
const COLORS = {
  light: {
    heroForeground: '#191423',
    heroButtonSurface: '#FFFFFF',
    rewardTabSurface: '#FFFFFF',
    rewardTabBorder: '#E4DDF7',
    contentPrimary: '#191423',
    contentSecondary: '#6F6A7C',
    headingAccent: '#6D28D9',
    onCheckIn: '#064E3B',
    onCheckInShadow: 'rgba(255,255,255,0.5)',
    videoIconSurface: 'rgba(255,255,255,0.24)',
    panelSurface: '#FFFFFF',
    cellSurface: '#F1ECFD',
    quietCellSurface: '#F7F6FA',
    dayText: '#3B3450',
    mutedDayText: '#8A8497',
    positive: '#059669',
    positiveSurface: 'rgba(5,150,105,0.1)',
  },
  dark: {
    heroForeground: '#FFFFFF',
    heroButtonSurface: '#2A2438',
    rewardTabSurface: '#1C1A24',
    rewardTabBorder: '#3A3350',
    contentPrimary: '#F5F4F7',
    contentSecondary: '#A7A4AE',
    headingAccent: '#C4B5FD',
    onCheckIn: '#052E21',
    onCheckInShadow: 'transparent',
    videoIconSurface: 'rgba(255,255,255,0.16)',
    panelSurface: '#1C1C1F',
    cellSurface: '#2A2438',
    quietCellSurface: '#232326',
    dayText: '#E7E6EA',
    mutedDayText: '#92909A',
    positive: '#4ADE80',
    positiveSurface: 'rgba(74,222,128,0.12)',
  },
};

export type TicketYieldPalette = ReturnType<typeof useTicketYieldTokens>;

/** The colours of the daily yield with its calendar and its video. */
export function useTicketYieldTokens() {
  const mode = useThemeTokenMode();
  const { pageBg } = useBrandTokens();
  return {
    dark: mode === 'dark',
    pageSurface: pageBg,
    heroBackground: pageBg,
    ...GRADIENTS,
    ...COLORS[mode],
  };
}
