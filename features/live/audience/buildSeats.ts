/*
 * Turns the hosts, presenters, media peers and profiles of a live room into the seats shown on
 * stage, and the seats and peers into a sorted participant list. A poll would build the seats with
 * buildSeats and pass them through keepSeats with the list held so far, which hands back the old
 * objects where nothing changed. listParticipants then takes the seats as its source for roles.
 * The functions are pure and hold no state between calls.
 */
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import type { LiveParticipant } from '../stage/liveParticipant';
import type { LiveProfiles, LiveSeat } from '../stage/liveSeat';

interface SeatInput {
  readonly creatorUserId: string | undefined;
  readonly hosts: readonly ImLiveRoomHost[];
  /** Undefined until the roster of this room is known. */
  readonly presenters: ReadonlySet<string> | undefined;
  readonly peers: readonly RtcPeer[];
  readonly profiles: LiveProfiles;
}

/** The creator's seat first, then those of all speakers in the service's order. */
export function buildSeats(input: SeatInput): readonly LiveSeat[] {
  const { creatorUserId, hosts, presenters, profiles } = input;
  // Without a known creator there is no first seat, so the list is empty even if hosts are there.
  if (!creatorUserId) return [];
  const peers = new Map(input.peers.map((peer) => [peer.userId, peer]));
  // The creator is left out here because they get the first seat below; listed as a cohost too,
  // they would sit twice.
  const cohosts = hosts.filter(({ role, userId }) => role === 'cohost' && userId !== creatorUserId);
  // Without a peer the seat is offline, muted and not speaking, since !undefined is true. Once the
  // roster is known its answer is final: has() gives false, which ?? doesn't replace, so the
  // host's own isPresenter counts just while the roster is undefined.
  const seatOf = (userId: string, host: ImLiveRoomHost | undefined): LiveSeat => {
    const peer = peers.get(userId);
    const isCreator = userId === creatorUserId;
    return {
      userId,
      role: isCreator ? 'host' : 'cohost',
      isPresenter: isCreator || (presenters?.has(userId) ?? host?.isPresenter === true),
      online: peer !== undefined,
      muted: !peer?.audio,
      speaking: peer?.speaking === true,
      profile: profiles.get(userId),
      canDisconnect: host?.canDisconnect,
      canChangeMicrophone: host?.canChangeMicrophone,
      microphoneMuted: host?.microphoneMuted,
    };
  };
  const creator = hosts.find(({ userId }) => userId === creatorUserId);
  return [seatOf(creatorUserId, creator), ...cohosts.map((host) => seatOf(host.userId, host))];
}

/** Without news a seat stays the same object, and so does the list: it isn't drawn anew. */
export function keepSeats(
  held: readonly LiveSeat[],
  built: readonly LiveSeat[],
): readonly LiveSeat[] {
  const earlier = new Map(held.map((seat) => [seat.userId, seat]));
  const next = built.map((seat) => {
    const known = earlier.get(seat.userId);
    return known && isSameSeat(known, seat) ? known : seat;
  });
  // The length has to match as well: with [A, B] held and [A] built, every() alone would find no
  // difference and B would stay.
  const isSame = next.length === held.length && next.every((seat, index) => seat === held[index]);
  return isSame ? held : next;
}

function isSameSeat(one: LiveSeat, other: LiveSeat): boolean {
  // Fields are compared by reference, so an equal profile in a new object makes a new seat.
  return (Object.keys(other) as (keyof LiveSeat)[]).every((field) => one[field] === other[field]);
}

const RANKS = ['creator', 'presenter', 'cohost', 'audience'] as const;

/** Everybody in the media room, by what they are in it. */
export function listParticipants(
  seats: readonly LiveSeat[],
  peers: readonly RtcPeer[],
  presenters?: ReadonlySet<string>,
): readonly LiveParticipant[] {
  const seatOf = new Map(seats.map((seat) => [seat.userId, seat]));
  // The Set drops repeated peers, and the filter drops empty user ids.
  const userIds = [...new Set(peers.map(({ userId }) => userId))].filter(Boolean);
  const participants = userIds.map((userId): LiveParticipant => {
    const seat = seatOf.get(userId);
    // Presenters are that without a seat, too.
    const isPresenter = seat ? seat.isPresenter : presenters?.has(userId);
    return { userId, role: roleOf(seat, isPresenter === true), seat };
  });
  // One pass for each rank sorts by rank and keeps the peers' order within it.
  return RANKS.flatMap((rank) => participants.filter(({ role }) => role === rank));
}

function roleOf(seat: LiveSeat | undefined, isPresenter: boolean): LiveParticipant['role'] {
  if (seat?.role === 'host') return 'creator';
  if (isPresenter) return 'presenter';
  return seat ? 'cohost' : 'audience';
}

export function liveSeatLimit(room: ImLiveRoomAccess | undefined): number {
  // With || a limit of 0 counts as none given. A room that isn't loaded yet gets 9, as does any
  // mode but video.
  return room?.seatLimit || (room?.broadcastMode === 'video' ? 8 : 9);
}
