import { useSyncExternalStore } from 'react';
import {
  getNativeLiveRoomSnapshot,
  type NativeLiveRoomSnapshot,
  subscribeNativeLiveRoom,
} from '../media/liveRoomSnapshot';
import { getNativeLiveRoomSession } from '../media/liveSession';

/** What this device does in the room. A speaking mark of somebody else redraws nobody who asks it. */
export function useOwnMedia(roomId: string) {
  return {
    connected: useLivePart(() => getNativeLiveRoomSession(roomId).connected),
    publishing: useLivePart(() => getNativeLiveRoomSession(roomId).published),
    /** The own broadcast goes on, though its connection may be away. */
    broadcasting: useLivePart(() => getNativeLiveRoomSession(roomId).shouldRecover),
    sent: useLivePart(({ peers }) => peers.find(({ local }) => local)),
    cameraFacing: useLivePart((live) => live.cameraFacing),
    previewMirrors: useLivePart((live) => live.previewMirrors),
    localMirror: useLivePart((live) => live.previewMirror ?? live.cameraFacing === 'front'),
    beautyEnabled: useLivePart((live) => live.cameraBeautyEnabled),
  };
}

function useLivePart<T>(pick: (live: NativeLiveRoomSnapshot) => T): T {
  return useSyncExternalStore(subscribeNativeLiveRoom, () => pick(getNativeLiveRoomSnapshot()));
}
