/*
 * Runs seat building, seat reuse and the participant list against one made-up room and compares
 * the results with literal tables. The seat reuse test cares about object identity, the other two
 * about order and derived fields. Where a test needs other peers it spreads the shared room into a
 * copy, so the fixture stays the same for the next one.
 */
import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import { buildSeats, keepSeats, listParticipants } from './buildSeats';

const host = (userId: string, role = 'cohost') => ({ userId, role }) as ImLiveRoomHost;
const peer = (userId: string, changes: Partial<RtcPeer> = {}) => ({
  userId,
  local: false,
  audio: true,
  video: false,
  speaking: false,
  mirrored: false,
  ...changes,
});

/**
 * The creator is second among the hosts, to show that they are moved to the front. The host "away"
 * has no peer, and the peer "viewer" has no seat.
 */
const room = {
  creatorUserId: 'creator',
  hosts: [host('guest'), host('creator', 'host'), host('presenter'), host('away')],
  presenters: new Set(['presenter']),
  peers: [
    peer('viewer'),
    peer('guest', { speaking: true }),
    peer('presenter', { audio: false }),
    peer('creator'),
  ],
  profiles: new Map(),
};

test('a speaking mark changes one seat, and a reading without news none', () => {
  const before = buildSeats(room);
  expect(keepSeats(before, buildSeats(room))).toBe(before);
  const silent = room.peers.map((one) => ({ ...one, speaking: false }));
  const after = keepSeats(before, buildSeats({ ...room, peers: silent }));
  // includes compares by reference, so a seat that was merely rebuilt with equal fields would show
  // up here as well.
  expect(after.filter((seat) => !before.includes(seat))).toMatchObject([{ userId: 'guest' }]);
});

test('the creator sits first, and whoever is away is silent', () => {
  const seats = buildSeats(room);
  expect(
    seats.map(({ userId, isPresenter, online, muted, speaking }) => [
      userId,
      isPresenter,
      online,
      muted,
      speaking,
    ]),
  ).toEqual([
    ['creator', true, true, false, false],
    ['guest', false, true, false, true],
    ['presenter', true, true, true, false],
    ['away', false, false, true, false],
  ]);
});

test('who is there is listed by their part in the room, each once', () => {
  // "viewer" is in the list twice, and "standing" is a presenter without a seat.
  const peers = [...room.peers, peer('viewer'), peer('standing')];
  const presenters = new Set(['presenter', 'standing']);
  const participants = listParticipants(buildSeats(room), peers, presenters);
  expect(participants.map(({ userId, role }) => `${userId} ${role}`)).toEqual([
    'creator creator',
    'presenter presenter',
    'standing presenter',
    'guest cohost',
    'viewer audience',
  ]);
});
