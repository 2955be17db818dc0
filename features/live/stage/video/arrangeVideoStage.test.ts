/*
 * Checks who gets a picture, in which order, and whether the other seats stand beside the pictures
 * or below them. Each case starts from one room and changes a few of its fields.
 */
import type { LiveSeat } from '../liveSeat';
import { arrangeVideoStage } from './arrangeVideoStage';

const seat = (userId: string, isPresenter = false): LiveSeat => ({
  userId,
  role: 'cohost',
  isPresenter,
  online: true,
  muted: false,
  speaking: false,
});

/**
 * Only the host has a picture here, which leaves three seats without one.
 */
const room = {
  guests: [seat('guest-1'), seat('presenter', true), seat('guest-2')],
  peers: [],
  hostUserId: 'host',
  hostVideo: true,
  width: 390,
  height: 620,
  portrait: true,
  fontScale: 1,
};

const namesOf = (members: readonly { userId: string }[]) => members.map(({ userId }) => userId);

test('seats without a picture stand beside the pictures, presenters above guests', () => {
  const stage = arrangeVideoStage(room);
  // 27 % of 390 is 105.3, rounded to 105. The pictures keep 390 - 105 - 4 = 281.
  expect(stage.railWidth).toBe(105);
  expect(stage.tiles.map(({ frame }) => frame)).toEqual([
    { left: 0, top: 0, width: 281, height: 616 },
  ]);
  expect(namesOf(stage.audioPresenters)).toEqual(['presenter']);
  expect(namesOf(stage.audioGuests)).toEqual(['guest-1', 'guest-2']);
});

test.each([
  ['in a narrow area', { width: 260 }, 2],
  ['with large text', { fontScale: 1.4 }, 2],
  ['without any picture', { hostVideo: false }, 3],
])('they follow below %s', (_, change, columns) => {
  // 260 is below the limit of 265 and gives floor(260 / 105) = 2 columns; a scale of 1.4 gives
  // floor(390 / 147) = 2; without a picture it is floor(390 / 105) = 3.
  expect(arrangeVideoStage({ ...room, ...change })).toMatchObject({
    railWidth: undefined,
    columns,
  });
});

test('pictures come in the order of presenters and guests; one’s own camera counts, whatever the peers say', () => {
  // Listed in another order than the guests, so the result can't come from the order of the peers.
  const peers = [
    { userId: 'guest-2', video: true },
    { userId: 'presenter', video: true },
    { userId: 'guest-1', video: true },
  ];
  const stage = arrangeVideoStage({ ...room, peers, localUserId: 'guest-1', localVideo: false });
  expect(stage.tiles.map(({ member }) => member.userId)).toEqual(['host', 'presenter', 'guest-2']);
});
