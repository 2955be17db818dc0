/*
 * Holds the boxes and texts that the red packet screens share, coloured from one theme.
 */
import { StyleSheet } from 'react-native';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';

const { surface, mutedSurface, divider, primary, secondary, muted, gold } = redPacketTheme;

/**
 * `group` hides its overflow so that the rows inside are cut to its round corners. `divided` draws
 * its line at the top, so it belongs on a row that follows another. `off` is for disabled controls
 * and fades their whole content.
 */
export const packetStyles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: surface },
  quietCard: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: mutedSurface },
  group: { borderRadius: 16, overflow: 'hidden', backgroundColor: surface },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: divider },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  off: { opacity: 0.5 },
});

/** Plain objects: in the browser the colours of a style sheet yield to the app's own. */
export const packetTexts = {
  heading: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: primary },
  text: { fontSize: 15, lineHeight: 22, color: primary },
  quiet: { fontSize: 15, lineHeight: 22, color: secondary },
  small: { fontSize: 13, lineHeight: 19, color: muted },
  amount: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: gold },
} as const;
