import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { STANDIN_PLACEHOLDER } from './buildWeb';

const CONTENT_TYPES: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.otf': 'font/otf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

type Served = { content: Buffer; type: string; etag: string };

export type WebServer = { origin: string; close(): Promise<void> };

/**
 * Serves a browser build whose app talks to the given stand-in. The name localhost matters: it is
 * the one that browsers grant passkeys and cryptography to without a certificate.
 */
export async function serveWeb(
  buildDir: string,
  standinOrigin: string,
  port: number,
): Promise<WebServer> {
  // Holds promises and not contents, so requests that arrive during a read share it. A failed read
  // is kept too, and its path goes on answering 404.
  const files = new Map<string, Promise<Served>>();

  async function load(path: string): Promise<Served> {
    const extension = extname(path);
    let content = await readFile(join(buildDir, path));
    if (extension === '.js') {
      const text = content.toString('utf8').replaceAll(STANDIN_PLACEHOLDER, standinOrigin);
      content = Buffer.from(text);
    }
    const etag = `"${createHash('sha256').update(content).digest('base64url')}"`;
    return { content, type: CONTENT_TYPES[extension] ?? 'application/octet-stream', etag };
  }

  function find(path: string): Promise<Served> {
    const known = files.get(path) ?? load(path);
    files.set(path, known);
    return known;
  }

  const server = createServer(async (request, response) => {
    // Parsing resolves "..", so that a path can't leave the build.
    const path = decodeURI(new URL(request.url ?? '/', 'http://localhost').pathname);
    // A path without an extension is a route inside the app and gets index.html, as /chats would;
    // a missing /logo.png gives 404.
    const isFile = extname(path) !== '';
    try {
      const { content, type, etag } = await find(isFile ? path : '/index.html');
      const unchanged = request.headers['if-none-match'] === etag;
      response.writeHead(unchanged ? 304 : 200, {
        'Content-Type': type,
        'Cache-Control': 'no-cache',
        ETag: etag,
      });
      response.end(unchanged ? undefined : content);
    } catch {
      response.writeHead(404).end();
    }
  });
  await new Promise<void>((resolve, reject) => {
    // Without this a taken port would leave the promise pending; the rejection reaches the caller
    // with its EADDRINUSE code.
    server.once('error', reject);
    server.listen(port, 'localhost', resolve);
  });
  // Read back from the server, since port 0 lets the system choose one.
  const { port: taken } = server.address() as AddressInfo;
  return {
    origin: `http://localhost:${taken}`,
    close: () =>
      new Promise((resolve) => {
        // close() stops new connections but waits for the open ones; browsers keep theirs alive,
        // so they are cut right after.
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
