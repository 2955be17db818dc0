/*
 * Ties a LiveAudience object to the screen of a room. The object is built per user scope and room
 * and does the joining; the hook gives it ports that read the newest props, and effects tell it
 * when to follow, watch or abandon. Whether the user watches depends on being a viewer and on the
 * scene having focus. Losing focus abandons what is under way, while leaving the media room is
 * left to a separate effect.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { getImLiveRoomAccess } from '@/im/requests/live/rooms';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { isImDisplaced } from '@/im/transport/connectionStatus';
import { connectImEngine, type ImEnginePayload } from '@/im/transport/engine';
import { appState } from '@/platform/app-state/appState';
import type { BroadcastScreen } from '../broadcast/broadcastPorts';
import { subscribeNativeLiveRoom } from '../media/liveRoomSnapshot';
import * as liveSession from '../media/liveSession';
import { LiveAudience } from './LiveAudience';

interface NativeLiveAudienceInput extends BroadcastScreen {
  readonly roomId: string;
  readonly room: ImLiveRoomAccess | undefined;
  readonly payload: ImEnginePayload | null;
  readonly joinComments: () => Promise<unknown>;
}

/** Lets a viewer see and hear the room, as long as they may. A host gets nothing of it. */
export function useNativeLiveAudience(input: NativeLiveAudienceInput) {
  const { roomId, room } = input;
  const isFocused = useNativeImSceneFocus();
  const isCurrent = useNativeImOperationScope(`live-audience:${roomId}`);
  // LiveAudience outlives a render, so its ports call latest() each time; values captured when it
  // was built would grow stale.
  const latest = useLatest(() => ({ ...input, isFocused }));
  const audience = useScopedObject(
    isCurrent,
    () =>
      new LiveAudience(roomId, {
        // Compared with false on purpose: while the room is undefined nobody counts as a viewer
        // yet.
        isCurrent: () => isCurrent() && latest().room?.canHost === false,
        isFocused: () => latest().isFocused,
        room: () => latest().room,
        screen: latest,
        isSignedIn: () => latest().payload !== null,
        readRoom: () => getImLiveRoomAccess(roomId),
        // When messaging has been displaced, it is connected again just if the user asked for it.
        // Without a payload nothing happens.
        connectMessaging: async (isUsersWish) => {
          const { payload } = latest();
          if (payload && (isUsersWish || !isImDisplaced())) await connectImEngine(payload);
        },
        joinComments: () => latest().joinComments(),
        media: liveSession,
      }),
  );
  const { unavailable } = useSyncExternalStore(audience.subscribe, audience.getState);
  const isViewer = room?.canHost === false;
  const isWatching = isViewer && isFocused;
  const status = room?.broadcastStatus;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a room that goes on air is joined anew
  useEffect(() => {
    // A change of status runs the cleanup first, so abandon() ends the earlier attempt before
    // follow() starts the next.
    if (isWatching) void audience.follow();
    return () => audience.abandon();
  }, [audience, isWatching, status]);

  useEffect(() => {
    if (!isWatching) return;
    const stops = [
      subscribeNativeLiveRoom(() => audience.watch()),
      appState.subscribe((next) => {
        // Coming back to the front may find an outdated room, so the audience follows again and
        // the room is read anew. The two don't wait for each other.
        if (next !== 'active') return;
        void audience.follow();
        latest()
          .refresh()
          .catch((error) =>
            captureError(error, { operation: 'native_im_live_resume_refresh', roomId }),
          );
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [audience, isWatching, latest, roomId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever becomes another user leaves, too
  useEffect(() => {
    // Focus is not among the dependencies: a viewer who opens another screen stays in the room.
    // The cleanup runs on unmount, when the room or audience object changes, or when the user
    // stops being a viewer.
    if (!isViewer) return;
    return () => {
      liveSession
        .leaveNativeLiveRoom(roomId)
        .catch((error) => captureError(error, { operation: 'native_im_live_leave', roomId }));
    };
  }, [audience, isViewer, roomId]);

  return {
    joinAudience: audience.join,
    resumeAudienceAfterCohost: audience.resumeAfterCohost,
    unavailable,
  };
}
