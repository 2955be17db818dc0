/*
 * Plays the phone and the media server for a session under test. A session given `ports` gets its
 * sockets, grants and sound from here, and its waits go through `step`, which notes the name and
 * then runs `onStep`, where a test can delay it or make it fail. What the session sends over a
 * socket reaches `answer`, which replies from `answers` or else with the usual reply. Afterwards
 * `steps`, `requests` and `leftovers` tell what happened and what was never let go.
 */
import { clock } from '@/platform/clock/clock';
import { TestRtc } from '@/platform/rtc/rtc.node';
import { TestRtcSocket } from '@/platform/rtc/rtcSocket.node';
import type { MediaSessionPorts } from '../mediaSession';
import { type RtcSessionGrant, type RtcTarget, rtcRoomOf } from '../rtcGrant';

export const USER = 'u1';
const MINUTE = 60_000;

interface Request {
  readonly id: number;
  readonly op: string;
  readonly data: Readonly<Record<string, string>>;
}

interface SentProducer {
  readonly id: string;
  readonly identity: string;
  readonly source: string;
  readonly kind: string;
}

/** A phone and a media server with one room: whatever a session waits for passes here. */
export class TestRoom {
  readonly rtc = new TestRtc();
  readonly sockets: TestRtcSocket[] = [];
  readonly requests: Request[] = [];
  /** "device", "join" …: all that a session has waited for. */
  readonly steps: string[] = [];
  /** Runs while each step is under way; it may throw. */
  onStep: (name: string, index: number) => void | Promise<void> = () => {};
  /** Other answers than the usual, by operation. */
  readonly answers = new Map<string, (request: Request) => unknown>();
  producers: SentProducer[] = [];
  participants: object[] = [];
  grantChanges: Partial<RtcSessionGrant> = {};
  /** How long grants last, in milliseconds. */
  lifetimes = { token: 10 * MINUTE, ice: 10 * MINUTE };
  /** Which call audio the phone is in. */
  sound: 'earpiece' | 'speaker' | null = null;

  readonly ports: MediaSessionPorts = {
    rtc: this.rtc,
    // The socket is returned before it opens or fails, because `step` waits at least once.
    // `Signalling.open` needs that: it ignores events of a socket that it hasn't stored as its
    // current one yet.
    openSocket: (url, events) => {
      const socket = new TestRtcSocket(url, events);
      this.sockets.push(socket);
      socket.onSend = (text) => this.answer(socket, JSON.parse(text));
      this.step('socket').then(
        () => socket.open(),
        () => socket.fail(),
      );
      return socket;
    },
    requestGrant: async (target, signal) => {
      await this.step('grant');
      // An abort that came while the step was under way ends the request here, so no grant is
      // made.
      signal.throwIfAborted();
      return this.createGrant(target);
    },
    sound: {
      startAudioSession: async (mode = 'earpiece') => {
        await this.step('sound');
        this.sound = mode;
      },
      stopAudioSession: async () => {
        this.sound = null;
      },
      ensureAudioRoute: async () => {},
    },
  };

  constructor() {
    this.rtc.onStep = (name) => this.step(name);
  }

  get socket(): TestRtcSocket | undefined {
    return this.sockets.at(-1);
  }

  createGrant(target: RtcTarget): RtcSessionGrant {
    // In whole seconds, rounded up, while `expiresAt` is ISO text: at 1,000,500 ms with a lifetime
    // of 600,000 ms this is 1601.
    const iceExpiresAt = Math.ceil((clock.now() + this.lifetimes.ice) / 1000);
    const grant: RtcSessionGrant = {
      provider: 'mediasoup',
      userId: USER,
      roomId: rtcRoomOf(target),
      role: 'participant',
      token: 'secret-token',
      serverUrl: 'wss://media.example/signal',
      nodeId: 'node-1',
      expiresAt: new Date(clock.now() + this.lifetimes.token).toISOString(),
      iceExpiresAt,
      iceServers: [],
      canPublish: true,
      canPublishVideo: true,
      microphoneMuted: false,
      ...this.grantChanges,
    };
    // Built after `grantChanges` has been applied, so a changed `iceExpiresAt` shows in the login
    // too. An `iceServers` among the changes is replaced.
    const login = `${grant.iceExpiresAt}:${USER}`;
    const urls = ['turns:turn.example:443?transport=tcp'];
    const iceServers = [{ urls, username: login, credential: 'secret-credential' }];
    return { ...grant, iceServers };
  }

  /**
   * Carries no id, by which `Signalling` tells an event from an answer. It goes to the newest
   * socket; before the first one it does nothing.
   */
  send(event: string, data: object): void {
    this.socket?.receive(JSON.stringify({ event, data }));
  }

  countRequests(op: string): number {
    return this.requests.filter((request) => request.op === op).length;
  }

  /** What a session has left behind. */
  leftovers(): string[] {
    // Each thing counts by itself: two open sockets and running sound give "socket", "socket",
    // "sound".
    const left = {
      stream: this.rtc.streams.filter(({ isReleased }) => !isReleased),
      transport: this.rtc.transports.filter(({ state }) => state !== 'closed'),
      socket: this.sockets.filter(({ state }) => state !== 'closed'),
      sound: this.sound ? [true] : [],
    };
    return Object.entries(left).flatMap(([name, things]) => things.map(() => name));
  }

  private async step(name: string): Promise<void> {
    // `push` returns the new length, so the third step gets index 2. The name is noted before the
    // wait: `steps` has the order of asking, not of ending.
    const index = this.steps.push(name) - 1;
    // What takes time ends later than it is asked for.
    await null;
    await this.onStep(name, index);
  }

  private async answer(socket: TestRtcSocket, request: Request): Promise<void> {
    const { id, op } = request;
    // Noted before the step, so `countRequests` also counts what is refused or never answered.
    this.requests.push(request);
    try {
      await this.step(op);
      // A special answer of undefined sends nothing and leaves the requester to its timeout, while
      // null is sent as data. One that throws becomes a refusal, like a failing `onStep`.
      const special = this.answers.get(op);
      const data = special ? special(request) : this.usualAnswer(request);
      if (data !== undefined) socket.receive(JSON.stringify({ id, data }));
    } catch {
      socket.receive(JSON.stringify({ id, error: 'refused' }));
    }
  }

  private usualAnswer({ id, op, data }: Request): unknown {
    const { producers, participants } = this;
    if (op === 'join') return { producers, participants, mirrors: {}, rtpCapabilities: {} };
    if (op === 'transport.create') return { id: `transport-${id}` };
    if (op === 'produce') return `own-${data.source}-${id}`;
    if (op !== 'consume') return null;
    // Looked up in the present `producers`. For an unknown id it is undefined, and the JSON then
    // has no `kind`.
    const kind = producers.find((producer) => producer.id === data.producerId)?.kind;
    return { id: `consumer-${id}`, producerId: data.producerId, kind };
  }
}
