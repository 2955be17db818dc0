/*
 * Checks how the chat list is sorted and which records the merge keeps, drops or combines. Rows
 * are built from their key, and the helpers below supply the message and topic times that decide
 * the order.
 */
import { mergeNativeImConversationList, sortNativeImConversations } from './conversationList';
import type { NativeImConversation } from './nativeImConversation';
import { receivedMessage } from './testing/messageFixtures';

/**
 * Kind and target are read from the key, so they can't disagree with it unless `change` overrides
 * them.
 */
function row(key: string, change: Partial<NativeImConversation> = {}): NativeImConversation {
  const [kind, targetId = ''] = key.split(':');
  return {
    key,
    kind: kind === 'group' ? 'group' : 'private',
    targetId,
    unreadCount: 0,
    mentionCount: 0,
    pinned: false,
    ...change,
  };
}
const at = (sentTime: number) => ({ latest: receivedMessage({ id: `${sentTime}`, sentTime }) });
const topic = (sentTime: number) => ({ id: 't1', title: 'News', sentTime, messageId: 'm1' });
const keys = (rows: readonly NativeImConversation[]) => rows.map(({ key }) => key);

test('sorts by pin, activity and key', () => {
  // NaN and -5 both count as no activity, so these rows tie with 'group:a' and fall back to key
  // order. The others rank by join time 9, topic time 8 and message time 7.
  const rows = [
    row('private:a', at(Number.NaN)),
    row('private:b', at(-5)),
    row('group:a'),
    row('private:c', at(7)),
    row('group:topics', { ...at(1), latestTopic: topic(8) }),
    row('group:joined'),
    row('private:pinned', { pinned: true }),
  ];
  const joinTimes = new Map([['joined', 9]]);
  expect(keys(sortNativeImConversations(rows, joinTimes))).toEqual([
    'private:pinned',
    'group:joined',
    'group:topics',
    'private:c',
    'group:a',
    'private:a',
    'private:b',
  ]);
  // Without join times 'group:joined' drops to 0 and sorts behind 'group:a'.
  expect(keys(sortNativeImConversations(rows))[3]).toBe('group:a');
});

test('shows the groups of the user, and neither what was left nor what was hidden', () => {
  const joinedAt = new Date(100).toISOString();
  // 'other' is missing from the members below, so it gets no row although the user's groups list
  // it.
  const groups = ['empty', 'hidden', 'again', 'member', 'other'].map((id) => ({ id, joinedAt }));
  // Joining at 100 doesn't outdate hiding at 100, but it does outdate hiding at 99, so
  // 'group:again' returns. 'private:back' returns through its second record, which isn't hidden.
  // 'group:history' stays without membership because of its legacy history.
  const rows = [
    row('group:left'),
    row('group:history', { hasLegacyHistory: true }),
    row('group:hidden', { hiddenAt: 100 }),
    row('group:again', { hiddenAt: 99 }),
    row('group:member', at(101)),
    row('private:hidden', { hiddenAt: 5 }),
    row('private:back', { hiddenAt: 5 }),
    row('private:back', at(6)),
  ];
  const members = new Set(['empty', 'hidden', 'again', 'member']);
  const list = mergeNativeImConversationList(rows, groups, members);
  expect(keys(list)).toEqual([
    'group:member',
    'group:again',
    'group:empty',
    'private:back',
    'group:history',
  ]);
});

test('two records of one conversation become one', () => {
  const held = row('group:a', { ...at(5), unreadCount: 3, pinned: true, raw: { readSeq: 1 } });
  // The newer record has no `raw`, so the held one's `readSeq` has to survive the merge.
  const arriving = row('group:a', { ...at(6), mentionCount: 2, topicsCount: 4 });
  const [merged] = mergeNativeImConversationList([held, arriving], []);
  expect(merged).toMatchObject({ unreadCount: 3, mentionCount: 2, pinned: true, topicsCount: 4 });
  expect(merged?.latest?.sentTime).toBe(6);
  expect(merged?.raw).toMatchObject({ readSeq: 1, topicsCount: 4 });
  // At equal times the held message stays, and toBe checks that it is the very same object.
  const [first] = mergeNativeImConversationList([held, row('group:a', at(5))], []);
  expect(first?.latest).toBe(held.latest);
});
