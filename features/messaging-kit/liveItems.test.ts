/*
 * Checks which rooms the home lists, in what order, and how they are looked up by group and by
 * host. One set of rooms serves both tests; each goes through the real parser, so the derived
 * fields that the code under test reads are the parser's own.
 */
import { parseImLiveRoom } from '@/im/model/liveRoom';
import {
  buildNativeImHomeLiveItems,
  indexNativeImHomeLiveItems,
  indexNativeImPersonalLiveRooms,
} from './liveItems';

/**
 * Where the parser gives nothing, the empty array vanishes in `flat()` below.
 */
const room = (id: string, change: Record<string, unknown>) =>
  parseImLiveRoom({ id, name: id, broadcastStatus: 'live', ...change }) ?? [];

const rooms = [
  room('old', { type: 'group', sourceGroupId: 'g1', createdAt: '2026-01-01T00:00:00Z' }),
  room('new', {
    type: 'group',
    sourceGroupId: 'gx',
    sourceGroupIds: ['g1'],
    startedAt: '2026-01-02T00:00:00Z',
  }),
  room('stranger', { type: 'group', sourceGroupId: 'gx' }),
  room('paused', { type: 'group', sourceGroupId: 'g1', broadcastStatus: 'paused' }),
  room('undated', { type: 'personal', creatorUserId: 'ann', followedByViewer: true }),
  room('unknown host', { type: 'personal', creatorUserId: 'bo', followedByViewer: false }),
  room('own', { type: 'personal', creatorUserId: 'me', followedByViewer: true }),
].flat();

test('the home shows who is on air in the user’s groups and of those they follow, the latest first', () => {
  // `new` names `gx` first but also belongs to `g1`, the only joined group, so it is listed under
  // `g1`.
  const items = buildNativeImHomeLiveItems(rooms, [{ id: 'g1' }], 'me');
  expect(items.map((item) => [item.room.id, item.kind, item.sourceId])).toEqual([
    ['new', 'group', 'g1'],
    ['old', 'group', 'g1'],
    ['undated', 'personal', 'ann'],
  ]);
  // Both `new` and `old` belong to `g1`; the index keeps the first it meets, which is the later
  // one.
  const { byGroupId, byUserId } = indexNativeImHomeLiveItems(items);
  expect([byGroupId.get('g1')?.id, byUserId.get('ann')?.id]).toEqual(['new', 'undated']);
});

test('a chat shows that its person is on air, followed or not', () => {
  expect([...indexNativeImPersonalLiveRooms(rooms).keys()]).toEqual(['ann', 'bo', 'me']);
});
