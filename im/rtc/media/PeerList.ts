import type { MediaSession } from './mediaSession';
import type { RtcPeer } from './rtcPeer';

const FIELDS = [
  'userId',
  'local',
  'audio',
  'video',
  'speaking',
  'mirrored',
  'streamURL',
  'videoSubscriptionFailed',
] as const satisfies readonly (keyof RtcPeer)[];

/** A session's peers as components need them: built once for each change, and new only where changed. */
export class PeerList {
  private peers: readonly RtcPeer[] = [];
  private readonly listeners = new Set<() => void>();
  private unsubscribe: (() => void) | null = null;

  constructor(private readonly session: Pick<MediaSession, 'peers' | 'subscribe'>) {
    this.rebuild();
  }

  readonly get = (): readonly RtcPeer[] => this.peers;

  readonly subscribe = (listener: () => void): (() => void) => {
    if (this.listeners.size === 0) {
      this.unsubscribe = this.session.subscribe(() => this.follow());
      // What changed while nobody watched.
      this.rebuild();
    }
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
      if (this.listeners.size === 0) this.unsubscribe?.();
    };
  };

  private follow(): void {
    const before = this.peers;
    this.rebuild();
    if (this.peers === before) return;
    for (const listener of [...this.listeners]) listener();
  }

  private rebuild(): void {
    this.peers = keepPeers(this.peers, this.session.peers());
  }
}

/** Whoever hasn't changed stays the same object, and the list, too, while nobody has. */
export function keepPeers(
  held: readonly RtcPeer[],
  listed: readonly RtcPeer[],
): readonly RtcPeer[] {
  const earlier = new Map(held.map((peer) => [peer.userId, peer]));
  const next = listed.map((peer) => {
    const known = earlier.get(peer.userId);
    return known && FIELDS.every((field) => known[field] === peer[field]) ? known : peer;
  });
  const isSame = next.length === held.length && next.every((peer, index) => peer === held[index]);
  return isSame ? held : next;
}
