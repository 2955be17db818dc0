/*
 * Tests how mentions live in a draft: finding the query being typed, putting a mention in its
 * place, and keeping the positions right when the text is edited. A mention is tied to the text by
 * its start and end, with the end exclusive, so slicing the text there must give its token.
 */
import { editMentionDraft, insertDraftMention, mentionQueryAt } from './mentionDraft';

const BOB = { userId: 'bob', token: '@Bob', start: 0, end: 4 };
const ALICE = { userId: 'alice', name: 'Alice' };

test.each([
  ['hello @Al', { start: 6, query: 'Al' }],
  ['@', { start: 0, query: '' }],
  ['(@a', { start: 1, query: 'a' }],
  ['你好@a b', { start: 2, query: 'a b' }],
  ['@Bob hi @a', { start: 8, query: 'a' }],
  ['@Bob hi', undefined],
  ['name@host', undefined],
  ['x+@a', undefined],
  ['hi @a\nb', undefined],
  [`hi @${'a'.repeat(121)}`, undefined],
  ['hello', undefined],
])('after “%s” the query is %j', (text, expected) => {
  // Bob's mention is already complete, so his "@" no longer opens a query, but a later one does.
  const mentions = text.startsWith('@Bob') ? [BOB] : [];
  const query = expected && { ...expected, end: text.length };
  expect(mentionQueryAt(text, text.length, mentions)).toEqual(query);
});

test('a mention takes the place of its query, with a space on both sides', () => {
  // The space put before the mention moves its start from 2 to 3. The token has 6 characters, so
  // it ends at 9, and the cursor stands at 10 behind the second space.
  expect(insertDraftMention('你好@Al', [], { start: 2, end: 5 }, ALICE)).toEqual({
    text: '你好 @Alice ',
    cursor: 10,
    mentions: [{ userId: 'alice', token: '@Alice', start: 3, end: 9 }],
  });
  const named = { userId: 'ann', name: '  @@Ann   Lee ' };
  const replaced = insertDraftMention('hi @Al there', [], { start: 3, end: 6 }, named);
  // Leading "@" signs and surplus spaces go from the name. The draft's own space after the query
  // stays, hence two in a row.
  expect(replaced?.text).toBe('hi @Ann Lee  there');
});

test.each([
  ['right before it', { start: 0, end: 0 }, [7, 0]],
  ['right after it', { start: 4, end: 4 }, [0, 5]],
  ['over it', { start: 2, end: 4 }, [3]],
])('a mention put %s leaves the older one where its name is', (_name, range, starts) => {
  const draft = insertDraftMention('@Bob hi', [BOB], range, ALICE);
  expect(draft?.mentions.map(({ start }) => start)).toEqual(starts);
  for (const { token, start, end } of draft?.mentions ?? []) {
    expect(draft?.text.slice(start, end)).toBe(token);
  }
});

// With its two spaces the mention takes 8 characters, so 1992 make exactly 2000 and 1993 are one
// too many.
test.each([
  ['no name', '', { userId: 'x', name: ' @@ ' }, false],
  ['no name but a gap', '', { userId: 'x', name: '@ @' }, false],
  ['nobody', '', { name: 'Ann' }, false],
  ['no room', 'a'.repeat(1993), ALICE, false],
  ['just enough room', 'a'.repeat(1992), ALICE, true],
])('with %s', (_name, text, candidate, isTaken) => {
  const range = { start: text.length, end: text.length };
  expect(insertDraftMention(text, [], range, candidate) !== undefined).toBe(isTaken);
});

// A letter typed before the mention moves it, and a space or full stop after it leaves it alone. A
// letter joined to its end or a deletion inside it drops the mention, but the text stays as typed.
test.each([
  ['x@Bob', 1, 1],
  ['@Bobx', undefined, 5],
  ['@Bob ', 0, 5],
  ['@Bob.', 0, 5],
  ['@ob', undefined, 1],
  ['', undefined, 0],
])('“@Bob” changed to “%s” keeps its mention at %s', (next, start, cursor) => {
  const edited = editMentionDraft('@Bob', next, [BOB]);
  expect(edited.mentions[0]?.start).toBe(start);
  expect(edited.cursor).toBe(cursor);
});
