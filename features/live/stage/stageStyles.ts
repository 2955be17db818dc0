import { StyleSheet } from 'react-native';

/** Of the video stage and the room around it. */
export const styles = StyleSheet.create({
  root: { flex: 1 },
  videoActivity: { position: 'absolute', left: 6, right: 6, bottom: 2, zIndex: 4 },
  videoSpacer: { flex: 1, minHeight: 0 },
  videoStageInset: { paddingHorizontal: 6 },
  videoInvitation: { paddingHorizontal: 14, paddingBottom: 8 },
  videoBottomPanel: {
    flexShrink: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingVertical: 3,
    paddingHorizontal: 6,
    gap: 2,
  },
  bottomPanel: {
    flexShrink: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingVertical: 8,
    paddingHorizontal: 10,
    gap: 6,
  },
});
