/*
 * Holds the measures of the social home: the user's intro, section titles, grouped rows with an
 * icon chip, and the feed's actions. Colours are left to the components.
 */
import { StyleSheet } from 'react-native';

const SIDE = 14;
/**
 * The side padding, chip width and gap of a row also make up the divider's left margin: 12 + 34 +
 * 13 = 59, where the row's text begins. Change a row through these constants, or the line no
 * longer meets the text.
 */
const ROW_SIDE = 12;
const CHIP = 34;
const CHIP_GAP = 13;

/**
 * Section titles sit 4 further in than the groups below them, at 18 against 14. A group clips its
 * content, so the rows inside follow its rounded corners.
 */
export const socialHomeStyles = StyleSheet.create({
  intro: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 16 },
  avatarRing: { padding: 3, borderWidth: 1, borderRadius: 20 },
  name: { fontSize: 17, lineHeight: 24, fontWeight: '700' },
  statusLine: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 18 },
  statusDot: { width: 7, height: 7, borderRadius: 4 },
  statusText: { fontSize: 11, lineHeight: 17 },
  sectionTitle: {
    marginHorizontal: SIDE + 4,
    marginTop: 18,
    marginBottom: 8,
    fontSize: 11,
    lineHeight: 17,
    fontWeight: '700',
  },
  group: { marginHorizontal: SIDE, borderRadius: 16, overflow: 'hidden' },
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: CHIP_GAP,
    paddingHorizontal: ROW_SIDE,
    paddingVertical: 10,
  },
  iconChip: {
    width: CHIP,
    height: CHIP,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rowTitle: { fontSize: 13, lineHeight: 19, fontWeight: '700' },
  rowSubtitle: { fontSize: 10, lineHeight: 15 },
  rowValue: { fontSize: 12, lineHeight: 18, fontWeight: '700' },
  /** Begins under the text of a row. */
  divider: { height: StyleSheet.hairlineWidth, marginLeft: ROW_SIDE + CHIP + CHIP_GAP },
  feedActions: { flexDirection: 'row', justifyContent: 'space-around', paddingVertical: 6 },
  feedAction: {
    minWidth: 72,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
  },
  feedActionLabel: { fontSize: 10, lineHeight: 15 },
  loadingRow: {
    height: 82,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
});
