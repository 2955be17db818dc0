/*
 * Holds the measures that the parts of the invitation campaign page share; colours are added where
 * the styles are used.
 */
import { StyleSheet } from 'react-native';

/**
 * Card, invite button and error line share this margin, which keeps their edges in line.
 */
const SIDE = 14;

/**
 * The fill takes its height from the track and has no width here, so whoever draws it must give
 * one. The divider is absolute and adds nothing to a row's height.
 */
export const socialGatheringStyles = StyleSheet.create({
  card: { marginHorizontal: SIDE, padding: 16, gap: 14, borderRadius: 16 },
  small: { fontSize: 11, lineHeight: 17 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  figure: { fontSize: 32, lineHeight: 40, fontWeight: '700' },
  track: { height: 8, borderRadius: 4, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 4 },
  invite: {
    marginHorizontal: SIDE,
    marginTop: 14,
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 16,
  },
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
  },
  divider: {
    position: 'absolute',
    left: 14,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
  },
  rank: { minWidth: 28, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  rowTitle: { fontSize: 13, lineHeight: 19, fontWeight: '700' },
  empty: { minHeight: 96, alignItems: 'center', justifyContent: 'center', gap: 8 },
  error: { marginHorizontal: SIDE, marginTop: 16, fontSize: 12, lineHeight: 18 },
});
