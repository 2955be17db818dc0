import { useSyncExternalStore } from 'react';
import { getImLiveRoomAccess } from '@/im/requests/live/rooms';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';
import { isImDisplaced } from '@/im/transport/connectionStatus';
import { LiveRoomAccess } from './LiveRoomAccess';
import { leaveNativeLiveRoom } from './liveSession';

const POLL_MS = 3000;

/** The room as the user may see it, kept fresh while its screen shows. An empty id is no room. */
export function useNativeImLiveRoom(roomId: string) {
  const userId = useNativeImSelector((state) => state.payload?.userId);
  const isAllowed = useNativeImSelector((state) => state.payload?.permissions.liveEnabled === true);
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  const refreshMessaging = useNativeImSelector((state) => state.refresh);
  const isCurrent = useNativeImOperationScope(`live-room:${roomId}`);
  const enabled = roomId !== '' && userId !== undefined && isAllowed;

  const owner = `${generation}:${userId ?? ''}:${roomId}`;
  const access = useScopedObject(
    owner,
    () =>
      new LiveRoomAccess(roomId, {
        read: (previous) => getImLiveRoomAccess(roomId, previous),
        leave: () => leaveNativeLiveRoom(roomId),
      }),
  );
  const state = useSyncExternalStore(access.subscribe, access.getState);
  const refresh = useNativeLivePolling({
    roomId,
    scopeKey: owner,
    enabled,
    intervalMs: state.unavailable ? null : POLL_MS,
    // Whoever is on air must learn of the room's end behind another app, too.
    foregroundOnly: state.room?.broadcastStatus !== 'live',
    operation: 'native_im_live_room',
    load: (isValid) => access.load(() => isValid() && isCurrent()),
  });
  return {
    room: enabled ? state.room : undefined,
    loading: enabled && state.loading,
    unavailable: !enabled || state.unavailable,
    /** Nobody has asked for it: messages that are open on another phone stay there. */
    refresh: async () => {
      await Promise.all([refresh(), refreshMessaging({ background: isImDisplaced() })]);
    },
    /** The user asks for it. */
    retry: async () => {
      await Promise.all([refresh(), refreshMessaging()]);
    },
  };
}
