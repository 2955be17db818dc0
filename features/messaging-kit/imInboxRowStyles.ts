import { StyleSheet } from 'react-native';

export const IM_INBOX_AVATAR_SIZE = 44;

const SIDE = 16;
const GAP = 12;

/** What the rows of the chat list have in common: a picture, a title with a time, a line below. */
export const imInboxRowStyles = StyleSheet.create({
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
    paddingHorizontal: SIDE,
    paddingVertical: 10,
  },
  /** Over the picture of a row, for a press of its own. */
  avatarArea: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: SIDE + IM_INBOX_AVATAR_SIZE,
  },
  body: { flex: 1, minWidth: 0, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
  time: { marginLeft: 'auto', flexShrink: 0, fontSize: 11, lineHeight: 16 },
  preview: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 19 },
  divider: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: SIDE + IM_INBOX_AVATAR_SIZE + GAP,
    height: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
});
