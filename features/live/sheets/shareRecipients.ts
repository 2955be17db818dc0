/*
 * Works out from the messaging state where a room may be shared, as one list with the groups first
 * and the private chats after them. Groups are judged by id, status and the right to write, people
 * by the user's own permission and the state of the private conversation. Each call builds new
 * objects, so recipients are to be compared by key.
 */
import { recordText } from '@/features/messaging-kit/recordText';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import type { NativeImState } from '@/im/session/nativeImState';

export interface ShareRecipient {
  readonly key: string;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** Empty for somebody nobody knows yet. */
  readonly name: string;
  readonly portraitUri: string | undefined;
  readonly address: string | undefined;
}

type Contacts = Pick<
  NativeImState,
  'groups' | 'conversations' | 'privateConversations' | 'profiles' | 'payload'
>;

/** Where a room can be shared: the groups that the service names, and chats with people who take messages. */
export function shareRecipients(
  contacts: Contacts,
  groupIds: readonly string[],
): readonly ShareRecipient[] {
  // With no group ids, as before they are loaded, only people remain.
  const groups = contacts.groups.filter(
    (group) => groupIds.includes(group.id) && group.status !== 'closed' && mayWrite(group),
  );
  const people = contacts.conversations.filter(
    ({ kind, targetId }) => kind === 'private' && mayReach(contacts, targetId),
  );
  return [
    ...groups.map(
      (group): ShareRecipient => ({
        key: conversationKey('group', group.id),
        kind: 'group',
        targetId: group.id,
        name: recordText(group, 'remark') || recordText(group, 'name'),
        portraitUri: recordText(group, 'portraitUri') || undefined,
        address: undefined,
      }),
    ),
    ...people.map(({ key, targetId }): ShareRecipient => {
      const profile = contacts.profiles.get(targetId);
      return {
        key,
        kind: 'private',
        targetId,
        name: personName(profile),
        portraitUri: recordText(profile, 'portraitUri') || undefined,
        address: recordText(profile, 'address') || undefined,
      };
    }),
  ];
}

function mayWrite({ canSendMessages, readOnly, role }: ImRecord): boolean {
  // An explicit flag outweighs the role: an owner with false is refused. Without it, a read-only
  // group still admits its owner and admins.
  if (typeof canSendMessages === 'boolean') return canSendMessages;
  return readOnly !== true || role === 'owner' || role === 'admin';
}

function mayReach({ payload, privateConversations }: Contacts, userId: string): boolean {
  if (userId === payload?.userId || payload?.permissions.privateChatEnabled === false) return false;
  const known = privateConversations.find(({ otherUserId }) => otherUserId === userId);
  // Only an explicit refusal counts. With no known conversation, each comparison sees undefined
  // and the person passes.
  return known?.canSend !== false && known?.status !== 'blocked' && known?.status !== 'declined';
}
