/*
 * Tests how rooms are spread over the lists of the directory and how search and category narrow
 * them. Rooms are made by the real parser from one base record, and each case changes just the
 * fields it is about. The build helper flattens the result to words like "public:room", so one
 * comparison shows the list, the order and any repeat.
 */
import { buildLiveDirectory } from './liveDirectory';
import { type ImLiveDirectoryRoom, parseImLiveDirectoryRoom } from './liveDirectoryRoom';

const GROUPS = [{ id: 'g1', name: 'Hikers' }];
const PROFILES = new Map([['ana', { nickname: 'Ana' }]]);

/** A room of Ana's for everybody, which isn't on air. */
function room(fields: object): ImLiveDirectoryRoom {
  // The case's fields come last and override the base record.
  const parsed = parseImLiveDirectoryRoom({
    id: 'room',
    name: 'Songs',
    type: 'personal',
    visibility: 'public',
    broadcastStatus: 'waiting',
    creatorUserId: 'ana',
    ...fields,
  });
  if (!parsed) throw new Error('No room');
  return parsed;
}

const build = (rooms: readonly ImLiveDirectoryRoom[], query = '', categoryId = '') => {
  const directory = buildLiveDirectory({
    rooms,
    groups: GROUPS,
    profiles: PROFILES,
    userId: 'me',
    query,
    categoryId,
  });
  const { hasPublicMatches, ...lists } = directory;
  // Entries follow the order in which the directory returns its lists, so the expected arrays
  // depend on that order.
  const sections = Object.entries(lists).flatMap(([section, listed]) =>
    listed.map(({ id }) => `${section}:${id}`),
  );
  return { sections, hasPublicMatches };
};

// Several of these rooms qualify for more than one list, and the first in rank gets them. For the
// group room one known group is enough: g0 is not among the user's. All are public, so
// hasPublicMatches stays true even where the public list is empty.
test.each([
  ['one on air, though the user runs it', { broadcastStatus: 'live', canHost: true }, 'live'],
  ['one that the user runs', { canHost: true, followedByViewer: true }, 'managed'],
  ['one of somebody followed', { followedByViewer: true }, 'following'],
  ['one of a group', { type: 'group', sourceGroupIds: ['g0', 'g1'] }, 'groups'],
  ['one for everybody', {}, 'public'],
  ['one of the user’s own', { creatorUserId: 'me', followedByViewer: true }, 'public'],
])('%s stands in one list', (_case, fields, section) => {
  const { sections, hasPublicMatches } = build([room(fields)]);
  expect(sections).toEqual([`${section}:room`]);
  expect(hasPublicMatches).toBe(true);
});

// The friends room is neither run nor followed by the user and belongs to no group, so no list
// claims it.
test.each([
  ['one that has ended', { broadcastStatus: 'ended' }],
  ['one of a stranger’s friends', { visibility: 'friends' }],
])('%s is in none', (_case, fields) => {
  expect(build([room(fields)]).sections).toEqual([]);
});

test('rooms are found by host and group, and a category narrows those for everybody only', () => {
  const rooms = [
    room({ id: 'old', startedAt: '2026-01-01T00:00:00Z' }),
    room({ id: 'new', startedAt: '2026-01-02T00:00:00Z', categoryId: 'talk' }),
    room({ id: 'followed', followedByViewer: true, creatorUserId: 'bo' }),
    room({ id: 'group', type: 'group', sourceGroupId: 'g1', creatorUserId: 'bo' }),
  ];
  // The query is trimmed and its case ignored. "bo" has no profile, so his rooms lack the name
  // Ana, and the newer of her two comes first.
  expect(build(rooms, ' ANA ').sections).toEqual(['public:new', 'public:old']);
  expect(build(rooms, 'hikers').sections).toEqual(['groups:group']);
  // The followed room and the group's have no category and still stay, while "old" drops out of
  // the public list.
  expect(build(rooms, '', 'talk').sections).toEqual([
    'following:followed',
    'groups:group',
    'public:new',
  ]);
});
