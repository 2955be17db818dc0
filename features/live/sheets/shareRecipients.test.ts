/*
 * Checks which chats shareRecipients offers, and in what order, using one set of contacts where
 * the entries meet different rules.
 */
import type { NativeImState } from '@/im/session/nativeImState';
import { shareRecipients } from './shareRecipients';

/**
 * The double cast allows for only the fields that the function reads.
 */
const contacts = {
  groups: [
    { id: 'open', name: 'Open' },
    { id: 'other', name: 'Not named by the service' },
    { id: 'gone', name: 'Closed', status: 'closed' },
    { id: 'quiet', name: 'Read only', readOnly: true, role: 'member' },
    { id: 'mine', name: 'Name', remark: 'As I call it', readOnly: true, role: 'admin' },
    { id: 'muted', name: 'Muted', canSendMessages: false, role: 'owner' },
  ],
  conversations: ['me', 'ann', 'foe', 'new'].map((targetId) => ({
    key: `private:${targetId}`,
    kind: 'private',
    targetId,
  })),
  privateConversations: [{ otherUserId: 'foe', status: 'blocked' }],
  profiles: new Map([['ann', { userId: 'ann', name: 'Ann' }]]),
  payload: { userId: 'me', permissions: {} },
} as unknown as NativeImState;
/**
 * 'other' is absent, so it is dropped although nothing else bars it.
 */
const groupIds = ['open', 'gone', 'quiet', 'mine', 'muted'];

// 'muted' fails despite its owner role, while 'mine' passes as admin and shows its remark. 'new'
// has no profile, so its id is compared.
test('rooms are shared only where the user may write', () => {
  const recipients = shareRecipients(contacts, groupIds);
  expect(recipients.map(({ name, targetId }) => name || targetId)).toEqual([
    'Open',
    'As I call it',
    'Ann',
    'new',
  ]);
});

test('without private chats only groups are left', () => {
  const payload = { userId: 'me', permissions: { privateChatEnabled: false } };
  const recipients = shareRecipients(
    { ...contacts, payload } as unknown as NativeImState,
    groupIds,
  );
  expect(recipients.map(({ kind }) => kind)).toEqual(['group', 'group']);
});
