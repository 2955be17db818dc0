/*
 * Sends requests through requestOutside and gives their answers to the app. A NativeRequest is
 * built around a NativeResponse: start awaits the answer and hands it to receive, and from then on
 * the getters have real values. The body is a single Node stream, to be taken either as events
 * through startStreaming or whole through arrayBuffer or text, not both.
 */
import type { IncomingMessage } from 'node:http';
import type { Service } from '../NativeSide';
import { type Answer, requestOutside } from '../requestOutside';

type Init = { method: string; headers: Iterable<[string, string]>; redirect: string };

/** Requests, whose answers come piece by piece. */
export const http: Service = ({ device, emitFrom }) => {
  class NativeResponse {
    readonly bodyUsed = false;
    redirected = false;
    private incoming: IncomingMessage | null = null;

    constructor() {
      this.address = '';
    }
    private address: string;

    receive({ incoming, url }: Answer, asked: string): void {
      this.incoming = incoming;
      this.address = url;
      // The answer counts as redirected when its final address differs from the one asked for.
      this.redirected = url !== asked;
    }
    get _rawHeaders(): [string, string][] {
      const headers = Object.entries(this.incoming?.headers ?? {});
      return headers.map(([name, value]) => [name, String(value)]);
    }
    get status(): number {
      // Until an answer is received the status is -1 and the other getters are empty.
      return this.incoming?.statusCode ?? -1;
    }
    get statusText(): string {
      return this.incoming?.statusMessage ?? '';
    }
    get url(): string {
      return this.address;
    }
    startStreaming(): null {
      // The data listener sets the stream flowing, and the others are attached in the same turn,
      // so no event is missed. Before receive there is no stream and nothing is attached.
      this.incoming
        ?.on('data', (piece: Buffer) => emitFrom(this, 'didReceiveResponseData', piece))
        .on('end', () => emitFrom(this, 'didComplete'))
        .on('error', (error) => emitFrom(this, 'didFailWithError', error.message));
      return null;
    }
    cancelStreaming(): void {
      this.incoming?.destroy();
    }
    async arrayBuffer(): Promise<ArrayBuffer> {
      const pieces: Buffer[] = [];
      for await (const piece of this.incoming ?? []) pieces.push(piece);
      // The copy gives a buffer of exactly the body's length, whatever memory the joined Buffer
      // lies in.
      return new Uint8Array(Buffer.concat(pieces)).buffer;
    }
    async text(): Promise<string> {
      return new TextDecoder().decode(await this.arrayBuffer());
    }
  }

  class NativeRequest {
    private readonly ending = new AbortController();

    constructor(private readonly response: NativeResponse) {}

    async start(url: string, init: Init, body?: Uint8Array): Promise<void> {
      const { method, headers, redirect } = init;
      const outgoing = { method, headers, body, signal: this.ending.signal };
      // Any mode other than follow passes 0 here, while follow leaves the value to requestOutside.
      const most = redirect === 'follow' ? undefined : 0;
      this.response.receive(await requestOutside(device.standin, url, outgoing, most), url);
    }
    cancel(): void {
      this.ending.abort();
    }
  }

  return { expo: { ExpoFetchModule: { NativeRequest, NativeResponse } } };
};
