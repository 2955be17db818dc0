/*
 * Checks what a merge keeps of the held list and what it takes from the service. The table runs
 * one held chat against one told chat through `merge` and compares just the fields that a case
 * names. The last test merges whole lists, to see which chats stay.
 */
import type { NativeImConversation } from '../../model/nativeImConversation';
import { receivedMessage, unsentMessage } from '../../model/testing/messageFixtures';
import { mergeRefreshedConversations } from './mergeRefreshedConversations';

const chat = (change: Partial<NativeImConversation> = {}): NativeImConversation => ({
  key: 'private:you',
  kind: 'private',
  targetId: 'you',
  unreadCount: 0,
  mentionCount: 0,
  pinned: false,
  latest: receivedMessage(),
  ...change,
});
/**
 * Sent at 9: later than the unsent message at 7 and than the hiding at 5, so it prevails over
 * both.
 */
const newer = receivedMessage({ id: 'm2', sentTime: 9, text: 'Newer' });
const group = (change: Partial<NativeImConversation>) =>
  chat({ key: 'group:g', kind: 'group', targetId: 'g', ...change });

interface Case {
  held: NativeImConversation;
  /** What was held when the service was asked, if it has changed since. */
  before?: NativeImConversation;
  told: NativeImConversation;
  /**
   * The answer of `isCurrent`: false means that access to the topics has changed since the service
   * was asked.
   */
  areTopicsOpen?: boolean;
}

/**
 * `before` falls back to `held`, which means that nothing changed here while the service was
 * asked.
 */
function merge({ held, before = held, told, areTopicsOpen = true }: Case) {
  const [merged] = mergeRefreshedConversations([held], {
    refreshed: [told],
    atStart: new Map([[before.key, before]]),
    topicAccess: { isCurrent: () => areTopicsOpen },
    retiredUserIds: new Set(['gone']),
  });
  return merged;
}

const sending = unsentMessage({ id: 'draft', sentTime: 7 });
const recalled = receivedMessage({ recalled: 'visible', text: '' });

// The unsent message keeps its own unread count with it: 0, though the service tells 3. Against
// `newer` it loses, as 7 is less than 9. The hidden chat stays as held while its latest activity
// is not past 5; a message sent at 9 brings the told chat back. With topics closed, the count
// stays 1 instead of 4, while the unread count of 2 is taken over.
test.each<[string, Case, Partial<NativeImConversation>]>([
  [
    'a message that waits to be sent',
    { held: chat({ latest: sending }), told: chat({ unreadCount: 3 }) },
    { latest: sending, unreadCount: 0 },
  ],
  [
    'nothing once the service has a later one',
    { held: chat({ latest: sending }), told: chat({ latest: newer, unreadCount: 1 }) },
    { latest: newer, unreadCount: 1 },
  ],
  [
    'a recall of which the service knows nothing yet',
    { held: chat({ latest: recalled }), told: chat() },
    { latest: recalled },
  ],
  [
    'what came meanwhile',
    { held: chat({ latest: newer, unreadCount: 1 }), before: chat(), told: chat() },
    { latest: newer, unreadCount: 1 },
  ],
  [
    'a hidden chat hidden',
    { held: chat({ hiddenAt: 5 }), told: chat({ unreadCount: 1 }) },
    { hiddenAt: 5, unreadCount: 0 },
  ],
  [
    'no chat hidden in which somebody has written since',
    { held: chat({ hiddenAt: 5 }), told: chat({ latest: newer }) },
    { latest: newer },
  ],
  [
    "what is known of a group's topics, when the user may see others now",
    {
      held: group({ topicsCount: 1 }),
      told: group({ topicsCount: 4, unreadCount: 2 }),
      areTopicsOpen: false,
    },
    { topicsCount: 1, unreadCount: 2 },
  ],
])('a refresh leaves %s', (_what, change, expected) => {
  expect(merge(change)).toMatchObject(expected);
});

test('chats that only this phone knows stay, those with retired users go', () => {
  const held = ['a', 'gone'].map((id) => chat({ key: `private:${id}`, targetId: id }));
  const merged = mergeRefreshedConversations(held, {
    refreshed: [chat()],
    atStart: new Map(),
    topicAccess: { isCurrent: () => true },
    retiredUserIds: new Set(['gone']),
  });
  // "a" is not in the told list and stays, "gone" is private and retired and drops out, and "you"
  // comes in as told because nothing was held for it.
  expect(merged.map(({ targetId }) => targetId)).toEqual(['a', 'you']);
});
