import { StyleSheet } from 'react-native';

/** What every list of messages shares, in points. */
export const imMessageGeometry = { avatarSize: 38, avatarRadius: 10, avatarGap: 10 } as const;

/** From the edge of a row to its bubbles. */
export const imMessageContentInset = imMessageGeometry.avatarSize + imMessageGeometry.avatarGap;

const MAX_SHARE = 0.8;
export const FAILED_MARK_WIDTH = 28;
export const FAILED_MARK_GAP = 6;

/** The widest that a bubble may be. Beside one of the user's own there is room for the mark of a failed send. */
export function imMessageBubbleMaxWidth(width: number, outgoing = false): number {
  const mark = outgoing ? FAILED_MARK_WIDTH + FAILED_MARK_GAP : 0;
  return Math.max(1, Math.min(width * MAX_SHARE, width - imMessageContentInset - mark));
}

const TAIL_SIZE = 6;

export const imMessageLayoutStyles = StyleSheet.create({
  senderRow: {
    minHeight: 24,
    marginBottom: 5,
    paddingLeft: imMessageContentInset,
    alignItems: 'flex-start',
    justifyContent: 'center',
  },
  senderLine: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  senderName: { flexShrink: 1, fontSize: 10, lineHeight: 14, includeFontPadding: false },
  messageRow: { flexDirection: 'row', alignItems: 'flex-start', gap: imMessageGeometry.avatarGap },
  messageColumn: { flexShrink: 1, minWidth: 0, alignItems: 'flex-start' },
  bubble: { maxWidth: '100%', borderRadius: 10, paddingHorizontal: 12, paddingVertical: 10 },
  bubbleTail: {
    position: 'absolute',
    top: 13,
    width: 0,
    height: 0,
    borderTopWidth: TAIL_SIZE,
    borderBottomWidth: TAIL_SIZE,
    borderTopColor: 'transparent',
    borderBottomColor: 'transparent',
  },
  bubbleTailIncoming: { left: -TAIL_SIZE, borderRightWidth: TAIL_SIZE },
  messageText: { fontSize: 13, lineHeight: 19 },
});
