import { useSyncExternalStore } from 'react';
import type { MediaSession } from './mediaSession';
import { PeerList } from './PeerList';
import type { RtcPeer } from './rtcPeer';

type PeerSource = Pick<MediaSession, 'peers' | 'subscribe'>;

/** One for each session, however many components draw it. */
const lists = new WeakMap<PeerSource, PeerList>();

/** Who is in the room, oneself first. Whoever hasn't changed stays the same object. */
export function useRtcPeers(session: PeerSource): readonly RtcPeer[] {
  const list = listOf(session);
  return useSyncExternalStore(list.subscribe, list.get);
}

function listOf(session: PeerSource): PeerList {
  const known = lists.get(session);
  if (known) return known;
  const list = new PeerList(session);
  lists.set(session, list);
  return list;
}
