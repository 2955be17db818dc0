/*
 * Gives the screen the host's two ways to finish, ending the stream and closing the room, along
 * with the action state to render. The work is done in LiveHostActions, which gets the media and
 * request functions as ports.
 */
import { useSyncExternalStore } from 'react';
import { closeImLiveRoom } from '@/im/requests/live/rooms';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { leaveNativeLiveRoom, stopNativeLiveBroadcast } from '../media/liveSession';
import { type HostedRoom, LiveHostActions } from './LiveHostActions';

export function useNativeLiveHostActions(input: HostedRoom) {
  // Named after the room, so that the scope follows a change of room; "none" stands in until there
  // is one.
  const isCurrent = useNativeImOperationScope(`live-host-actions:${input.room?.id ?? 'none'}`);
  // The actions outlive a render, so they get the room's input as a function.
  const hosted = useLatest(() => input);
  const actions = useScopedObject(
    isCurrent,
    () =>
      new LiveHostActions({
        isCurrent,
        hosted,
        stopBroadcast: stopNativeLiveBroadcast,
        closeRoom: closeImLiveRoom,
        leaveRoom: leaveNativeLiveRoom,
      }),
  );
  const { roomAction } = useSyncExternalStore(actions.subscribe, actions.getState);
  return { roomAction, endStream: actions.endStream, closeRoom: actions.closeRoom };
}
