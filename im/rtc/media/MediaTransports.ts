/*
 * Creates a receive transport for the connection and, at the first need, a send transport, and
 * looks after their ICE connections. openRecv has to come first, because it sets the device that
 * openSend uses. State changes run through follow, which either waits out a grace time or closes
 * the signalling socket for a reconnect. A loss on an idle send transport is let pass, and
 * reviveSend mends it before the next use. Work that outlives its connection is recognised by the
 * socket it began with.
 */
import { isRecord } from '@/api/isRecord';
import type {
  RtcDevice,
  RtcIceServer,
  RtcSocket,
  RtcTransport,
  RtcTransportEvents,
} from '@/platform/rtc/types';
import type { SessionScope } from './SessionScope';
import { type Signalling, SocketClose } from './signalling';

/** How long a transport may be without a connection before all is built anew. */
const GRACE_MS = 8000;

const isLost = ({ state }: RtcTransport) => state === 'disconnected' || state === 'failed';

/** The ways of media from the server and, once something is sent, to it. */
export class MediaTransports {
  /**
   * Set by openRecv and emptied by close; createSend also compares it to notice that the
   * connection has changed.
   */
  device: RtcDevice | null = null;
  recv: RtcTransport | null = null;
  send: RtcTransport | null = null;
  /** It missed a restart while nothing was sent. */
  private doesSendNeedRestart = false;
  /**
   * Kept after success too, so microphone and camera get the same transport even when both ask at
   * once.
   */
  private sending: Promise<RtcTransport> | null = null;
  private readonly watches = new Map<RtcTransport, ReturnType<typeof setTimeout>>();
  /**
   * Holds the last restart queued for a transport; its entry goes when that one ends.
   */
  private readonly iceRestarts = new Map<RtcTransport, Promise<void>>();

  constructor(
    private readonly scope: SessionScope,
    private readonly signalling: Signalling,
    /** Whether something is sent, or about to be. */
    private readonly isSending: () => boolean,
  ) {}

  /** An idle one may lose its connection: nobody would notice. */
  isNeeded(transport: RtcTransport): boolean {
    if (!this.scope.isOwned) return false;
    // After close both fields are null, so late events of an old transport find it not needed and
    // do nothing.
    return transport === this.recv || (transport === this.send && this.isSending());
  }

  /** Takes a device that knows the room; throws when the connection has changed meanwhile. */
  async openRecv(device: RtcDevice, requireConnection: () => void): Promise<void> {
    this.device = device;
    const transport = await this.create('recv', device);
    try {
      requireConnection();
    } catch (error) {
      // Nothing refers to this transport yet, so it would stay open if it weren't closed here.
      transport.close();
      throw error;
    }
    this.recv = transport;
  }

  /** One for all that is sent. */
  openSend(): Promise<RtcTransport> {
    if (this.sending) return this.sending;
    const sending = this.createSend().catch((error) => {
      // A failed attempt is forgotten so that the next call tries again. The comparison keeps a
      // late failure from wiping out an attempt begun after close.
      if (this.sending === sending) this.sending = null;
      throw error;
    });
    this.sending = sending;
    return sending;
  }

  /** Brings back the connection of the send transport, which may have gone while nothing was sent. */
  async reviveSend(transport: RtcTransport, requireCurrent: () => void): Promise<void> {
    if (!this.doesSendNeedRestart && !isLost(transport)) return;
    const { socket } = this.signalling;
    try {
      // A restart that is already running is joined instead of being followed by a second one.
      const running = this.iceRestarts.get(transport);
      await (running ?? this.restartIce(transport, this.scope.grant?.iceServers));
    } catch (error) {
      // The caller gets the error in either case; the reconnect is only for a transport that is
      // still needed on the same socket.
      if (this.signalling.socket === socket && this.isNeeded(transport)) {
        this.signalling.close(SocketClose.RECONNECT);
      }
      throw error;
    }
    requireCurrent();
    // Cleared only after success, so a failed revival is tried again at the next use.
    this.doesSendNeedRestart = false;
    // The restart may be through before the transport is connected. A loss during idleness was
    // ignored by follow, so no watch may be running; from here the grace time counts.
    if (isLost(transport)) this.watch(transport, socket);
  }

  /** Gives both transports other ICE servers; an idle one gets them when it is needed. */
  async renewIceServers(
    iceServers: readonly RtcIceServer[],
    requireCurrent: () => void,
  ): Promise<void> {
    if (this.recv) await this.restartIce(this.recv, iceServers);
    requireCurrent();
    if (!this.send) return;
    if (this.isNeeded(this.send)) {
      await this.restartIce(this.send, iceServers);
      requireCurrent();
    } else {
      // Only noted here: reviveSend does the restart later, with the ICE servers that the grant
      // holds by then.
      this.doesSendNeedRestart = true;
    }
  }

  /** An idle send transport never makes the session reconnect. */
  clearIdleWatch(): void {
    if (this.send && !this.isNeeded(this.send)) this.clearWatch(this.send);
  }

  /**
   * Ends the media side only; the signalling socket is left to others. Emptying the device also
   * makes a createSend that is still waiting close its transport, and emptying sending lets the
   * next openSend begin anew.
   */
  close(): void {
    for (const transport of [...this.watches.keys()]) this.clearWatch(transport);
    this.iceRestarts.clear();
    this.send?.close();
    this.recv?.close();
    this.device = null;
    this.send = null;
    this.recv = null;
    this.sending = null;
    this.doesSendNeedRestart = false;
  }

  private async createSend(): Promise<RtcTransport> {
    const { device } = this;
    if (!device) throw new Error('RTC_ROOM_NOT_JOINED');
    const transport = await this.create('send', device);
    // The session may have ended or got another device while the server answered; storing the
    // transport then would mix two connections.
    if (!this.scope.isOwned || this.device !== device) {
      transport.close();
      throw new Error('RTC_SESSION_IDENTITY_STALE');
    }
    this.send = transport;
    return transport;
  }

  private async create(direction: 'send' | 'recv', device: RtcDevice): Promise<RtcTransport> {
    // Noted before the wait and handed to follow, which ignores state changes once another socket
    // is in use.
    const { socket } = this.signalling;
    const parameters = await this.signalling.request('transport.create', { direction });
    this.scope.requireCurrent();
    if (!isRecord(parameters)) throw new Error('RTC_SIGNAL_INVALID_RESPONSE');
    // These callbacks use the transport constant that is assigned below, so they can run only
    // after createTransport has returned.
    const events: RtcTransportEvents = {
      onConnect: async (dtlsParameters) => {
        await this.signalling.request('transport.connect', { id: transport.id, dtlsParameters });
      },
      onProduce: async (producer) => {
        const data = { transportId: transport.id, ...producer };
        const answer = await this.signalling.request('produce', data);
        const id = isRecord(answer) ? answer.id : answer;
        if (typeof id !== 'string') throw new Error('RTC_SIGNAL_INVALID_RESPONSE');
        return id;
      },
      onStateChange: () => this.follow(transport, socket),
    };
    // Read after the wait, so a grant renewed meanwhile already gives its servers.
    const iceServers = this.scope.grant?.iceServers ?? [];
    const transport = device.createTransport(direction, parameters, iceServers, events);
    return transport;
  }

  private follow(transport: RtcTransport, socket: RtcSocket | null): void {
    // Any state change ends the running watch; a transport that is still lost gets a new one
    // below, with the full eight seconds.
    this.clearWatch(transport);
    if (this.signalling.socket !== socket || !this.isNeeded(transport) || !isLost(transport))
      return;
    // A send transport that fails during its own ICE restart gets the grace time, as the restart
    // may still save it. A failed receive transport makes the session reconnect at once, even
    // during a restart. One that is merely disconnected is watched in either direction.
    const isRestarting = transport === this.send && this.iceRestarts.has(transport);
    if (transport.state === 'failed' && !isRestarting) {
      this.signalling.close(SocketClose.RECONNECT);
    } else {
      this.watch(transport, socket);
    }
  }

  private watch(transport: RtcTransport, socket: RtcSocket | null): void {
    // A watch already running keeps its time when reviveSend asks for another.
    if (this.watches.has(transport)) return;
    const timer = setTimeout(() => {
      this.watches.delete(transport);
      // Asked again when the time is up: by then the socket may be another one, or sending may
      // have ended.
      const isCurrent = this.signalling.socket === socket && this.isNeeded(transport);
      if (isCurrent && isLost(transport)) this.signalling.close(SocketClose.RECONNECT);
    }, GRACE_MS);
    this.watches.set(transport, timer);
  }

  private clearWatch(transport: RtcTransport): void {
    clearTimeout(this.watches.get(transport));
    this.watches.delete(transport);
  }

  /** Restarts of one transport follow each other. */
  private restartIce(transport: RtcTransport, iceServers?: readonly RtcIceServer[]): Promise<void> {
    const earlier = this.iceRestarts.get(transport);
    const restart = this.runIceRestart(transport, earlier, iceServers).finally(() => {
      // If B is queued behind A, the end of A must leave B's entry in place, or a third restart
      // would not wait for B.
      if (this.iceRestarts.get(transport) === restart) this.iceRestarts.delete(transport);
    });
    this.iceRestarts.set(transport, restart);
    return restart;
  }

  private async runIceRestart(
    transport: RtcTransport,
    earlier: Promise<void> | undefined,
    iceServers: readonly RtcIceServer[] | undefined,
  ): Promise<void> {
    const { socket } = this.signalling;
    const requireTransport = () => {
      this.scope.requireCurrent();
      const isSame = this.signalling.socket === socket && this.signalling.isOpen;
      if (!isSame || (transport !== this.send && transport !== this.recv)) {
        throw new Error('RTC_CONNECTION_SUPERSEDED');
      }
    };
    // Whoever started that one hears of its failure.
    await earlier?.catch(() => {});
    // The wait for the earlier restart may have outlasted the connection or the transport.
    requireTransport();
    // The servers have to be set before the restart, which gathers its candidates from them.
    if (iceServers) {
      await transport.setIceServers(iceServers);
      requireTransport();
    }
    const data = { transportId: transport.id };
    const parameters = await this.signalling.request('transport.restartIce', data);
    requireTransport();
    await transport.restartIce(parameters);
    requireTransport();
  }
}
