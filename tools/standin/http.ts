import type { IncomingMessage, ServerResponse } from 'node:http';

export type StandinRequest = {
  method: string;
  /** With the query, as the client sent it. */
  target: string;
  path: string;
  query: URLSearchParams;
  headers: Readonly<Record<string, string>>;
  /** The body as text, and as it came. */
  body: string;
  bytes: Buffer;
};

export type StandinReply = {
  status: number;
  body?: unknown;
  /** A page in place of a body. */
  html?: string;
  /** A file in place of a body; its type is a header. */
  bytes?: Buffer;
  headers?: Record<string, string>;
  /** A body that is sent piece by piece, until it ends or nobody listens any more. */
  stream?: AsyncIterable<string>;
};

/** Answers the requests that are its own and leaves the others to the next service. */
export type Service = (request: StandinRequest) => Promise<StandinReply | null>;

export async function readRequest(incoming: IncomingMessage): Promise<StandinRequest> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk);
  const target = incoming.url ?? '/';
  const url = new URL(target, 'http://standin');
  const headers = Object.entries(incoming.headers).map(([name, value]) => [name, String(value)]);
  const bytes = Buffer.concat(chunks);
  return {
    method: incoming.method ?? 'GET',
    target,
    path: url.pathname,
    query: url.searchParams,
    headers: Object.fromEntries(headers),
    body: bytes.toString('utf8'),
    bytes,
  };
}

export function sendReply(response: ServerResponse, reply: StandinReply): void {
  const type = reply.html === undefined ? 'application/json' : 'text/html; charset=utf-8';
  response.writeHead(reply.status, { 'Content-Type': type, ...reply.headers });
  const json = reply.body === undefined ? undefined : JSON.stringify(reply.body);
  response.end(reply.bytes ?? reply.html ?? json);
}

export async function sendStream(
  response: ServerResponse,
  { status, headers }: StandinReply,
  pieces: AsyncIterable<string>,
): Promise<void> {
  response.writeHead(status, headers);
  response.flushHeaders();
  for await (const piece of pieces) {
    if (response.destroyed) break;
    if (piece) response.write(piece);
  }
  response.end();
}

const READABLE_HEADERS = 'Date, ETag, Retry-After, X-Zant-Proof-Diagnostic-ID';

/** Any page may call, as the app does from its own origin in a browser. */
export function allowBrowsers(incoming: IncomingMessage, response: ServerResponse): void {
  response.setHeader('Access-Control-Allow-Origin', incoming.headers.origin ?? '*');
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
  const asked = incoming.headers['access-control-request-headers'];
  if (asked) response.setHeader('Access-Control-Allow-Headers', asked);
  response.setHeader('Access-Control-Expose-Headers', READABLE_HEADERS);
  response.setHeader('Access-Control-Max-Age', '600');
}

export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
