/*
 * Lets a talk run on fake time until its grant or ICE servers are due, and counts sockets to see
 * whether it went on or had to connect again. One socket means that the renewal worked in place,
 * and two mean a new connection. The simulated room decides lifetimes, answers and failures, and
 * records the requests and steps.
 */
import { AppBusinessError } from '@/api/http/errors';
import {
  hangUp,
  hangUpAll,
  leftoversOf,
  momentsOf,
  openTalk,
  pass,
  passTicks,
} from './testing/openCall';

jest.useFakeTimers();
afterEach(hangUpAll);

const refusal = (httpStatus: number) =>
  new AppBusinessError(httpStatus, '', { requestName: '', method: 'POST', url: '', httpStatus });

test('ICE servers that expire before the token are renewed in time, for both directions', async () => {
  const { room } = await openTalk(({ lifetimes }) => {
    lifetimes.ice = 120_000;
  });
  const servers = room.rtc.transports.map(({ iceServers }) => iceServers);
  await pass(73_000);
  // With a lifetime of 120 seconds nothing is asked at 73 seconds, and by 76 the renewal has gone
  // out.
  expect(room.countRequests('renew')).toBe(0);
  await pass(3000);
  expect(room.countRequests('renew')).toBe(1);
  // One restart for each direction.
  expect(room.countRequests('transport.restartIce')).toBe(2);
  for (const [index, { iceServers }] of room.rtc.transports.entries()) {
    expect(iceServers).not.toEqual(servers[index]);
  }
  await pass(600_000);
  expect(room.sockets).toHaveLength(1);
});

test('an idle send transport gets its new ICE servers with the next thing that is sent', async () => {
  const { room, session } = await openTalk(({ lifetimes }) => {
    lifetimes.ice = 120_000;
  });
  // With nothing being sent, only the receiving direction is renewed at once, so the count below
  // is one and not two.
  await Promise.all([session.pausePublication(), pass()]);
  await pass(76_000);
  expect(room.countRequests('transport.restartIce')).toBe(1);
  await Promise.all([session.setMicrophoneEnabled(true), pass()]);
  expect(room.countRequests('transport.restartIce')).toBe(2);
});

test.each([
  ['a busy service', refusal(429), 1],
  ['a broken service', refusal(503), 1],
  ['no network', new TypeError('Network request failed'), 1],
  ['a refusal', refusal(403), 2],
])('after %s the talk goes on, if it may', async (_case, error, sockets) => {
  const { room, states } = await openTalk();
  let failures = 0;
  room.onStep = (name) => {
    if (name !== 'grant' || failures === 3) return;
    // Failures that may pass add one each, so three grants in a row fail. The refusal adds three
    // at once, so it fails a single time and the talk connects again.
    failures += sockets === 1 ? 1 : 3;
    throw error;
  };
  await pass(580_000);
  expect(room.sockets).toHaveLength(sockets);
  expect(failures).toBe(3);
  expect(states.at(-1)).toBe('connected');
  // The grant that came after the failures is in use.
  await pass(60_000);
  expect(room.sockets).toHaveLength(sockets);
});

test.each([
  ['another node', { nodeId: 'node-2' }],
  ['another server', { serverUrl: 'wss://media-2.example/signal' }],
])('a renewed grant for %s leads there', async (_case, changes) => {
  const { room, states } = await openTalk();
  // Set after the opening, so only the renewed grant points elsewhere.
  room.grantChanges = changes;
  await pass(560_000);
  expect(room.sockets[0]?.closedWith).toBe(4010);
  expect(room.sockets).toHaveLength(2);
  expect(states.at(-1)).toBe('connected');
});

test.each([
  ['is asked again while there is time', 60_000, 1],
  ['is not when there is none', 30_000, 2],
])('a "renew" that nobody answers %s', async (_case, token, sockets) => {
  const { room } = await openTalk(({ lifetimes }) => {
    lifetimes.token = token;
  });
  let isLost = true;
  room.answers.set('renew', () => {
    // Later grants last ten minutes, so that the short first lifetime alone decides the outcome.
    room.lifetimes.token = 600_000;
    // Only the first request is left without an answer.
    const answer = isLost ? undefined : null;
    isLost = false;
    return answer;
  });
  await pass(50_000);
  expect(room.sockets).toHaveLength(sockets);
});

test('who hangs up during a renewal leaves nothing behind', async () => {
  const open = () =>
    openTalk(({ lifetimes }) => {
      lifetimes.ice = 60_000;
    });
  const whole = await open();
  // The number of steps before the renewal; added to a step's place within it, this finds the same
  // moment in each new call.
  const before = whole.room.steps.length;
  await pass(16_000);
  const renewal = whole.room.steps.slice(before);
  expect(renewal).toContain('setIceServers');
  await hangUp(whole.session);

  // Repeats the renewal with a fresh call for each moment in it, hanging up at exactly that one.
  for (const { name, step, ticks } of momentsOf(renewal)) {
    const call = await open();
    call.room.onStep = (_, index) => {
      // Not waited for, so the renewal carries on while the talk is being ended.
      if (index === before + step) void passTicks(ticks).then(() => call.session.disconnect());
    };
    await pass(16_000);
    // Name and ticks are compared as well, so that a failure shows at which moment something was
    // left.
    expect({ name, ticks, left: leftoversOf(call) }).toEqual({ name, ticks, left: [] });
  }
});
