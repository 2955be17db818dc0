/*
 * Keeps the list of other people in one room's media and lets a caller ask for one of them again.
 * An update remembers the session it came from, drops the local entry, reduces the rest to plain
 * records and stores them only if something differs. expectNativeLivePeer then goes through that
 * remembered session, so it does nothing before the first update or after a clear.
 */
import { captureError } from '@/api/log/captureError';
import type { LiveMediaSession } from '@/im/rtc/media/liveMediaSession';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import { createLiveStore } from './createLiveStore';
import type { NativeLivePeer } from './nativeLivePeer';

export interface NativeLivePeersState {
  readonly roomId: string | null;
  readonly peers: readonly NativeLivePeer[];
}

type PeerSession = Pick<LiveMediaSession, 'ensurePeer'>;

const NOBODY: NativeLivePeersState = { roomId: null, peers: [] };
const store = createLiveStore(NOBODY);
let source: PeerSession | null = null;

export const getNativeLivePeers = store.get;
export const subscribeNativeLivePeers = store.subscribe;

/** `listed` is the same list as long as nobody in it has changed. */
export function updateNativeLivePeers(
  session: PeerSession,
  roomId: string,
  listed: readonly RtcPeer[],
): void {
  source = session;
  const peers = listed.filter(({ local }) => !local).map(toNativeLivePeer);
  const held = store.get();
  // The comparison goes by position, so the same people in another order count as a change.
  const isSame =
    held.roomId === roomId &&
    held.peers.length === peers.length &&
    held.peers.every((peer, index) => isSamePeer(peer, peers[index]));
  // A speaking mark is none of this store's business.
  if (!isSame) store.set({ roomId, peers });
}

export function clearNativeLivePeers(): void {
  source = null;
  store.set(NOBODY);
}

/** Asks for somebody's sound, and their picture in a room with pictures, once more. Never fails. */
export function expectNativeLivePeer(userId: string, mode: 'audio' | 'video'): void {
  const session = source;
  if (!session) return;
  // The async wrapper turns a synchronous throw from ensurePeer into a rejection, so the catch
  // below gets both kinds of failure.
  const ask = async () => session.ensurePeer(userId, mode);
  ask().catch((error) => captureError(error, { operation: 'native_live_peer_subscription' }));
}

function toNativeLivePeer(peer: RtcPeer): NativeLivePeer {
  // A peer with video on but no streamURL yet gives video true and videoSubscribed false.
  return {
    userId: peer.userId,
    audio: peer.audio,
    video: peer.video,
    videoSubscribed: peer.video && Boolean(peer.streamURL),
    videoSubscriptionFailed: peer.videoSubscriptionFailed,
  };
}

function isSamePeer(one: NativeLivePeer, other: NativeLivePeer | undefined): boolean {
  return (
    one.userId === other?.userId &&
    one.audio === other.audio &&
    one.video === other.video &&
    one.videoSubscribed === other.videoSubscribed &&
    one.videoSubscriptionFailed === other.videoSubscriptionFailed
  );
}
