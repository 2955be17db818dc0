/*
 * Tests the rules for making a live room: its title, who may make which kind, whether the returned
 * room is the requested one, and which category lists are refused. Eligibility, rooms and
 * categories go through the real parsers, so the cases also depend on how those fill in absent
 * fields.
 */
import { parseImLiveMetadataConfig } from './liveCategories';
import {
  isValidNativeLiveTitle,
  type LiveCreateChoice,
  liveCreateEligible,
  liveCreateResponseMatches,
} from './liveCreation';
import { parseImLiveDirectoryRoom } from './liveDirectoryRoom';
import { parseLiveEligibility } from './liveEligibility';

// The title is trimmed before it is counted, which leaves one character of ' a '. Forty emoji pass
// although they are 80 UTF-16 units long.
test.each([
  ['  ', false],
  [' a ', false],
  ['ab', true],
  ['🎵'.repeat(40), true],
  ['🎵'.repeat(41), false],
  ['a\tb', false],
])('%j as a title: %s', (title, isValid) => {
  expect(isValidNativeLiveTitle(title)).toBe(isValid);
});

/**
 * Gives a key and value pair for the map of eligibility by group id.
 */
const host = (groupId: string, canHost = true) =>
  [
    groupId,
    parseLiveEligibility({ group: { groupId, role: 'owner', canHost, memberCount: 2 } }),
  ] as const;

test.each([
  ['for everybody, with enough followers', 'personal', 'public', [], true],
  ['for friends, whoever follows', 'personal', 'friends', [], false],
  ['for a group', 'group', 'group', ['g1'], true],
  ['for no group', 'group', 'group', [], false],
  ['for two groups at once', 'group', 'public', ['g1', 'g2'], false],
  ['for a group that refuses', 'group', 'group', ['g3'], false],
  ['for a group that has closed', 'group', 'group', ['g4'], false],
  ['official, for everybody', 'official', 'public', [], true],
] as const)('a room %s', (_case, roomType, visibility, sourceGroupIds, isEligible) => {
  // No capabilities are given, so both parse as false. That is why the friends room and the room
  // of two groups are refused.
  const eligibility = parseLiveEligibility({ personalEligible: true });
  const groups = ['g1', 'g2', 'g3'].map((id) => ({ id, role: 'owner' }));
  const facts = {
    roomType,
    visibility,
    sourceGroupIds,
    groups: [...groups, { id: 'g4', role: 'owner', status: 'closed' }],
    eligibility,
    groupEligibility: new Map([host('g1'), host('g2'), host('g3', false), host('g4')]),
    capabilities: eligibility.capabilities,
  };
  expect(liveCreateEligible(facts)).toBe(isEligible);
});

test('a room is the wanted one only with all of its groups', () => {
  const wanted: LiveCreateChoice = {
    roomType: 'group',
    visibility: 'public',
    sourceGroupIds: ['g1', 'g2'],
  };
  const matches = (sourceGroupIds: readonly string[]) => {
    const record = { id: 'r', name: 'Songs', creatorUserId: 'me', type: 'group' };
    const room = parseImLiveDirectoryRoom({ ...record, visibility: 'public', sourceGroupIds });
    return room !== undefined && liveCreateResponseMatches(wanted, room);
  };
  // Order and repeats don't matter, since the room parser keeps each group id once.
  expect(matches(['g2', 'g1', 'g1'])).toBe(true);
  expect(matches(['g1'])).toBe(false);
  expect(matches(['g1', 'g2', 'g3'])).toBe(false);
});

test.each([
  ['none, though there should be', []],
  ['two of one id', [{ id: 'a' }, { id: 'a' }]],
  ['an id in capitals', [{ id: 'A' }]],
  ['a long name', [{ id: 'a', nameEn: 'n'.repeat(41) }]],
])('categories with %s are refused', (_case, list) => {
  // The case's own fields are spread last, so they replace the valid names.
  const categories = list.map((category) => ({ nameZh: '音', nameEn: 'Music', ...category }));
  // Matches the start of both error messages: the empty list fails the check of the whole, the
  // other cases fail on a category.
  expect(() => parseImLiveMetadataConfig({ enabled: true, categories })).toThrow('Invalid live');
});
