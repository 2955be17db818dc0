import { StyleSheet } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useTicketAssetDetailVisual } from '../asset-views/useTicketAssetDetailVisual';
import { useTicketYieldTokens } from '../shared/useTicketYieldTokens';

/** What cards, rows and amounts of packages have in common. */
export function usePackageStyles() {
  const { safetyCardSurface, safetyCardBorder } = useBrandTokens();
  const { border } = useTicketAssetDetailVisual();
  const { positive, positiveSurface } = useTicketYieldTokens();
  return {
    card: {
      borderWidth: 1,
      borderRadius: 14,
      borderColor: border,
      backgroundColor: safetyCardSurface,
    },
    /** Above every row of a card but the first. */
    divider: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: safetyCardBorder },
    positive: { color: positive },
    positiveSurface: { backgroundColor: positiveSurface },
  };
}
