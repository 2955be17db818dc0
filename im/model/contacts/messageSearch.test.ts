/*
 * Tests the search helpers on small literal data: matching, marking, the history and the merging
 * of duplicate messages.
 */
import type { NativeImMessage } from '../nativeImMessage';
import {
  mergeMessageSearchMessages,
  messageSearchHighlights,
  messageSearchMatches,
  updateMessageSearchHistory,
} from './messageSearch';

// Letter case and outer spaces don't matter, and a blank query finds nothing, not even a blank
// field.
test.each([
  ['Bo', [undefined, 'bob'], true],
  ['  ', ['  '], false],
  ['bo', [undefined], false],
])('"%s" is sought in %j', (query, fields, isFound) => {
  expect(messageSearchMatches(query, ...fields)).toBe(isFound);
});

// The search goes on behind each match, so 'aa' marks the first two letters of 'aaa' and leaves
// the third one over.
test.each([
  ['abcabc', 'BC', ['a', '[bc]', 'a', '[bc]']],
  ['aaa', 'aa', ['[aa]', 'a']],
  ['nothing', 'x', ['nothing']],
  ['', 'x', []],
])('in "%s", "%s" is marked', (text, query, expected) => {
  const pieces = messageSearchHighlights(text, query);
  expect(pieces.map(({ text, match }) => (match ? `[${text}]` : text))).toEqual(expected);
});

test('a history holds each search once, the latest first', () => {
  expect(updateMessageSearchHistory(['alpha', 'beta'], ' Alpha ')).toEqual(['Alpha', 'beta']);
  expect(updateMessageSearchHistory(['alpha'], '  ')).toEqual(['alpha']);
  const long = Array.from({ length: 10 }, (_, index) => `${index}`);
  // The new entry is cut to 100 characters, and '9' drops out to keep ten entries.
  expect(updateMessageSearchHistory(long, 'x'.repeat(150))).toEqual([
    'x'.repeat(100),
    ...long.slice(0, 9),
  ]);
});

test('of two copies of a message the later one shows, and the newest message leads', () => {
  const message = (messageUId: string, text: string, sentTime: number) =>
    ({
      id: text,
      messageUId,
      text,
      sentTime,
      conversationKind: 'private',
      targetId: 'u1',
    }) as NativeImMessage;
  // Both copies were sent at 1, so their position in the list decides, not their time.
  const found = mergeMessageSearchMessages([
    message('a', 'old copy', 1),
    message('b', 'newest', 2),
    message('a', 'copy', 1),
  ]);
  expect(found.map(({ text }) => text)).toEqual(['newest', 'copy']);
});
