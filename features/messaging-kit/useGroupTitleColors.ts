/*
 * Gives the colours of group titles for the current theme, from one of two fixed palettes.
 */
import type { GroupTitleColor } from '@/im/model/groups/groupTitles';
import { useThemeTokenMode } from '@/ui/theme/themeContext';

/**
 * A new `GroupTitleColor` won't compile until both palettes have it.
 */
type TitleColors = Readonly<Record<GroupTitleColor, string>>;

const LIGHT: TitleColors = {
  slate: '#475569',
  blue: '#1D4ED8',
  green: '#047857',
  amber: '#92400E',
  rose: '#BE123C',
  violet: '#6D28D9',
};
const DARK: TitleColors = {
  slate: '#CBD5E1',
  blue: '#93C5FD',
  green: '#6EE7B7',
  amber: '#FCD34D',
  rose: '#FDA4AF',
  violet: '#C4B5FD',
};

export function useGroupTitleColors(): TitleColors {
  return useThemeTokenMode() === 'dark' ? DARK : LIGHT;
}
