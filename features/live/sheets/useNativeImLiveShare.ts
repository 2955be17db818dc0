/*
 * Combines a LiveShare object, which loads the group ids and sends, with the messaging state into
 * the values that the share sheet draws. The recipients are worked out anew on each render.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { listImLiveShareGroups } from '@/im/requests/live/audience';
import { getImLiveRoomAccess } from '@/im/requests/live/rooms';
import { useNativeImFields, useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import { useScopedObject } from '@/im/session/useScopedObject';
import { LiveShare } from './LiveShare';
import { shareRecipients } from './shareRecipients';

/** The chats that a room can be shared into, and the sending. */
export function useNativeImLiveShare(roomId: string) {
  const isCurrent = useNativeImOperationScope(`live-share:${roomId}`);
  const readState = useNativeImStateReader();
  const share = useScopedObject(
    isCurrent,
    () =>
      new LiveShare(roomId, {
        isCurrent,
        listGroups: listImLiveShareGroups,
        readRoom: getImLiveRoomAccess,
        // Looked up only when called, so the object does not hold on to an older function.
        sendText: () => readState().sendText,
      }),
  );
  const state = useSyncExternalStore(share.subscribe, share.getState);
  useEffect(() => {
    void share.load();
  }, [share]);
  const contacts = useNativeImFields(
    'groups',
    'conversations',
    'privateConversations',
    'profiles',
    'payload',
  );
  // Until the group ids arrive, private chats are offered alone.
  const recipients = shareRecipients(contacts, state.groupIds ?? []);
  // Only people need profiles; groups bring their names along.
  useNativeImProfilesOf(
    recipients.filter(({ kind }) => kind === 'private').map(({ targetId }) => targetId),
  );
  // A failed send is shown before a failed group load, which no longer matters once the room is
  // sent.
  return {
    recipients,
    busy: state.isBusy,
    sent: state.isSent,
    error: state.sendError ?? (state.isSent ? null : state.groupError),
    loadingGroups: state.groupIds === undefined,
    send: share.send,
  };
}
