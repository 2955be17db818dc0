/*
 * Gathers who is in a live room and who sits on which seat from two sources: rosters polled over
 * the network and the peers of the media connection. A LivePresence, kept per session, user and
 * room, holds the polled hosts and presenters. Each render merges them with the peers and profiles
 * into seats, and lists the online participants while the room is on air. Two of the three polls
 * hand back a refresh function for callers who can't wait for the next round.
 */
import { useSyncExternalStore } from 'react';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { listImLivePresenters } from '@/im/requests/live/microphones';
import { updateImLivePresence } from '@/im/requests/live/rooms';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useScopedState } from '@/im/session/useScopedState';
import { getNativeLiveRoomSnapshot, subscribeNativeLiveRoom } from '../media/liveRoomSnapshot';
import type { LiveRoomStatus } from '../stage/liveSeat';
import { useLiveProfiles } from '../stage/useLiveProfiles';
import { buildSeats, listParticipants, liveSeatLimit } from './buildSeats';
import { LivePresence } from './LivePresence';
import { readLiveHosts } from './liveHosts';

interface NativeLiveRoomPresenceInput {
  readonly room: ImLiveRoomAccess | undefined;
  readonly currentUserId: string;
  readonly status: LiveRoomStatus;
}

/**
 * One shared empty list, so the peers passed on stay the same object from render to render while
 * the room isn't joined.
 */
const NOBODY: readonly RtcPeer[] = [];

/** Who is in the room, and on which seat. */
export function useNativeLiveRoomPresence(input: NativeLiveRoomPresenceInput) {
  const { room, currentUserId, status } = input;
  const roomId = room?.id ?? '';
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  // A new session generation, another user or another room each changes the key, under which the
  // presence object, the held peers and the polls are kept.
  const scopeKey = JSON.stringify([generation, currentUserId, roomId]);
  const presence = useScopedObject(
    scopeKey,
    () =>
      new LivePresence(roomId, { readHosts: readLiveHosts, listPresenters: listImLivePresenters }),
  );
  const { hosts, presenters } = useSyncExternalStore(presence.subscribe, presence.getState);
  const live = useSyncExternalStore(subscribeNativeLiveRoom, getNativeLiveRoomSnapshot);
  // The media connection may still belong to another room, whose peers must not show up on these
  // seats.
  const isHere = live.roomId === roomId && live.room !== null;
  const isConnected = isHere && live.connectionState === 'connected';
  const peers = isHere ? live.peers : NOBODY;
  const [active, setActive] = useScopedState(scopeKey, { ready: false, peers: NOBODY });
  // While the connection comes back nobody has left, and nobody is new afterwards.
  if (isConnected && active.peers !== peers) setActive({ ready: true, peers });
  // Clears the held peers once the room itself is gone, not while it reconnects. Testing ready
  // keeps this from setting state at each render.
  if (!isHere && active.ready) setActive({ ready: false, peers: NOBODY });

  const enabled = roomId !== '' && currentUserId !== '';
  const refreshSeats = useNativeLivePolling({
    roomId,
    scopeKey,
    enabled,
    intervalMs: 5000,
    operation: 'selfhosted_live_seats',
    load: (isValid, isForced) => presence.loadSeats(isValid, isForced),
  });
  // Tells the service that this user is present, so it runs only while the room is joined on this
  // device.
  useNativeLivePolling({
    roomId,
    scopeKey,
    enabled: enabled && isHere,
    intervalMs: 20_000,
    operation: 'selfhosted_live_presence',
    load: async () => {
      await updateImLivePresence(roomId, 'active');
    },
  });
  const refreshPresenters = useNativeLivePolling({
    roomId,
    scopeKey,
    enabled,
    intervalMs: 15_000,
    operation: 'native_im_live_presenter_roster',
    load: (isValid) => presence.loadPresenters(isValid),
  });

  const creatorUserId = room?.creatorUserId;
  const seated = hosts.map(({ userId }) => userId);
  // The creator's profile is asked for even when the creator isn't among the hosts.
  const profiles = useLiveProfiles(creatorUserId ? [creatorUserId, ...seated] : seated);
  const seats = presence.keep(buildSeats({ creatorUserId, hosts, presenters, peers, profiles }));
  const isOnAir = isConnected && status === 'live';
  // Undefined means unknown, not empty: with three peers held and the connection lost,
  // participantCount is undefined while activeUserIds still names all three.
  const onlineParticipants = isOnAir ? listParticipants(seats, peers, presenters) : undefined;
  return {
    seats,
    onlineParticipants,
    participantCount: onlineParticipants?.length,
    seatLimit: liveSeatLimit(room),
    onlineSeatCount: seats.filter(({ online }) => online).length,
    presenceReady: active.ready,
    activeUserIds: active.peers.map(({ userId }) => userId),
    refreshSeats,
    refreshPresenters,
  };
}
