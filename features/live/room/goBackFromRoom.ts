import type { LiveRoomController } from './useLiveRoom';

/** The way out: the preview goes first, and whoever is on air is asked. */
export function goBackFromRoom(live: LiveRoomController, askToExit: () => void): void {
  const { previewFlow, controls, pictureInPicture, own } = live;
  if (previewFlow) void controls.exitVideoPreview();
  else if (pictureInPicture.isOffered && !own.broadcasting && !own.isSpeaker) {
    pictureInPicture.setExitOpen(true);
  } else askToExit();
}
