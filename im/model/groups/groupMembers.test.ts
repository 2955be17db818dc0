/*
 * Checks how group members are ordered, searched and named, using small records that hold just the
 * fields in question.
 */
import {
  findGroupMembers,
  groupManagers,
  groupMemberName,
  isValidGroupMemberSearchQuery,
  orderGroupMemberPage,
  orderGroupMembers,
} from './groupMembers';

const MEMBERS = [
  { userId: 'me', role: 'member' },
  { userId: 'admin', role: 'admin' },
  { userId: 'official', role: 'admin', official: true },
  { userId: 'owner', role: 'owner' },
];
const ids = (members: readonly { userId: string }[]) => members.map(({ userId }) => userId);

test('members stand in the order of their roles', () => {
  // admin and official share a role, so they tie and keep the order of MEMBERS while the official
  // mark is ignored. With the mark shown official moves ahead, and on a page even ahead of the
  // owner.
  expect(ids(orderGroupMembers(MEMBERS, false))).toEqual(['owner', 'admin', 'official', 'me']);
  expect(ids(orderGroupMembers(MEMBERS, true))).toEqual(['owner', 'official', 'admin', 'me']);
  expect(ids(orderGroupMemberPage(MEMBERS, 'me'))).toEqual(['me', 'official', 'owner', 'admin']);
  expect(ids(groupManagers(MEMBERS, true))).toEqual(['owner', 'official', 'admin']);
});

test('members are found by all that is known of them, whatever the case', () => {
  const members = [{ userId: 'a', groupNickname: 'Ann' }, { userId: 'b' }, { userId: 'c' }];
  const profiles = new Map([
    ['b', { nickname: 'Joanna' }],
    ['c', { invitationCode: 'P00000001' }],
  ]);
  // Ann matches a by its group nickname and b inside Joanna, which stands in the profile.
  expect(ids(findGroupMembers(members, ' ANN ', profiles))).toEqual(['a', 'b']);
  expect(ids(findGroupMembers(members, 'p0000', profiles))).toEqual(['c']);
  // toBe demands the very same array: a blank query makes no copy.
  expect(findGroupMembers(members, ' ')).toBe(members);
});

// An empty nickname counts as missing, and the profile's address 0x2 goes before the member's 0x1.
test.each([
  [{ nickname: 'Ann', groupNickname: 'Chief' }, { nickname: 'Remark' }, 'Chief'],
  [{ nickname: '' }, { name: 'Ann' }, 'Ann'],
  [{ publicUid: 'P00000001', address: '0x1' }, { address: '0x2' }, 'P00000001'],
  [{ address: '0x1' }, { address: '0x2' }, '0x2'],
  [{ address: '0x1' }, undefined, '0x1'],
  [{}, undefined, 'u'],
])('%j with the profile %j is called %s', (member, profile, name) => {
  expect(groupMemberName({ userId: 'u', ...member }, profile, 'u')).toBe(name);
});

test.each([
  ['  ', true],
  ['a', false],
  ['ab', true],
  ['@a', false],
  ['@ab', true],
  ['😀'.repeat(64), true],
  ['a'.repeat(65), false],
])('may search for “%s”: %s', (query, isValid) => {
  expect(isValidGroupMemberSearchQuery(query)).toBe(isValid);
});
