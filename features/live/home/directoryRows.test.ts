/*
 * Checks the directory's rows in two respects: which message an empty directory ends with, and
 * which rooms count as visible and on air. The rooms are made by the real parser, so they have the
 * shape that the page gets.
 */
import type { LiveDirectory } from '@/im/model/live/liveDirectory';
import { parseImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import { listLiveDirectoryRows, visibleLiveDirectoryRooms } from './directoryRows';

const EMPTY: LiveDirectory = {
  live: [],
  managed: [],
  following: [],
  groups: [],
  public: [],
  hasPublicMatches: false,
};
/**
 * An id that starts with 'live' makes a room on air, another a waiting one.
 */
const rooms = (...ids: string[]) =>
  ids.flatMap((id) => {
    const broadcastStatus = id.startsWith('live') ? 'live' : 'waiting';
    const record = { id, name: id, creatorUserId: 'ana', broadcastStatus };
    return parseImLiveDirectoryRoom(record) ?? [];
  });

// A search outranks a category, but one made of spaces counts as no search.
test.each([
  [{ query: ' x ', categoryId: 'talk' }, 'social.liveUpgradeSearchEmpty'],
  [{ query: ' ', categoryId: 'talk' }, 'social.liveCategoryEmpty'],
  [{ query: '', categoryId: '' }, 'social.liveUpgradePublicEmpty'],
])('with %j nothing is there, and the page says why', (filters, messageKey) => {
  expect(listLiveDirectoryRows(EMPTY, filters).at(-1)).toMatchObject({ messageKey });
});

test('only rooms on air that are on the screen count, also those in the carousel', () => {
  const directory = {
    ...EMPTY,
    live: rooms('live1', 'live2'),
    managed: rooms('waiting'),
    following: rooms('live3', 'live4'),
    hasPublicMatches: true,
  };
  const rows = listLiveDirectoryRows(directory, { query: '', categoryId: '' });
  // The public list is empty although there are matches, so the section leaves out both message
  // and title.
  expect(rows.map(({ key }) => key)).not.toContain('public-title');
  // 'live1' and 'live3' aren't shown, 'waiting' isn't on air and 'gone' has no row. That leaves
  // 'live2' by its own row and 'live4' through the carousel.
  const visible = ['live-title', 'live2', 'waiting', 'following', 'gone'];
  expect(visibleLiveDirectoryRooms(visible, ['live4', 'gone'], rows)).toEqual(['live2', 'live4']);
});
