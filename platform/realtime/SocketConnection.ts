/*
 * Carries one login from the opening of the socket to its end. Opening sends the login; a good
 * answer sets up the payload opener, the version to read by and the heartbeat, and from then on
 * messages are confirmed, opened and handed to the events. An end that comes from the socket, the
 * server or a missed pong goes through end, which reports one final status, while close ends in
 * silence. Both rely on hasEnded, which is never set back.
 */
import { bytesToHex } from '@noble/ciphers/utils.js';
import { clock } from '@/platform/clock/clock';
import { platformCrypto } from '@/platform/crypto/crypto';
import { type LoginAnswer, type MessageFrame, PROTOCOL_VERSION } from './frameTypes';
import { clientKeyOf, createPayloadOpener, type OpenPayload } from './payloadCipher';
import { readFrame } from './readFrame';
import type { RealtimeConnection, RealtimeEvents, RealtimeLogin, RealtimeStatus } from './types';
import { PING, writeLogin, writeReceipt } from './writeFrame';

/**
 * A pong is due before the next beat, so a server that falls silent is noticed within about 50
 * seconds.
 */
const HEARTBEAT_MS = 25_000;
/** Tells this run of the app from another login of the same user. */
const DEVICE_ID = bytesToHex(platformCrypto.randomBytes(16));

const Reason = { SUCCESS: 1, KICKED: 12, SERVER_ERROR: 15, TOO_MANY: 22 } as const;
/** The server's own troubles, which pass: they don't speak against the login. */
const PASSING_REASONS: readonly number[] = [Reason.SERVER_ERROR, Reason.TOO_MANY];

/** One login over one socket; it lives and ends with it. */
export class SocketConnection implements RealtimeConnection {
  private readonly privateKey = platformCrypto.randomBytes(32);
  private version = PROTOCOL_VERSION;
  /** None before the login. */
  private openPayload: OpenPayload | null = null;
  private heartbeat: ReturnType<typeof setInterval> | undefined;
  private isAwaitingPong = false;
  private hasEnded = false;

  constructor(
    private readonly socket: WebSocket,
    login: RealtimeLogin,
    private readonly events: RealtimeEvents,
  ) {
    // Without this a browser hands over a Blob, which the frame reader can't take.
    socket.binaryType = 'arraybuffer';
    socket.onopen = () => this.logIn(login);
    socket.onmessage = ({ data }) => this.receive(data);
    socket.onerror = () => this.end('DISCONNECTED');
    socket.onclose = () => this.end('DISCONNECTED');
  }

  close(): void {
    // Set before the socket closes, so that the onclose that follows finds the connection ended
    // and reports nothing.
    this.hasEnded = true;
    clearInterval(this.heartbeat);
    this.socket.close();
  }

  private end(status: RealtimeStatus): void {
    if (this.hasEnded) return;
    // Everything is shut down before the listener hears of it, so it may open a new connection at
    // once.
    this.close();
    this.events.status(status);
  }

  private logIn({ userId, token }: RealtimeLogin): void {
    // The app may have closed the connection while the socket was still opening.
    if (this.hasEnded) return;
    const clientKey = clientKeyOf(this.privateKey);
    const time = clock.now();
    this.socket.send(writeLogin({ deviceId: DEVICE_ID, userId, token, time, clientKey }));
  }

  private receive(data: ArrayBuffer | string): void {
    if (this.hasEnded || typeof data === 'string') return;
    // Null for a damaged frame, which then matches none of the branches below.
    const frame = unlessDamaged(() => readFrame(new Uint8Array(data), this.version));
    if (frame?.kind === 'pong') this.isAwaitingPong = false;
    else if (frame?.kind === 'login') this.begin(frame);
    else if (frame?.kind === 'message') this.deliver(frame);
    else if (frame) this.end(frame.reason === Reason.KICKED ? 'KICKED' : 'DISCONNECTED');
  }

  private begin(answer: LoginAnswer): void {
    // A second answer is ignored: it would start another heartbeat and lose the handle of the
    // first, which could then not be cleared.
    if (this.openPayload) return;
    const { reason, version } = answer;
    if (reason !== Reason.SUCCESS) {
      this.end(PASSING_REASONS.includes(reason) ? 'DISCONNECTED' : 'CONNECT_FAILED');
      return;
    }
    this.openPayload = unlessDamaged(() => createPayloadOpener(this.privateKey, answer));
    if (!this.openPayload) {
      this.end('DISCONNECTED');
      return;
    }
    this.version = version;
    // Runs before the status is told: a listener that closes the connection on hearing CONNECTED
    // then clears this timer too.
    this.heartbeat = setInterval(() => this.beat(), HEARTBEAT_MS);
    this.events.status('CONNECTED');
  }

  private beat(): void {
    if (this.isAwaitingPong) {
      this.end('DISCONNECTED');
      return;
    }
    this.isAwaitingPong = true;
    this.socket.send(PING);
  }

  private deliver(frame: MessageFrame): void {
    const { openPayload } = this;
    // Before the login is answered a message is neither confirmed nor handed on.
    if (!openPayload) return;
    // Also for one that is dropped: the server would send it again and again.
    this.socket.send(writeReceipt(frame, this.version));
    const payload = unlessDamaged(() => openPayload(frame));
    // Compares with null because an empty text is a message like any other.
    if (payload === null) return;
    const { sequence, senderId, clientNumber, channelId, channelType, sentAt } = frame;
    const message = { sequence, senderId, clientNumber, channelId, channelType, sentAt, payload };
    this.events.message(message);
  }
}

/** A frame that can't be read says nothing, and harms none that follow. */
function unlessDamaged<T>(read: () => T): T | null {
  try {
    return read();
  } catch {
    return null;
  }
}
