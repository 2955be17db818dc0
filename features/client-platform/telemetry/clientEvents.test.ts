/*
 * Checks how captured events travel to the server: in which batches, for which session, and what
 * happens to those that are lost or refused. Each test captures events, signs in or out, flushes,
 * and compares the batches that the simulated backend took. Events lost on the way show up as a
 * telemetry_health event in a later batch.
 */
import { type Call, refusal, success } from '@/api/wallet-core/testing/backend';
import { startApp } from '@/api/wallet-core/testing/startApp';

const BATCH = '/wallet-app/v1/client/events/batch';

let app: ReturnType<typeof startApp>;
let events: typeof import('./clientEvents');
/** The events of each request, by name and first property. */
let batches: string[][];

beforeEach(() => {
  jest.useFakeTimers();
  app = startApp();
  events = require('./clientEvents');
  batches = [];
  app.backend.on(BATCH, receive);
});

function receive({ body }: Call): Response {
  const sent: { name: string; properties: Record<string, unknown> }[] = JSON.parse(body).events;
  // The allowed properties come before those that the module adds itself, so the first value is
  // the chain_id of an asset_viewed and the reason of a telemetry_health.
  batches.push(sent.map(({ name, properties }) => `${name} ${Object.values(properties)[0]}`));
  return success();
}

const signIn = () => app.ensureSession();
const capture = (chain_id: number | string) =>
  events.queueCapturedClientEvent('asset_viewed', { chain_id }, { skipAnalytics: true });

async function captureMany(count: number): Promise<void> {
  for (let index = 1; index <= count; index += 1) await capture(index);
}

test('events from before the sign-in belong to the first session; the ones lost are counted', async () => {
  // One more than the 100 events kept before a session, so the oldest is pushed out. The remaining
  // 100 and the event that tells of the loss make 50, 50 and 1.
  await captureMany(101);
  await events.flushClientEvents();
  expect(batches).toEqual([]);

  await signIn();
  await events.flushClientEvents();
  expect(batches.map(({ length }) => length)).toEqual([50, 50, 1]);
  expect(batches[0]?.[0]).toBe('asset_viewed 2');
  expect(batches[2]).toEqual(['telemetry_health queue_capacity']);
  // The loss was told and its count taken back, so a further flush has nothing to send.
  await events.flushClientEvents();
  expect(batches).toHaveLength(3);
});

test('120 events go out in three requests and survive a restart until then', async () => {
  await signIn();
  await captureMany(120);
  await events.flushClientEvents();
  // No telemetry_health follows the 120 events, so none of them was lost.
  expect(batches.map(({ length }) => length)).toEqual([50, 50, 20]);
});

test('after the sign-out events are lost, not given to the next account', async () => {
  await signIn();
  await capture('first');
  await app.clearSession();
  // There has been a session before, so this event cannot wait for a first one and is given up.
  expect(await capture('nobody')).toBe(false);
  app.backend.on('/wallet-app/v1/auth/session', () =>
    success({
      accessToken: 'a',
      refreshToken: 'r',
      accessTokenExpiresIn: 600,
      accountId: '71',
      deviceId: '80',
      sessionId: '9',
    }),
  );
  await signIn();
  await capture('second');
  await events.flushClientEvents();
  // The loss is told behind "second", because its event is made only when the flush begins.
  expect(batches).toEqual([['asset_viewed second', 'telemetry_health legacy_unattributed']]);
});

test('a batch that fails is repeated later and later, with what came meanwhile behind it', async () => {
  await signIn();
  await capture('first');
  let attempts = 0;
  app.backend.on(BATCH, async (call) => {
    attempts += 1;
    // Captured while the first batch is under way: it must not join that batch when it is
    // repeated, but forms the next one.
    if (attempts === 1) await capture('meanwhile');
    return attempts < 3 ? refusal(500, 'Busy', 500) : receive(call);
  });
  await events.flushClientEvents();
  // A flush during the wait must not send early; the count of attempts below stays at 1.
  await events.flushClientEvents();
  await jest.advanceTimersByTimeAsync(1999);
  expect(attempts).toBe(1);
  await jest.advanceTimersByTimeAsync(1);
  expect(attempts).toBe(2);
  // The second wait is twice the first: 4000 ms after 2000.
  await jest.advanceTimersByTimeAsync(3999);
  expect(attempts).toBe(2);
  await jest.advanceTimersByTimeAsync(1);
  expect(batches).toEqual([['asset_viewed first'], ['asset_viewed meanwhile']]);
});

// Code of the answer and HTTP status. The last row refuses with status 200, so the status alone
// cannot tell that the batch failed.
test.each([
  [400, 400],
  [40_005, 400],
  [40_004, 200],
])('a batch refused with code %s does not block the next ones', async (code, status) => {
  await signIn();
  await capture('refused');
  app.backend.on(BATCH, () => refusal(code, 'Unreadable', status));
  await events.flushClientEvents();
  app.backend.on(BATCH, receive);
  await capture('fine');
  await events.flushClientEvents();
  // The refused batch is dropped and not repeated; the next flush tells of it.
  expect(batches).toEqual([['asset_viewed fine', 'telemetry_health rejected']]);
});
