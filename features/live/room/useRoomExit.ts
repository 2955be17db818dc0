/*
 * Decides what leaving a live room means at this moment and ties the same decision to the back
 * key.
 */
import { useEffectEvent } from 'react';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import type { LiveRoomController } from './useLiveRoom';

/** The way out: the preview goes first, and whoever is on air is asked. */
export function useRoomExit(live: LiveRoomController, askToExit: () => void) {
  const { previewFlow, controls, pictureInPicture, own } = live;
  const back = () => {
    // Ends only the preview; the host stays in the room.
    if (previewFlow) void controls.exitVideoPreview();
    else if (pictureInPicture.isOffered && !own.isHosting && !own.isSpeaker) {
      pictureInPicture.setExitOpen(true);
    } else askToExit();
  };
  // Reads the latest state at each key press, so the subscription needn't be renewed when the room
  // changes. It returns true in every branch.
  const onBackKey = useEffectEvent(() => {
    back();
    return true;
  });
  useFocusedEffect(() => subscribeBackKey(() => onBackKey()), 'live-room');
  return back;
}
