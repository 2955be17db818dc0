import { createPrivateKey } from 'node:crypto';
import { type Standin, startStandin } from '../../startStandin';
import { openSocket } from '../testing/openSocket';
import { type Phone, signInPhone } from '../testing/signInPhone';
import { recvFrame } from './frames';
import { PayloadCipher } from './PayloadCipher';

let standin: Standin;
let phone: Phone;
beforeAll(async () => {
  standin = await startStandin(0);
  phone = await signInPhone(standin.origin);
});
afterAll(() => standin.close());

const lease = () => phone.ask('POST /transport/session', { deviceFlag: 0 });
/**
 * The default runs at each call, so each connection gets a lease of its own unless one is passed.
 */
const connect = async (grant = lease()) => openSocket(standin.origin, await grant);

/**
 * Has no limit of its own: if the condition never comes true, the test runner's time limit ends
 * the test.
 */
async function until(isDone: () => boolean): Promise<void> {
  while (!isDone()) await new Promise((resolve) => setTimeout(resolve, 5));
}

test('a message has the form that the protocol shows', () => {
  const pkcs8 = `302e020100300506032b656e04220420${'77076d0a7318a57d3c16c17251b26645df924c1aebe2a7a0a4a1c4e2b7b9b9f1'}`;
  const key = createPrivateKey({ key: Buffer.from(pkcs8, 'hex'), format: 'der', type: 'pkcs8' });
  const peer = '3p7bfXt9wbTTW2HC7OQ1Nz+DQ8hbeGdNrfx+FG+IK08=';
  // A fixed salt and private key, which are random otherwise, make the frame the same on each run.
  const cipher = new PayloadCipher(peer, '0123456789abcdef', key);
  expect(cipher.serverKey).toBe('7kgS6+H3dzreK1Zh+84+ZxV12P5WynNbl0XTlx18al4=');
  const frame = recvFrame(
    cipher.seal({
      senderId: 'u1',
      channelId: 'g1',
      channelType: 2,
      clientNumber: 'c',
      messageId: 5n,
      sequence: 7,
      time: 1767225600,
      payload: 'hi',
    }),
  );
  // 50 is type 5 without flags and 5b a body of 91 bytes. After one zero byte, 0020 announces the
  // 32 characters of the message key. The last 24 bytes are the payload: one encrypted block of 16
  // bytes in base64.
  expect(frame.toString('hex')).toBe(
    '505b0000203266633962323937363133353836306166643932356165363265343237366131000275310002673102000000000001630000000000000005000000076955b900586b426e6b4253315732574b5a59676d5434442b61413d3d',
  );
});

test('messages come at once; a second login ends the first', async () => {
  const first = await connect();
  await until(() => standin.messaging.realtime.isConnected(phone.userId));
  const { messageId } = standin.messaging.friend.write('Hello');
  await until(() => first.messages.length > 0);
  expect(first.messages).toMatchObject([{ messageId, content: { content: 'Hello' } }]);
  // The message must be confirmed as well as received, which the client does by itself.
  await until(() => standin.messaging.realtime.unconfirmed(phone.userId) === 0);
  const second = await connect();
  await first.closed;
  // 1 is the accepted login and 12 the end by another login. The second connection has only its
  // login.
  expect([first.reasons, second.reasons]).toEqual([[1, 12], [1]]);
  // The recall travels as a message of its own and reaches the connection that replaced the first.
  standin.messaging.friend.recall(messageId);
  await until(() => second.messages.length > 0);
  expect(second.messages).toMatchObject([
    { objectName: 'RC:RcCmd', content: { messageUId: messageId } },
  ]);
  second.socket.close();
});

test('the connection fails as a test asks it to', async () => {
  const { realtime, friend } = standin.messaging;
  // Holds for one login only, so the next connection gets in.
  realtime.refuse(19);
  const refused = await connect();
  await refused.closed;
  const client = await connect();
  await until(() => realtime.isConnected(phone.userId));
  realtime.repeat();
  friend.write('Twice');
  await until(() => client.messages.length === 2);
  realtime.fallSilent();
  // Does nothing during the silence, so the client gets 12 once, from the second kick.
  realtime.kick();
  realtime.speak();
  realtime.kick();
  await client.closed;
  expect([refused.reasons, client.reasons]).toEqual([[19], [1, 12]]);
});

test('logins need a lease that holds, and its token', async () => {
  const grant = await lease();
  // The lease is real, so the socket opens; the foreign token fails only at the login, with reason
  // 2.
  const stranger = openSocket(standin.origin, { ...grant, token: 'other' });
  await stranger.closed;
  expect(stranger.reasons).toEqual([2]);
  const connected = await connect();
  await until(() => connected.reasons.length > 0);
  // The open connection notices at its next tick, within about a second.
  standin.messaging.realtime.endLeases();
  await connected.closed;
  const late = openSocket(standin.origin, grant);
  await late.closed;
  // An ended lease is turned away before the socket opens, so no frame and no reason ever arrives.
  expect(late.reasons).toEqual([]);
});
