import { StyleSheet } from 'react-native';

/** Of the video stage and the room around it. */
export const styles = StyleSheet.create({
  root: { flex: 1 },
  layout: { flex: 1 },
  videoSurface: { ...StyleSheet.absoluteFill, zIndex: 0 },
  videoOverlay: { ...StyleSheet.absoluteFill, zIndex: 1, elevation: 1 },
  videoActivity: { position: 'absolute', left: 0, right: 0, bottom: 2, zIndex: 4 },
  videoStage: { position: 'absolute', overflow: 'hidden' },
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
