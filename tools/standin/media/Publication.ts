import { randomUUID } from 'node:crypto';
import type { MediaKind } from './routerCapabilities';

export type MediaSource = 'microphone' | 'camera';

/** A bit of sound or picture, free of the numbers that each transport gives it anew. */
export type MediaPacket = {
  readonly payload: Buffer;
  readonly marker: boolean;
  readonly sequence: number;
  readonly timestamp: number;
  /** Below 0 dB: 127 is silence. */
  readonly level?: number;
};

export type Subscriber = (packet: MediaPacket) => void;

const QUIETEST_SPEECH = 50;
const BREATH = 1000;

/** One microphone or camera that a room can have. */
export class Publication {
  readonly id = randomUUID();
  readonly kind: MediaKind;
  isPaused = false;
  private readonly subscribers = new Set<Subscriber>();
  private loudAt = 0;

  constructor(
    readonly identity: string,
    readonly source: MediaSource,
    /** Pictures can only be seen from a whole one on. */
    readonly askForKeyFrame: () => void,
  ) {
    this.kind = source === 'camera' ? 'video' : 'audio';
  }

  get isSpeaking(): boolean {
    return !this.isPaused && performance.now() - this.loudAt < BREATH;
  }

  send(packet: MediaPacket): void {
    if (packet.level !== undefined && packet.level < QUIETEST_SPEECH) {
      this.loudAt = performance.now();
    }
    for (const subscriber of this.subscribers) subscriber(packet);
  }

  subscribe(subscriber: Subscriber): void {
    this.subscribers.add(subscriber);
  }

  unsubscribe(subscriber: Subscriber): void {
    this.subscribers.delete(subscriber);
  }

  /** Whatever still comes reaches nobody. */
  end(): void {
    this.subscribers.clear();
  }

  describe() {
    const { id, identity, source, kind, isPaused: paused } = this;
    return { id, identity, source, kind, paused };
  }
}
