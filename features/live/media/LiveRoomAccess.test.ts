/*
 * Checks what LiveRoomAccess makes of a reading: which state it shows, and whether it leaves the
 * room. The ports are mocks that answer with a live room until a test replaces the reading, mostly
 * after a first successful load.
 */
import { AppBusinessError } from '@/api/http/errors';
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { LiveRoomAccess } from './LiveRoomAccess';

jest.mock('@/api/log/captureError');

const RECORD = { id: 'r', name: 'Room', creatorUserId: 'u', broadcastStatus: 'live' };
const room = (changes: object = {}) =>
  parseImLiveRoomAccess({ ...RECORD, ...changes }) as ImLiveRoomAccess;

function openAccess() {
  const same = room();
  // Each reading gives the same object, so a second load finds no field to change.
  const read = jest.fn(async (): Promise<ImLiveRoomAccess | undefined> => same);
  const leave = jest.fn(async () => {});
  return { access: new LiveRoomAccess('r', { read, leave }), read, leave };
}

test('a reading without news tells nobody', async () => {
  const { access } = openAccess();
  const told = jest.fn();
  // Must come before subscribing: the first load does change the state, from loading to a shown
  // room.
  await access.load(() => true);
  access.subscribe(told);
  await access.load(() => true);
  expect(told).not.toHaveBeenCalled();
});

test('a room that was shown stays while the network fails', async () => {
  const { access, read, leave } = openAccess();
  await access.load(() => true);
  // A plain Error carries no closing code, so load passes it on.
  read.mockRejectedValue(new Error('offline'));
  await expect(access.load(() => true)).rejects.toThrow('offline');
  expect(access.getState()).toMatchObject({ room: RECORD, unavailable: false, loading: false });
  expect(leave).not.toHaveBeenCalled();
});

test.each([
  ['that has ended', async () => room({ broadcastStatus: 'ended' })],
  [
    'that shuts the user out',
    () => Promise.reject(new AppBusinessError(40004, 'no', {} as AppBusinessError['httpContext'])),
  ],
])('a room %s is left', async (_, answer) => {
  // The first load shows a room, so the undefined one below proves that it was taken away.
  const { access, read, leave } = openAccess();
  await access.load(() => true);
  read.mockImplementation(answer);
  await access.load(() => true);
  expect(access.getState()).toMatchObject({ room: undefined, unavailable: true });
  expect(leave).toHaveBeenCalledTimes(1);
});

test('an answer for who has left changes nothing', async () => {
  const { access, read, leave } = openAccess();
  let isCurrent = true;
  read.mockImplementation(async () => {
    // Turns false during the reading, after load's first check has passed. What is tested is the
    // check that follows the answer.
    isCurrent = false;
    return room({ broadcastStatus: 'ended' });
  });
  await access.load(() => isCurrent);
  expect([access.getState().unavailable, leave.mock.calls.length]).toEqual([false, 0]);
});
