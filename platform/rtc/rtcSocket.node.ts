import type { OpenRtcSocket, RtcSocket, RtcSocketEvents } from './types';

/** A socket that does what the test tells it. */
export class TestRtcSocket implements RtcSocket {
  state: 'opening' | 'open' | 'closed' = 'opening';
  readonly sent: string[] = [];
  /** How the app has closed it; undefined without a code, null while it hasn't. */
  closedWith: number | undefined | null = null;

  constructor(
    readonly url: string,
    private readonly events: RtcSocketEvents,
  ) {}

  get isOpen(): boolean {
    return this.state === 'open';
  }

  send(text: string): void {
    this.sent.push(text);
    this.onSend(text);
  }

  close(code?: number): void {
    this.closedWith = code;
    this.end(code ?? 1005);
  }

  /** The server's side: what it does with a text. */
  onSend: (text: string) => void = () => {};

  open(): void {
    if (this.state !== 'opening') return;
    this.state = 'open';
    this.events.onOpen();
  }

  receive(text: string): void {
    if (this.isOpen) this.events.onMessage(text);
  }

  fail(): void {
    this.events.onError();
    this.end(1006);
  }

  /** The server or the network ends it. */
  end(code: number): void {
    if (this.state === 'closed') return;
    this.state = 'closed';
    this.events.onClose(code);
  }
}

export const openRtcSocket: OpenRtcSocket = (url, events) => new TestRtcSocket(url, events);
