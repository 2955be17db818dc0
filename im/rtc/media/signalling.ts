import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import type { OpenRtcSocket, RtcSocket } from '@/platform/rtc/types';

const TIMEOUT_MS = 15_000;
/** No request has this id. */
const OPENING = 0;

/** How the device closes a socket, besides without a code. */
export const SocketClose = {
  /** The session ends. */
  FINAL: 4003,
  /** The session reconnects. */
  RECONNECT: 4010,
} as const;

export class SignalTimeoutError extends Error {
  override readonly name = 'SignalTimeoutError';

  constructor() {
    super('RTC_SIGNAL_TIMEOUT');
  }
}

interface Waiting {
  readonly resolve: (data: unknown) => void;
  readonly reject: (error: Error) => void;
  readonly timer: ReturnType<typeof setTimeout>;
}

interface SignalOwner {
  /** Throws when nothing may be sent any more. */
  requireCurrent(): void;
  /** Whether messages still matter. */
  isActive(): boolean;
  onEvent(name: unknown, data: unknown): void;
  /** The current socket is gone; requests under way have failed. */
  onClose(code: number | undefined): void;
}

/** Requests to the media server, and its events, over one socket after another. */
export class Signalling {
  /** Null once it has closed. Whoever waits for something compares it: another one is another connection. */
  socket: RtcSocket | null = null;
  private sequence = 0;
  private readonly waiting = new Map<number, Waiting>();

  constructor(
    private readonly openSocket: OpenRtcSocket,
    private readonly owner: SignalOwner,
  ) {}

  get isOpen(): boolean {
    return this.socket?.isOpen === true;
  }

  /** Makes it the current socket at once, and waits for its opening. */
  async open(url: string): Promise<void> {
    const whenCurrent = (run: () => void) => () => {
      if (this.socket === socket) run();
    };
    const socket = this.openSocket(url, {
      onOpen: whenCurrent(() => this.take(OPENING)?.resolve(undefined)),
      onMessage: (text) => {
        if (this.socket === socket && this.owner.isActive()) this.receive(text);
      },
      onError: whenCurrent(() => this.take(OPENING)?.reject(new Error('RTC_SIGNAL_UNAVAILABLE'))),
      onClose: (code) => {
        if (this.socket === socket) this.end(code);
      },
    });
    this.socket = socket;
    try {
      await this.wait(OPENING);
    } catch (error) {
      if (error instanceof SignalTimeoutError && this.socket === socket) this.close();
      throw error;
    }
  }

  async request(op: string, data: object): Promise<unknown> {
    this.owner.requireCurrent();
    const { socket } = this;
    if (!socket?.isOpen) throw new Error('RTC_SIGNAL_UNAVAILABLE');
    this.sequence += 1;
    const id = this.sequence;
    const reply = this.wait(id);
    socket.send(JSON.stringify({ id, op, data }));
    return reply;
  }

  /** Waits for no answer. Only that connection knows what it's about; a failure is reported. */
  tell(socket: RtcSocket | null, op: string, data: object, operation: string): void {
    if (!socket?.isOpen || this.socket !== socket) return;
    this.request(op, data).catch((error) => captureError(error, { operation }));
  }

  /** Its end counts at once: without a network the socket's own word may take a minute. */
  close(code?: number): void {
    const { socket } = this;
    if (!socket) return;
    socket.close(code);
    this.end(code);
  }

  /** Lets go of the socket; its owner hears nothing of its end. */
  detach(): void {
    const { socket } = this;
    this.socket = null;
    this.rejectPending();
    socket?.close();
  }

  private end(code: number | undefined): void {
    this.socket = null;
    this.rejectPending();
    this.owner.onClose(code);
  }

  private rejectPending(): void {
    for (const id of [...this.waiting.keys()]) {
      this.take(id)?.reject(new Error('RTC_SIGNAL_CLOSED'));
    }
  }

  private wait(id: number): Promise<unknown> {
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => this.take(id)?.reject(new SignalTimeoutError()), TIMEOUT_MS);
      this.waiting.set(id, { resolve, reject, timer });
    });
  }

  private take(id: number): Waiting | undefined {
    const waiting = this.waiting.get(id);
    clearTimeout(waiting?.timer);
    this.waiting.delete(id);
    return waiting;
  }

  private receive(text: string): void {
    try {
      const message = parseMessage(text);
      const { id, error, data } = message;
      if (!Number.isSafeInteger(id)) {
        this.owner.onEvent(message.event, data);
      } else if (error) {
        this.take(Number(id))?.reject(new Error('RTC_OPERATION_REJECTED'));
      } else {
        this.take(Number(id))?.resolve(data);
      }
    } catch (error) {
      captureError(error, { operation: 'mediasoup_signal_message' });
    }
  }
}

/** Says nothing of the text when it fails: it may hold keys. */
function parseMessage(text: string): Readonly<Record<string, unknown>> {
  let message: unknown;
  try {
    message = JSON.parse(text);
  } catch {
    throw new Error('RTC_SIGNAL_MESSAGE_INVALID');
  }
  return isRecord(message) ? message : {};
}
