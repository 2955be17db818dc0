import { request } from 'node:http';

/** Reaches the stand-in from tests that run the app, where the global fetch is the phone's. */
export function nodeFetch(url: string, init: RequestInit = {}): Promise<Response> {
  return new Promise((resolve, reject) => {
    const headers = Object.fromEntries(new Headers(init.headers));
    const outgoing = request(url, { method: init.method, headers }, (incoming) => {
      const chunks: Buffer[] = [];
      incoming.on('data', (chunk) => chunks.push(chunk));
      incoming.on('error', reject);
      incoming.on('end', () => {
        const { statusCode: status } = incoming;
        const type = incoming.headers['content-type'] ?? '';
        const body = Buffer.concat(chunks).toString('utf8');
        resolve(new Response(body, { status, headers: { 'content-type': type } }));
      });
    });
    outgoing.on('error', reject);
    outgoing.end(init.body);
  });
}
