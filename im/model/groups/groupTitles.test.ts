/*
 * Checks which names a title may have, who may assign titles and in what order they stand.
 */
import { canAssignGroupTitles, normalizeGroupTitleName, sortGroupTitles } from './groupTitles';

// VIP with a line break is refused although trimming would leave VIP, so the check for unprintable
// characters must see the untrimmed text. Reserved words are compared as a whole, after spaces are
// removed and full-width letters folded: "a d m i n" is refused, Admins is kept.
test.each([
  ['  VIP  ', 'VIP'],
  ['', undefined],
  ['   ', undefined],
  ['eight 🎉', 'eight 🎉'],
  ['🎉🎉🎉🎉🎉🎉🎉🎉', '🎉🎉🎉🎉🎉🎉🎉🎉'],
  ['nine char', undefined],
  // Younger than the Unicode of phones.
  ['\u{1faea}', '\u{1faea}'],
  // Joined by a character that nobody sees.
  ['👨‍👩‍👧', undefined],
  ['VIP\n', undefined],
  ['VIP\ufeff', undefined],
  ['\ue000', undefined],
  ['\u{1fc00}', undefined],
  ['\ud83c', undefined],
  ['Owner', undefined],
  ['ＡＤＭＩＮ', undefined],
  ['a d m i n', undefined],
  ['群 主', undefined],
  ['Admins', 'Admins'],
])('a title may be called %j: %j', (name, kept) => {
  expect(normalizeGroupTitleName(name)).toBe(kept);
});

test.each([
  ['owner', 'owner', true],
  ['admin', 'admin', true],
  ['admin', 'owner', false],
  ['member', 'member', false],
])('whether an %s may change the titles of an %s: %s', (actor, target, may) => {
  // canManage is false in each case, which shows that assigning doesn't depend on it.
  const catalog = {
    groupId: 'g1',
    canManage: false,
    canAssign: true,
    maxAssigned: 3,
    maxDisplayed: 2,
    titles: [],
  };
  expect(canAssignGroupTitles(catalog, actor, target)).toBe(may);
  expect(canAssignGroupTitles({ ...catalog, canAssign: false }, actor, target)).toBe(false);
});

test('titles of one rank stand by their ids', () => {
  const title = (titleId: string, sortOrder: number) =>
    ({ titleId, name: 'T', color: 'blue', sortOrder }) as const;
  // z comes first by its sortOrder 0; the others tie at 1 and are compared as strings, where 9
  // precedes a.
  const sorted = sortGroupTitles([title('b', 1), title('a', 1), title('9', 1), title('z', 0)]);
  expect(sorted.map(({ titleId }) => titleId)).toEqual(['z', '9', 'a', 'b']);
});
