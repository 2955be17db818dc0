/*
 * Holds two objects for the room on screen: one that collects its comments and one for the user's
 * notification setting. Both are built together in one scope named after the room and are read
 * through store subscriptions. Comments are opened and closed with the effect, whereas joining the
 * chatroom is handed to the caller as joinComments. The setting is loaded for viewers alone.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { getImLiveSubscription, updateImLiveSubscription } from '@/im/requests/live/audience';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { isImDisplaced } from '@/im/transport/connectionStatus';
import { joinImLiveChatroom, leaveImLiveChatroom } from '@/im/transport/engine';
import { subscribeImLiveComments } from '@/im/transport/liveChatrooms';
import { LiveComments } from './LiveComments';
import { LiveSubscription } from './LiveSubscription';

/** The room's comments, and whether the user is told of its broadcasts. */
export function useNativeLiveCommunity(
  room: ImLiveRoomAccess | undefined,
  onError: (text: string) => void,
) {
  // Hooks must run on every render, so before the room is loaded the objects are built with an
  // empty id under the scope "none".
  const roomId = room?.id ?? '';
  const isCurrent = useNativeImOperationScope(`live-community:${roomId || 'none'}`);
  const tell = useLatest(onError);
  // In a group's room its members are told, in any other its followers.
  const notifyField = room?.type === 'group' ? 'memberNotify' : 'followerNotify';
  const held = useScopedObject(isCurrent, () => ({
    comments: new LiveComments(roomId, {
      subscribe: subscribeImLiveComments,
      join: joinImLiveChatroom,
      leave: leaveUnlessElsewhere,
    }),
    subscription: new LiveSubscription(roomId, notifyField, {
      isCurrent,
      read: getImLiveSubscription,
      save: updateImLiveSubscription,
      onError: tell,
    }),
  }));
  const { comments, subscription } = held;
  const shown = useSyncExternalStore(comments.subscribe, comments.getState);
  const notify = useSyncExternalStore(subscription.subscribe, subscription.getState);
  // When the room changes, React runs the cleanup of the old comments before it opens the new
  // ones.
  useEffect(() => {
    comments.open();
    return () => comments.close();
  }, [comments]);
  const isViewer = room?.canHost === false;
  useEffect(() => {
    // A host, or a room still undefined, loads nothing; notifyEnabled is then false whatever the
    // store holds.
    if (isViewer) void subscription.load();
  }, [subscription, isViewer]);
  return {
    comments: shown.comments,
    joinComments: comments.join,
    notifyEnabled: isViewer && notify[notifyField],
    subscriptionSaving: notify.isSaving,
    // Does nothing for anybody who isn't a viewer, so callers needn't check first.
    toggleNotify: async () => {
      if (isViewer) await subscription.toggle();
    },
  };
}

/** The place is the user's: the phone on which they have opened messaging since needs it. */
async function leaveUnlessElsewhere(roomId: string): Promise<void> {
  // After displacement this phone skips the leave, and the promise resolves as if it had left.
  if (!isImDisplaced()) await leaveImLiveChatroom(roomId);
}
