import { type IncomingMessage, request } from 'node:http';

/** Reaches the stand-in from tests that run the app, where the global fetch is the phone's. */
export function nodeFetch(url: string, init: RequestInit = {}): Promise<Response> {
  return new Promise((resolve, reject) => {
    const headers = Object.fromEntries(new Headers(init.headers));
    const outgoing = request(url, { method: init.method, headers }, (incoming) => {
      const { statusCode: status = 0 } = incoming;
      const type = incoming.headers['content-type'] ?? '';
      const body = [204, 304].includes(status) ? null : toStream(incoming);
      resolve(new Response(body, { status, headers: { 'content-type': type } }));
    });
    outgoing.on('error', reject);
    init.signal?.addEventListener('abort', () => outgoing.destroy(), { once: true });
    outgoing.end(init.body);
  });
}

function toStream(incoming: IncomingMessage): ReadableStream<Uint8Array> {
  return new ReadableStream({
    start(body) {
      incoming.on('data', (chunk: Buffer) => body.enqueue(new Uint8Array(chunk)));
      incoming.on('end', () => body.close());
      incoming.on('error', (error) => body.error(error));
    },
    cancel() {
      incoming.destroy();
    },
  });
}
