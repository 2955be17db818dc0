/*
 * Runs the service's side of one socket: it takes the login, then sends sealed messages and
 * repeats each until the phone confirms it. Frames from the socket go through hear, which either
 * logs in or handles confirmations and pings, while a timer looks after silence, expired leases
 * and repeats. The cipher made at login marks the change between the two phases. The host decides
 * on refusals, learns of logins and closings, and can hold back everything that would leave.
 */
import type { RawData, WebSocket } from 'ws';
import {
  type Connect,
  connackFrame,
  type Delivery,
  disconnectFrame,
  PONG,
  Reason,
  readFrame,
  recvFrame,
  VERSION,
} from './frames';
import type { Lease, Leases } from './Leases';
import { PayloadCipher } from './PayloadCipher';

/**
 * Before the login a socket may be quiet for 2 seconds, after it for 3 minutes. Both are checked
 * once each tick, so the end can come up to about a second later.
 */
const LOGIN_WAIT = 2000;
const QUIET_WAIT = 3 * 60_000;
const REPEAT_AFTER = 5000;
const TICK = 1000;

/** What a connection asks of the service that it belongs to. */
export type ConnectionHost = {
  /** While true, nothing leaves any connection. */
  readonly isSilent: boolean;
  /** The reason with which the next login is refused; null when it isn't. */
  takeRefusal(): number | null;
  /** The connection has logged in. */
  admit(connection: Connection): void;
  /**
   * Comes at each closing, even of a socket that never logged in or was replaced, so the host must
   * check which connection it is.
   */
  forget(connection: Connection): void;
};

/** One socket, from its login to its end. */
export class Connection {
  /**
   * Null until the login succeeds; this is also how the other methods tell whether it has.
   */
  private cipher: PayloadCipher | null = null;
  private lastHeard = Date.now();
  /**
   * By message id, so a message delivered twice waits once, and one confirmation settles both.
   */
  private readonly unconfirmed = new Map<bigint, { frame: Buffer; sentAt: number }>();
  /**
   * Without unref, the timer would keep the process running.
   */
  private readonly timer = setInterval(() => this.tick(), TICK).unref();

  constructor(
    private readonly socket: WebSocket,
    private readonly lease: Lease,
    private readonly leases: Leases,
    private readonly host: ConnectionHost,
  ) {
    socket.on('message', (data: RawData, isBinary) => this.hear(data as Buffer, isBinary));
    socket.on('close', () => {
      clearInterval(this.timer);
      host.forget(this);
    });
    // An error event without a listener would be thrown and could end the process. Terminating
    // leads to the close event, which cleans up.
    socket.on('error', () => socket.terminate());
  }

  get userId(): string {
    return this.lease.userId;
  }

  get unconfirmedCount(): number {
    return this.unconfirmed.size;
  }

  deliver(delivery: Omit<Delivery, 'messageKey'>, isGarbled: boolean): void {
    if (!this.cipher) return;
    const sealed = this.cipher.seal(delivery);
    // Only the key is replaced, after sealing. The damaged frame is also the one kept, so its
    // repeats are damaged alike.
    const frame = recvFrame(isGarbled ? { ...sealed, messageKey: '0'.repeat(32) } : sealed);
    // Kept before sending, so that a message delivered during silence still goes out with a later
    // repeat.
    this.unconfirmed.set(delivery.messageId, { frame, sentAt: Date.now() });
    this.send(frame);
  }

  send(frame: Buffer): void {
    if (!this.host.isSilent) this.socket.send(frame);
  }

  end(reason: number, explanation: string): void {
    if (this.host.isSilent) return;
    this.send(disconnectFrame(reason, explanation));
    this.socket.close();
  }

  drop(): void {
    this.socket.terminate();
  }

  private hear(data: Buffer, isBinary: boolean): void {
    this.lastHeard = Date.now();
    try {
      if (!isBinary) throw new Error('Frames are binary');
      const frame = readFrame(data);
      // The first accepted frame must be a login and no later one may be: both sides are true
      // before it and both false after it.
      if ((frame.type === 'connect') !== (this.cipher === null)) throw new Error('Not the moment');
      if (frame.type === 'connect') this.logIn(frame.connect);
      if (frame.type === 'received') this.unconfirmed.delete(frame.received.messageId);
      if (frame.type === 'ping') this.send(PONG);
    } catch {
      // Also catches a client key that the cipher can't use, so such a login ends without an
      // answer.
      this.drop();
    }
  }

  private logIn(connect: Connect): void {
    // The login is lost, not postponed. Once the silence ends, the tick drops the socket for want
    // of a login.
    if (this.host.isSilent) return;
    // A refusal that was asked for comes before any check and is used up even if the login would
    // have failed anyway.
    const reason = this.host.takeRefusal() ?? this.judge(connect);
    if (reason !== Reason.SUCCESS) {
      this.send(connackFrame(reason));
      this.socket.close();
      return;
    }
    this.cipher = new PayloadCipher(connect.clientKey);
    this.send(connackFrame(reason, this.cipher.serverKey, this.cipher.salt));
    // Only after the answer, so that the phone has the server's key and salt before its first
    // message. The host ends the person's former connection here.
    this.host.admit(this);
  }

  private judge({ version, userId, token, clientKey }: Connect): number {
    // Newer versions pass, and the answer names the version spoken here.
    if (version < VERSION) return Reason.VERSION_TOO_OLD;
    if (userId !== this.lease.userId || token !== this.lease.token) return Reason.LOGIN_REFUSED;
    return Buffer.from(clientKey, 'base64').length === 32 ? Reason.SUCCESS : Reason.NO_CLIENT_KEY;
  }

  private tick(): void {
    const quiet = Date.now() - this.lastHeard;
    const isOver =
      quiet > (this.cipher ? QUIET_WAIT : LOGIN_WAIT) || !this.leases.holds(this.lease);
    if (isOver && !this.host.isSilent) this.drop();
    for (const waiting of this.unconfirmed.values()) {
      if (Date.now() - waiting.sentAt < REPEAT_AFTER) continue;
      // Set even when silence holds the frame back, so after the silence it may take another 5
      // seconds to go out.
      waiting.sentAt = Date.now();
      this.send(waiting.frame);
    }
  }
}
