/*
 * Turns the producers known to the room into consumers that play on this device. A subscription
 * reserves a place, asks the server for a consumer, builds the local one and lets the server
 * resume it; only then does it count as received. Whatever changes during these waits is checked
 * after each of them, and a consumer that isn't kept is given back. Failures end up in a count and
 * a timer for each producer, which callers can clear to start afresh.
 */
import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import type { RtcConsumer, RtcSocket, RtcTransport } from '@/platform/rtc/types';
import { LIVE_RECEIVE_TRACK_LIMIT } from './liveLimits';
import type { MediaTransports } from './MediaTransports';
import type { RoomState, RtcProducerDescriptor } from './RoomState';
import type { SessionScope } from './SessionScope';
import type { SessionSound } from './SessionSound';
import { type Signalling, SocketClose } from './signalling';

const CALL_TRACK_LIMIT = 24;
const MAX_RETRIES = 3;
const FIRST_RETRY_MS = 500;

interface Received {
  readonly descriptor: RtcProducerDescriptor;
  readonly consumer: RtcConsumer;
  /** The server's. */
  readonly consumerId: string;
}

interface Retry {
  readonly attempts: number;
  timer?: ReturnType<typeof setTimeout>;
}

/** Receives what the others send, and tries again where that fails. */
export class RemoteMedia {
  /**
   * Kept apart from the tracks, so that consumers made later take it over.
   */
  private isMuted = false;
  private readonly received = new Map<string, Received>();
  /**
   * Subscriptions under way, each with the transport it began on; they hold a place against the
   * limit and keep a second request for the same producer out.
   */
  private readonly consuming = new Map<string, RtcTransport>();
  private readonly retries = new Map<string, Retry>();

  constructor(
    private readonly scope: SessionScope,
    private readonly signalling: Signalling,
    private readonly transports: MediaTransports,
    private readonly room: RoomState,
    private readonly sound: SessionSound,
  ) {}

  streamUrl(producerId: string): string | undefined {
    return this.received.get(producerId)?.consumer.stream.url;
  }

  /** It has been tried often enough. */
  hasFailed(producerId: string): boolean {
    // The count reaches 4 only when the first try and all three retries have failed; while a retry
    // is still due it is 3 at most.
    return (this.retries.get(producerId)?.attempts ?? 0) > MAX_RETRIES;
  }

  /** Never fails: what fails is tried anew, each time after twice the wait. */
  async subscribe(descriptor: RtcProducerDescriptor): Promise<void> {
    const { id, source } = descriptor;
    // Remembered before the wait, so that a failure can be told to belong to an earlier
    // connection, which must not count against the present one.
    const { recv } = this.transports;
    const { socket } = this.signalling;
    try {
      await this.consume(descriptor);
    } catch (error) {
      const isSame = this.transports.recv === recv && this.signalling.socket === socket;
      const isUseful = this.scope.isOwned && this.scope.recoveryAllowed && this.signalling.isOpen;
      // Nothing is counted or reported when the connection was replaced, the session is over or
      // the producer has left.
      if (!isSame || !isUseful || !this.room.producers.has(id)) return;
      const attempts = (this.retries.get(id)?.attempts ?? 0) + 1;
      // Stops the former timer, so that a producer has one pending retry at most; the count was
      // read above because this deletes it.
      this.clearRetry(id);
      const retry: Retry = { attempts };
      this.retries.set(id, retry);
      captureError(error, { operation: 'mediasoup_consume', source, attempts });
      if (attempts <= MAX_RETRIES) {
        // Waits of 500, 1000 and 2000 ms for attempts 1, 2 and 3. The fourth failure sets no
        // timer, but its entry stays for hasFailed.
        const delay = FIRST_RETRY_MS * 2 ** (attempts - 1);
        retry.timer = setTimeout(() => void this.subscribe(descriptor), delay);
      }
      this.scope.notify();
    }
  }

  async ensurePeer(userId: string, kind: 'audio' | 'video'): Promise<void> {
    // Asking for video takes the microphone along; asking for audio leaves the camera out.
    const wanted = [...this.room.producers.values()].filter(
      ({ identity, source }) =>
        identity === userId && (kind === 'video' || source === 'microphone'),
    );
    await Promise.all(
      wanted.map((descriptor) => {
        // Somebody asks for it now, so earlier failures no longer count and a pending retry would
        // only come on top. A producer already received is left as it is.
        this.clearRetry(descriptor.id);
        return this.subscribe(descriptor);
      }),
    );
  }

  async retryVideo(): Promise<void> {
    for (const descriptor of [...this.room.producers.values()]) {
      const { id, source, identity } = descriptor;
      if (source !== 'camera' || identity === this.scope.userId) continue;
      this.clearRetry(id);
      // Read before the removal, which forgets it. The removal has to come first in turn, since a
      // held producer would not be consumed again.
      const consumerId = this.received.get(id)?.consumerId;
      this.remove(id);
      if (consumerId) await this.signalling.request('consumer.close', { id: consumerId });
      await this.subscribe(descriptor);
    }
  }

  setMuted(isMuted: boolean): void {
    this.isMuted = isMuted;
    for (const { descriptor, consumer } of this.received.values()) {
      this.applyMute(descriptor, consumer);
    }
    // Only on unmuting, when there is something to hear again.
    if (!isMuted) this.sound.repairRoute('playback');
  }

  remove(producerId: string): void {
    this.received.get(producerId)?.consumer.close();
    this.received.delete(producerId);
  }

  clearRetry(producerId: string): void {
    clearTimeout(this.retries.get(producerId)?.timer);
    this.retries.delete(producerId);
  }

  /** Ends all that is received; a mute stays. */
  stop(): void {
    for (const id of [...this.retries.keys()]) this.clearRetry(id);
    for (const id of [...this.received.keys()]) this.remove(id);
    // Those under way aren't cancelled; they notice the changed transport or room after their next
    // wait and let go of their consumer.
    this.consuming.clear();
  }

  private get isFull(): boolean {
    const limit = this.scope.isRoom ? LIVE_RECEIVE_TRACK_LIMIT : CALL_TRACK_LIMIT;
    // With 20 received and 4 under way a call is full. Counting only the received would let many
    // simultaneous subscriptions pass the limit together.
    return this.received.size + this.consuming.size >= limit;
  }

  private async consume(descriptor: RtcProducerDescriptor): Promise<void> {
    const { id, identity } = descriptor;
    const { recv } = this.transports;
    const isHeld = this.received.has(id) || this.consuming.has(id);
    // Not a failure: it returns quietly, so no retry is set for a producer left out because the
    // limit is reached.
    if (!recv || identity === this.scope.userId || isHeld || this.isFull) return;
    this.consuming.set(id, recv);
    try {
      await this.receive(descriptor, recv);
    } finally {
      // After a stop the same producer may be under way on a new transport; its reservation must
      // survive the end of the old one.
      if (this.consuming.get(id) === recv) this.consuming.delete(id);
    }
  }

  /** Ends quietly when the user stops sending meanwhile. */
  private async receive(descriptor: RtcProducerDescriptor, recv: RtcTransport): Promise<void> {
    const { id, kind } = descriptor;
    const { socket } = this.signalling;
    // Throws when the session is no longer current, but gives false when just the producer or the
    // transport has gone. The first reaches the catch in subscribe, the second ends without a
    // trace.
    const isWanted = () => {
      this.scope.requireCurrent();
      return this.transports.recv === recv && this.room.producers.has(id);
    };
    let consumerId: string | null = null;
    let consumer: RtcConsumer | null = null;
    let isKept = false;
    try {
      const reply = await this.signalling.request('consume', {
        transportId: recv.id,
        producerId: id,
        rtpCapabilities: this.transports.device?.rtpCapabilities,
      });
      const answer = isRecord(reply) ? reply : {};
      // Noted before any check can leave, so that the cleanup below can release the server's
      // consumer even when the rest of the answer is wrong.
      if (typeof answer.id === 'string') consumerId = answer.id;
      if (!isWanted()) return;
      if (!consumerId || answer.producerId !== id || answer.kind !== kind) {
        throw new Error('RTC_SIGNAL_INVALID_RESPONSE');
      }
      consumer = await recv.consume(answer);
      // Set before the server resumes sending, so that a muted session doesn't let out a first
      // moment of sound.
      this.applyMute(descriptor, consumer);
      if (!isWanted()) return;
      await this.signalling.request('consumer.resume', { id: consumerId });
      if (!isWanted()) return;
      // setMuted reaches only what is in the received map, and this consumer enters it on the next
      // line; a change during the last wait would be missed.
      this.applyMute(descriptor, consumer);
      this.received.set(id, { descriptor, consumer, consumerId });
      isKept = true;
    } finally {
      // Holds for quiet returns and errors alike. Once kept, the consumer belongs to the map and
      // is closed by remove.
      if (!isKept) {
        consumer?.close();
        if (consumerId) this.release(consumerId, socket);
      }
    }
    if (kind === 'audio') this.sound.repairRoute('playback');
    // Success wipes the count, so a later failure begins again at 500 ms.
    this.clearRetry(id);
    this.scope.notify();
  }

  /** The server would go on sending. */
  private release(consumerId: string, socket: RtcSocket | null): void {
    // The consumer belonged to the connection of that socket; on a new one its id means nothing.
    if (this.signalling.socket !== socket) return;
    if (!this.scope.isOwned) {
      // Nobody wants the session any more, so the whole connection goes instead of one consumer.
      this.signalling.close(SocketClose.FINAL);
      return;
    }
    const data = { id: consumerId };
    this.signalling.tell(socket, 'consumer.close', data, 'mediasoup_consumer_cleanup');
  }

  private applyMute({ kind }: RtcProducerDescriptor, consumer: RtcConsumer): void {
    if (kind === 'audio') consumer.stream.track.enabled = !this.isMuted;
  }
}
