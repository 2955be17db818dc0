import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let host: Phone;
let guest: Phone;
beforeEach(async () => {
  standin = await startStandin(0);
  [host, guest] = [await signInPhone(standin.origin), await signInPhone(standin.origin)];
});
afterEach(() => standin.close());

const roomId = 'room1';
/**
 * Takes the method and the end of the path in one string, such as POST state, and sends the room
 * id among the fields, where changing routes look for it; read puts it into the query instead.
 */
const act = (phone: Phone, asked: string, fields = {}) => {
  const [method, path] = asked.split(' ');
  return phone.ask(`${method} /live-rooms/${path}`, { roomId, ...fields });
};
const read = (phone: Phone, path: string) => phone.ask(`GET /live-rooms/${path}?roomId=${roomId}`);
const grantOf = (phone: Phone) =>
  phone.ask('POST /rtc/session', { roomId, supportedProviders: ['mediasoup'] });

async function goOnAir(): Promise<void> {
  await host.ask('POST /live-rooms', {
    name: 'Songs',
    type: 'personal',
    visibility: 'public',
    broadcastMode: 'video',
  });
  // This request is what takes a waiting room on air and renews the lease.
  await act(host, 'POST state', { state: 'live', broadcastMode: 'video' });
}

test('a guest asks, speaks, is muted and goes back to the audience', async () => {
  await goOnAir();
  expect(await grantOf(guest)).toMatchObject({ role: 'audience', canPublish: false });
  const { id: requestId } = await act(guest, 'POST mic-requests');
  expect(await act(guest, 'POST mic-requests')).toMatchObject({ id: requestId, status: 'pending' });
  const approval = { requestId, action: 'approve' };
  expect(await act(guest, 'POST mic-requests/decision', approval)).toMatchObject({ status: 403 });
  await act(host, 'POST mic-requests/decision', approval);
  expect(await grantOf(guest)).toMatchObject({ role: 'cohost', canPublishVideo: true });

  const { userId } = guest;
  await act(host, 'PUT hosts/microphone', { userId, muted: true });
  expect(await read(guest, 'mic-request')).toMatchObject({ request: { microphoneMuted: true } });
  expect(await read(guest, 'hosts')).toMatchObject({
    hosts: [{ userId: host.userId }, { userId, role: 'cohost', canDisconnect: false }],
  });
  await act(host, 'PUT hosts', { userId, active: false });
  expect(await read(guest, 'mic-request')).toEqual({});
  // Taking the guest off cancels the request and clears the mute, so the flag is false although
  // nobody unmuted them.
  expect(await grantOf(guest)).toMatchObject({ role: 'audience', microphoneMuted: false });
});

test('a host who gives no sign of life is off air, and has to begin anew', async () => {
  await goOnAir();
  const { conditions, messaging } = standin;
  conditions.setClock(Date.now() + messaging.live.air.leaseTime - 1000);
  await act(host, 'POST heartbeat');
  // Twice the lease less a second has gone by, yet the room is live because the heartbeat came in
  // between. The 2 seconds added next make it one second more than the lease since that heartbeat.
  conditions.setClock(conditions.now() + messaging.live.air.leaseTime - 1000);
  expect(await read(guest, 'access')).toMatchObject({ room: { broadcastStatus: 'live' } });
  conditions.setClock(conditions.now() + 2000);
  // A late heartbeat does not bring the room back; a new state request does.
  expect(await act(host, 'POST heartbeat')).toMatchObject({ code: 40005 });
  expect(await read(guest, 'access')).toMatchObject({ room: { broadcastStatus: 'waiting' } });
  await act(host, 'POST state', { state: 'live', broadcastMode: 'video' });
  expect(await act(host, 'POST heartbeat')).toEqual({});
});

test('a room is paused while its host is there and silent', async () => {
  const { company, live } = standin.messaging;
  // With no pause time, silence counts at once and the clock need not be moved.
  live.air.pauseTime = 0;
  const room = company.host('Songs');
  const statusOf = async () => (await read(guest, 'access')).room.broadcastStatus;
  await grantOf(guest);
  expect(await statusOf()).toBe('live');
  company.pause(room);
  expect(await statusOf()).toBe('paused');
  company.speak(room);
  expect(await statusOf()).toBe('live');
  live.air.shutOut(room, standin.messaging.people.get(guest.userId));
  expect(await read(guest, 'access')).toMatchObject({ code: 40001 });
});
