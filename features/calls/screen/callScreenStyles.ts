import { StyleSheet } from 'react-native';

/** The call screen's named styles. */
export const styles = StyleSheet.create({
  callRoot: { ...StyleSheet.absoluteFill, justifyContent: 'space-between' },
  videoCanvas: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
  videoPlaceholder: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  identityContent: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: 24,
  },
  callHeader: { alignItems: 'center', gap: 2, paddingHorizontal: 24 },
  callControls: { flexShrink: 1, borderRadius: 24, marginHorizontal: 12, overflow: 'hidden' },
  callControlsScroll: { flexGrow: 0 },
  callControlsToggle: {
    // Clear of the edge, which would cut off the mark of the focus.
    marginTop: 4,
    marginHorizontal: 4,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  callControlsBody: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    rowGap: 12,
    paddingHorizontal: 8,
    paddingVertical: 12,
  },
  callEndControls: {
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingVertical: 12,
  },
  callButtonWrap: { minWidth: 80, alignItems: 'center', gap: 6 },
  callButtonGrid: { width: '33%' },
  callButtonProminentWrap: { minWidth: 96 },
  callButton: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  callButtonProminent: { width: 64, height: 64, borderRadius: 32 },
});
