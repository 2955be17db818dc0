import { StyleSheet } from 'react-native';
import { CARD_RADIUS } from '@/ui/theme/layout';

export const ASSET_HOME_SECTION_GAP = 16;
export const ASSET_HOME_LIST_HEADER_GAP = 7;
export const ASSET_HOME_HEADER_ICON_SIZE = 20;
/** Between the content and the sides of the screen. */
export const ASSET_HOME_SIDE_GAP = 19;

export const assetHomeLayoutStyles = StyleSheet.create({
  sectionGap: { marginTop: ASSET_HOME_SECTION_GAP },
  assetListCard: { width: '100%', borderRadius: CARD_RADIUS, overflow: 'hidden' },
  assetListRow: { width: '100%', minHeight: 74, paddingHorizontal: 11, paddingVertical: 12 },
});

export const assetHomeHeaderStyles = StyleSheet.create({
  actionButton: { width: 34, height: 44, flexShrink: 0 },
});

/** Before the user's font settings. */
export const assetHomeTextStyles = StyleSheet.create({
  accountName: { fontSize: 16, lineHeight: 21, fontWeight: '600' },
  address: { fontSize: 12, lineHeight: 16, fontWeight: '400' },
  balanceCurrency: { fontSize: 36, lineHeight: 40, letterSpacing: -1.2, fontWeight: '400' },
  // A line of text ends where its spacing ends: without the room beside it, the last digit is cut.
  balanceValue: {
    fontSize: 36,
    lineHeight: 40,
    letterSpacing: -1.4,
    paddingRight: 2,
    fontWeight: '400',
  },
  tokenName: { fontSize: 18, lineHeight: 22, fontWeight: '600' },
  tokenBalance: { fontSize: 18, lineHeight: 22, fontWeight: '400' },
  tokenValue: { fontSize: 18, lineHeight: 22, fontWeight: '600' },
  blockTitle: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
