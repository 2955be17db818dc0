/*
 * Gathers what one conversation's row shows and hands it to the list row. Private chats are
 * described by the other user's profile, the others by the group with the same id. Profiles,
 * groups and the own user id come from the store, while the day, the live room and presence come
 * from the list as props.
 */
import { memo } from 'react';
import { nativeImConversationActivityTime } from '@/im/model/conversationList';
import type { ImLiveRoom } from '@/im/model/liveRoom';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { recordText } from '../../messaging-kit/recordText';
import { useNativeImTimeFormatter } from '../../messaging-kit/useNativeImTimeFormatter';
import { ImConversationListRow } from '../ImConversationListRow';

interface HomeConversationProps {
  item: NativeImConversation;
  /** The day that times are told by. */
  now: number;
  liveRoom: ImLiveRoom | undefined;
  online: boolean | undefined;
  longPressHint: string;
  /**
   * The row is memoised on its props, so this and the other callbacks should keep their identity
   * between renders of the list.
   */
  onPress: (conversation: NativeImConversation) => void;
  onLongPress: (conversation: NativeImConversation) => void;
  onOpenLive: (roomId: string) => void;
}

/** One row of the home. It looks up whom it shows by itself: a new message redraws no other row. */
export const HomeConversation = memo(function HomeConversation(props: HomeConversationProps) {
  const { item, now, liveRoom } = props;
  const { kind, targetId, latest } = item;
  const isPrivate = kind === 'private';
  const formatter = useNativeImTimeFormatter();
  const ownUserId = useNativeImSelector(({ payload }) => payload?.userId);
  // Returns the group object held in the store, not a copy, so the result stays the same until
  // that group is replaced. It is undefined for private chats and for unknown groups.
  const group = useNativeImSelector(({ groups }) =>
    isPrivate ? undefined : groups.find(({ id }) => id === targetId),
  );
  const profile = useNativeImSelector(({ profiles }) =>
    isPrivate ? profiles.get(targetId) : undefined,
  );
  // A conversation without a latest message has no sender to look up.
  const sender = useNativeImSelector(({ profiles }) => latest && profiles.get(latest.senderUserId));
  // Until the profile is known, the bare user id stands in, so that the name hook still has
  // somebody to name.
  const peer = isPrivate ? (profile ?? { userId: targetId }) : undefined;
  const displayName = useNativeImContactName(peer);
  // Falls back to the sender's id in the same way. The hook is called even without a message,
  // which keeps the order of hooks steady.
  const senderName = useNativeImContactName(
    latest && (sender ?? { userId: latest.senderUserId }),
    recordText(sender, 'address'),
  );
  // A live room is passed on for groups too, but only a private chat is marked as live. Presence
  // is dropped for groups, because the list looks it up by targetId whatever the kind.
  return (
    <ImConversationListRow
      item={item}
      ownUserId={ownUserId}
      timeLabel={formatter.conversation(nativeImConversationActivityTime(item), now)}
      group={group}
      profile={profile}
      liveRoom={liveRoom}
      isLive={isPrivate && liveRoom !== undefined}
      online={isPrivate ? props.online : undefined}
      displayName={displayName}
      senderName={senderName}
      longPressHint={props.longPressHint}
      onPressItem={props.onPress}
      onLongPressItem={props.onLongPress}
      onOpenLive={props.onOpenLive}
    />
  );
});
