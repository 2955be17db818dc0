/*
 * Sends a request through node:http and answers with a Response as fetch does. Headers and body
 * are first brought into a form that Node takes. The promise resolves as soon as the head of the
 * answer is there, and the body follows as a stream.
 */
import { type IncomingMessage, request } from 'node:http';

/** Reaches the stand-in from tests that run the app, where the global fetch is the phone's. */
export async function nodeFetch(url: string, init: RequestInit = {}): Promise<Response> {
  // Headers turns names into lower case, so the assignments below replace an entry instead of
  // adding a second one.
  const headers = Object.fromEntries(new Headers(init.headers));
  let { body } = init;
  if (body instanceof FormData) {
    // Response encodes the form and chooses its boundary. Type and bytes must come from the same
    // one, or the boundary in the header wouldn't fit the body.
    const form = new Response(body);
    headers['content-type'] = form.headers.get('content-type') ?? '';
    body = new Uint8Array(await form.arrayBuffer());
  }
  // Node tells a server the length of a POST, but not of a DELETE.
  if (typeof body === 'string') headers['content-length'] = String(Buffer.byteLength(body));
  return new Promise((resolve, reject) => {
    const outgoing = request(url, { method: init.method, headers }, (incoming) => {
      const { statusCode: status = 0 } = incoming;
      // The Response constructor throws if a 204 or 304 is given a body, even an empty stream.
      const body = [204, 304].includes(status) ? null : toStream(incoming);
      const answered = Object.entries(incoming.headers).map(([name, value]) => [
        name,
        String(value),
      ]);
      resolve(new Response(body, { status, headers: Object.fromEntries(answered) }));
    });
    outgoing.on('error', reject);
    // Destroying a request that has no answer yet raises an error on it, which rejects the
    // promise.
    init.signal?.addEventListener('abort', () => outgoing.destroy(), { once: true });
    outgoing.end(body);
  });
}

function toStream(incoming: IncomingMessage): ReadableStream<Uint8Array> {
  return new ReadableStream({
    start(body) {
      incoming.on('data', (chunk: Buffer) => body.enqueue(new Uint8Array(chunk)));
      incoming.on('end', () => body.close());
      incoming.on('error', (error) => body.error(error));
    },
    // A reader that gives up also ends the transfer, so the connection isn't left waiting.
    cancel() {
      incoming.destroy();
    },
  });
}
