/*
 * Runs private calls through a freshly started server with two signed-in phones per test. Most
 * steps go through the HTTP routes as a phone would send them, while the server's own objects are
 * used to move the clock, to act as the friend and to read the summaries. Together the tests
 * follow a call to its end and check what the chat then tells of it.
 */
import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let caller: Phone;
let callee: Phone;
beforeEach(async () => {
  standin = await startStandin(0);
  [caller, callee] = [await signInPhone(standin.origin), await signInPhone(standin.origin)];
});
afterEach(() => standin.close());

let requests = 0;
const ring = (phone: Phone, targetUserId: string) => {
  // The prepare route gives a repeated request id its first call again, so each ring needs a new
  // id to start another one.
  requests += 1;
  const call = { requestId: `request${requests}`, targetUserId, mediaType: 'audio' };
  return phone.ask('POST /private-calls/prepare', call);
};
const act = (phone: Phone, action: string, reservationId: string, fields = {}) =>
  phone.ask(`POST /private-calls/${action}`, { reservationId, ...fields });
const stateOf = (phone: Phone, id: string) =>
  phone.ask(`GET /private-calls/state?reservationId=${id}`);
/**
 * Reads the caller's side of the chat and reduces each message to its outcome and duration, so an
 * unexpected extra message shows up too.
 */
const summaries = () => {
  const { chats, people } = standin.messaging;
  return chats
    .side(people.get(caller.userId), 'PERSON', callee.userId)
    .messages.map(({ content }) => [content.outcome, content.durationSeconds]);
};

test('two people talk, add video, and find the call in their chat', async () => {
  const { reservationId: id } = await ring(caller, callee.userId);
  const grantOf = (phone: Phone) =>
    phone.ask('POST /rtc/session', { reservationId: id, supportedProviders: ['mediasoup'] });
  // While the call still rings, nobody gets into its room; the same request succeeds after the
  // callee accepts.
  expect(await grantOf(caller)).toMatchObject({ status: 409 });
  expect(await callee.ask('GET /private-calls/incoming')).toMatchObject({
    calls: [{ reservationId: id, callerUserId: caller.userId, status: 'ringing' }],
  });
  expect(await act(callee, 'accept', id)).toMatchObject({ status: 'accepted' });
  expect(await grantOf(caller)).toMatchObject({ roomId: `call:${id}`, userId: caller.userId });
  await act(callee, 'heartbeat', id, { callId: id, status: 'connected' });

  await act(caller, 'video-upgrade', id, { action: 'request' });
  // The caller made the request, so only the callee can accept it.
  expect(await act(caller, 'video-upgrade', id, { action: 'accept' })).toMatchObject({
    status: 409,
  });
  const { videoUpgradeRequestedBy } = await stateOf(callee, id);
  expect(videoUpgradeRequestedBy).toBe(caller.userId);
  expect(await act(callee, 'video-upgrade', id, { action: 'accept' })).toMatchObject({
    mediaType: 'video',
  });

  // 65 seconds is past the ringing time of 60 but within the lease of 120, so the call is still
  // alive when it is ended. Rounding absorbs the few milliseconds since the heartbeat.
  standin.conditions.setClock(Date.now() + 65_000);
  await act(callee, 'end', id, { reason: 'hangup' });
  // The second end must not add a second summary.
  await act(caller, 'end', id, { reason: 'hangup' });
  expect(await stateOf(caller, id)).toMatchObject({ status: 'ended' });
  expect(summaries()).toEqual([['completed', 65]]);
});

// The endings are functions because the server and the phones don't exist yet when this table is
// built.
test.each([
  ['cancelled', () => act(caller, 'end', standin.messaging.calls.latest.id, { reason: 'hangup' })],
  ['rejected', () => act(callee, 'end', standin.messaging.calls.latest.id, { reason: 'reject' })],
  ['missed', async () => standin.conditions.setClock(Date.now() + 61_000)],
])('a call that nobody takes is %s', async (outcome, end) => {
  const { reservationId } = await ring(caller, callee.userId);
  await end();
  // For the missed call this request does the work: moving the clock ends nothing by itself, and
  // the lookup ends the expired call and posts its summary. It therefore has to come before the
  // summaries are read.
  expect(await stateOf(caller, reservationId)).toMatchObject({ status: 'ended' });
  expect(summaries()).toEqual([[outcome, 0]]);
});

test('only the phone that answered may answer again', async () => {
  const { calls } = standin.messaging;
  const { reservationId } = await ring(caller, callee.userId);
  await act(callee, 'accept', reservationId);
  expect(await act(callee, 'accept', reservationId)).toMatchObject({ status: 'accepted' });
  calls.end(calls.latest, 'hangup');
  const { reservationId: next } = await ring(caller, callee.userId);
  // Without a login, the answer counts as given by another phone, so the callee's own accept is
  // refused.
  calls.answer(calls.latest);
  expect(await act(callee, 'accept', next)).toMatchObject({ status: 409 });
});

test('whoever talks is busy; whoever calls again has left their other call', async () => {
  const { friend, friendPhone, calls } = standin.messaging;
  const { reservationId } = await ring(caller, friend.person.userId);
  friendPhone.answer();
  // The friend is talking, so this call is ended as busy at once and doesn't replace the friend's
  // current call.
  expect(await ring(callee, friend.person.userId)).toMatchObject({ status: 'ended' });
  // By calling somebody else the friend leaves the talk with the first caller, which the state
  // below shows as ended.
  const talk = calls.start(friend.person, standin.messaging.people.get(callee.userId), 'audio');
  expect(talk.status).toBe('ringing');
  expect(await stateOf(caller, reservationId)).toMatchObject({ status: 'ended' });
  expect(await callee.ask('GET /private-calls/incoming')).toMatchObject({ calls: [{}] });
  friendPhone.hangUp();
});
