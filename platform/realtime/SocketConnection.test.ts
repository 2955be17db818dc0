/*
 * Drives a SocketConnection through a scripted socket, with no network and with fake timers.
 * Frames go in as hex through receive, what the connection sends is kept as hex in sent, and
 * statuses and messages land together in heard, so their order can be checked too. The fixed
 * random bytes make the key exchange repeatable, which lets one prepared encrypted message open in
 * these tests.
 */
import { hexToBytes } from '@noble/ciphers/utils.js';
import { platformCrypto } from '@/platform/crypto/crypto';
import { SocketConnection } from './SocketConnection';

const PRIVATE_KEY = '77076d0a7318a57d3c16c17251b26645df924c1aebe2a7a0a4a1c4e2b7b9b9f1';
const CLIENT_KEY = '7kgS6+H3dzreK1Zh+84+ZxV12P5WynNbl0XTlx18al4=';
const SERVER_KEY = '3p7bfXt9wbTTW2HC7OQ1Nz+DQ8hbeGdNrfx+FG+IK08=';
const SALT = '0123456789abcdef';
/** "hi" from "u1" in "g1", encrypted for these keys. */
const MESSAGE =
  '505b0000203266633962323937363133353836306166643932356165363265343237366131000275310002673102000000000001630000000000000005000000076955b900586b426e6b4253315732574b5a59676d5434442b61413d3d';
/**
 * Type 6 in the upper half of the first byte, then 0c for 12 bytes: eight of message id 5 and four
 * of sequence 7.
 */
const RECEIPT = '600c000000000000000500000007';
const [PING, PONG] = ['70', '80'];

class ScriptedSocket {
  binaryType = '';
  readonly sent: string[] = [];
  isClosed = false;
  onopen = () => {};
  onclose = () => {};
  onerror = () => {};
  onmessage = (_: { data: ArrayBuffer | string }) => {};

  send(data: Uint8Array): void {
    this.sent.push(Buffer.from(data).toString('hex'));
  }

  close(): void {
    this.isClosed = true;
  }

  receive(hex: string): void {
    this.onmessage({ data: hexToBytes(hex).buffer });
  }
}

/**
 * Puts a zero before the length's low byte, so it suits ASCII values of up to 255 characters.
 */
const text = (value: string) =>
  Buffer.from([0, value.length, ...Buffer.from(value)]).toString('hex');
/**
 * Writes the length as one byte, which is right for bodies of up to 127 bytes. A login answer with
 * the usual keys has 82, written as 52.
 */
const frame = (head: string, body: string) =>
  head + (body.length / 2).toString(16).padStart(2, '0') + body;
/**
 * The low bit of 21 says that a version follows, here 05. The zeros at the end are a field that
 * the reader leaves unread.
 */
const loginAnswer = (reason: number, serverKey = SERVER_KEY) => {
  const times = '00'.repeat(8);
  const fields = [times, reason.toString(16).padStart(2, '0'), text(serverKey), text(SALT), times];
  return frame('21', `05${fields.join('')}`);
};
const farewell = (reason: string) => frame('90', reason + text(''));

function connect() {
  const socket = new ScriptedSocket();
  const heard: unknown[] = [];
  const connection = new SocketConnection(
    socket as unknown as WebSocket,
    { url: 'wss://realtime.example', userId: 'u1', token: 'secret' },
    { status: (status) => heard.push(status), message: (message) => heard.push(message) },
  );
  socket.onopen();
  return { socket, heard, connection };
}

/**
 * Empties both records after the login, so that a test sees what comes later and nothing else.
 */
function connectWell() {
  const connected = connect();
  connected.socket.receive(loginAnswer(1));
  connected.heard.length = 0;
  connected.socket.sent.length = 0;
  return connected;
}

beforeEach(() => {
  jest.useFakeTimers();
  // The private key is drawn when a connection is built, so this has to stand before connect.
  jest.spyOn(platformCrypto, 'randomBytes').mockReturnValue(hexToBytes(PRIVATE_KEY));
});

test('logs in with its own key, and opens, confirms and hands on a message', () => {
  const { socket, heard } = connect();
  const [login = ''] = socket.sent;
  // Type 1, one length byte, version 5 and a zero flag; the device id differs from run to run and
  // is skipped by the pattern.
  expect(login).toMatch(new RegExp(`^10[0-9a-f]{2}0500.*${text('u1')}${text('secret')}`));
  expect(login.endsWith(text(CLIENT_KEY))).toBe(true);
  socket.receive(loginAnswer(1));
  socket.receive(MESSAGE);
  expect(socket.sent.slice(1)).toEqual([RECEIPT]);
  const message = {
    sequence: 7,
    senderId: 'u1',
    clientNumber: 'c',
    channelId: 'g1',
    channelType: 2,
  };
  expect(heard).toEqual(['CONNECTED', { ...message, sentAt: 1767225600, payload: 'hi' }]);
});

test('a damaged message is confirmed and dropped, other rubbish only dropped', () => {
  const { socket, heard } = connectWell();
  // Changes one character of the encrypted payload. The frame still reads well, but the message
  // key no longer fits it.
  socket.receive(MESSAGE.replace('586b42', '586b43'));
  // In turn: no type, no length, a length that breaks off, an unknown type, a body one byte short
  // and a length beyond the limit.
  for (const rubbish of ['', '50', '50ff', 'f000', MESSAGE.slice(0, -2), '50ffffffff7f']) {
    socket.receive(rubbish);
  }
  expect([socket.sent, heard]).toEqual([[RECEIPT], []]);
  socket.receive(MESSAGE);
  expect(heard).toMatchObject([{ payload: 'hi' }]);
});

test.each([
  ['refused login', loginAnswer(2), 'CONNECT_FAILED'],
  ['ban', loginAnswer(19), 'CONNECT_FAILED'],
  ["server's own trouble", loginAnswer(15), 'DISCONNECTED'],
  ['server key of no use', loginAnswer(1, 'AAAA'), 'DISCONNECTED'],
  ['other login', farewell('0c'), 'KICKED'],
  ['farewell', farewell('0f'), 'DISCONNECTED'],
])('a %s ends the connection, once', (_case, answer, status) => {
  const { socket, heard } = connect();
  socket.receive(answer);
  socket.onclose();
  // A late answer must not bring an ended connection back to life.
  socket.receive(loginAnswer(1));
  expect([heard, socket.isClosed]).toEqual([[status], true]);
});

test('a server that stops answering counts as gone', () => {
  const { socket, heard } = connectWell();
  // The first beat sends a ping and the pong clears the wait. The second ping stays unanswered, so
  // the third beat ends the connection instead of sending another.
  jest.advanceTimersByTime(25_000);
  socket.receive(PONG);
  jest.advanceTimersByTime(25_000);
  expect([socket.sent, heard]).toEqual([[PING, PING], []]);
  jest.advanceTimersByTime(25_000);
  expect([heard, socket.isClosed, jest.getTimerCount()]).toEqual([['DISCONNECTED'], true, 0]);
});

test('nothing is heard of a connection that the app has closed', () => {
  const { socket, heard, connection } = connectWell();
  connection.close();
  socket.receive(MESSAGE);
  socket.onclose();
  expect([heard, socket.sent, jest.getTimerCount()]).toEqual([[], [], 0]);
});
