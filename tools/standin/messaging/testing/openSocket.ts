/*
 * Plays the client side of the socket protocol for tests: it sends a connect frame with its public
 * key, derives a shared key from the server's answer, then decrypts and acknowledges what arrives.
 * The key and salt set by the answer are needed for each later message, so frames must be handled
 * in order. Callers watch the returned arrays, which fill as frames come in.
 */
import {
  createDecipheriv,
  createHash,
  createPublicKey,
  diffieHellman,
  generateKeyPairSync,
} from 'node:crypto';
import { WebSocket } from 'ws';

type Grant = { websocketUrl: string; userId: string; token: string };

/** A client of the socket that notes what it gets. */
export function openSocket(origin: string, { websocketUrl, userId, token }: Grant) {
  const { privateKey, publicKey } = generateKeyPairSync('x25519');
  const ownKey = Buffer.from(publicKey.export({ format: 'jwk' }).x ?? '', 'base64url');
  const { pathname, search } = new URL(websocketUrl);
  // Only path and query come from the granted URL; the host is that of origin. Replacing "http"
  // also turns "https" into "wss".
  const socket = new WebSocket(`${origin.replace('http', 'ws')}${pathname}${search}`);
  const messages: { messageId: string; objectName: string; content: { content?: string } }[] = [];
  const reasons: number[] = [];
  let [key, salt] = ['', ''];

  function hear(frame: Buffer): void {
    const type = (frame[0] ?? 0) >> 4;
    // The length takes one byte, or two if the first has its high bit set, so the body starts at 2
    // or 3.
    const body = frame.subarray((frame[1] ?? 0) < 0x80 ? 2 : 3);
    if (type === 9) reasons.push(body[0] ?? 0);
    if (type === 2) {
      reasons.push(body[9] ?? 0);
      const [serverKey, afterKey] = textAt(body, 10);
      [salt] = textAt(body, afterKey);
      // Without a server key there is nothing to agree on, and the key stays empty.
      if (!serverKey) return;
      const x = Buffer.from(serverKey, 'base64').toString('base64url');
      const peer = createPublicKey({ key: { kty: 'OKP', crv: 'X25519', x }, format: 'jwk' });
      const shared = diffieHellman({ privateKey, publicKey: peer }).toString('base64');
      // Sixteen hex characters are used as text, which gives the 16 bytes that AES-128 needs.
      key = createHash('md5').update(shared).digest('hex').slice(0, 16);
    }
    if (type !== 5) return;
    // Steps over three texts in a row from offset 1; each round starts where the last text ended.
    const afterNumber = [1, 1, 1].reduce((at) => textAt(body, at)[1], 1);
    const [, payloadStart] = textAt(body, afterNumber + 5);
    const ids = body.subarray(payloadStart, payloadStart + 12);
    const decipher = createDecipheriv('aes-128-cbc', key, salt);
    const sealed = Buffer.from(body.subarray(payloadStart + 16).toString(), 'base64');
    const payload = Buffer.concat([decipher.update(sealed), decipher.final()]);
    messages.push(JSON.parse(payload.toString()));
    // The 12 bytes after the header repeat the ids of the message, which tie this acknowledgement
    // to it.
    socket.send(Buffer.concat([Buffer.from([0x60, 12]), ids]));
  }

  socket.on('message', (data: Buffer) => hear(data));
  // An "error" event without a listener would throw and end the process.
  socket.on('error', () => {});
  const closed = new Promise<void>((resolve) => socket.on('close', () => resolve()));
  socket.on('open', () => {
    const texts = ['device', userId, token].map(toText);
    const clientKey = toText(ownKey.toString('base64'));
    const body = Buffer.concat([Buffer.from([5, 0]), ...texts, Buffer.alloc(8), clientKey]);
    // Low seven bits go first: a body of 200 bytes gives 0xC8 and 1.
    const length =
      body.length < 0x80 ? [body.length] : [(body.length & 0x7f) | 0x80, body.length >> 7];
    socket.send(Buffer.concat([Buffer.from([0x10, ...length]), body]));
  });
  return { socket, messages, reasons, closed };
}

/**
 * Reads a text behind its two-byte big-endian length and gives the offset just after it, so calls
 * can be chained.
 */
function textAt(bytes: Buffer, at: number): [string, number] {
  const end = at + 2 + bytes.readUInt16BE(at);
  return [bytes.toString('utf8', at + 2, end), end];
}

function toText(text: string): Buffer {
  const length = Buffer.alloc(2);
  length.writeUInt16BE(text.length);
  return Buffer.concat([length, Buffer.from(text)]);
}
