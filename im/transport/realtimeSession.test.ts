/*
 * Drives `RealtimeSession` with a mocked grant request and sockets that the tests speak for.
 * `connect` starts the current session, `hear` reports a status as the newest socket would, and
 * `statuses` gathers what the owner is told. Most tests play one story on the faked clock; the
 * last throws random events at the sessions and checks that sockets don't pile up. After every
 * test, disconnecting must leave neither an open socket nor a timer.
 */
import { AppBusinessError } from '@/api/http/errors';
import {
  getWalletCoreSessionScope,
  updateWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { clock } from '@/platform/clock/clock';
import { realtimeConnections, resetRealtime } from '@/platform/realtime/realtime.node';
import type { ImTransportGrant } from '../requests/transportGrant';
import { getTransportSession } from '../requests/transportRequests';
import { RealtimeSession } from './realtimeSession';

jest.mock('../requests/transportRequests', () => ({ getTransportSession: jest.fn() }));

const askForGrant = jest.mocked(getTransportSession);
/**
 * '0a' 32 times makes the 64 lower-case hex digits that a lease must have; one digit less is
 * refused.
 */
const ADDRESS = `wss://realtime.example/connect?lease=${'0a'.repeat(32)}`;
/**
 * The end of the lease is worked out at each call, 300 s ahead on the faked clock and so under the
 * limit of 330 s.
 */
const grantFor = (fields: Partial<ImTransportGrant> = {}): ImTransportGrant => ({
  provider: 'wukongim',
  userId: 'u1',
  token: 'token',
  websocketUrl: ADDRESS,
  leaseExpiresAt: new Date(clock.now() + 300_000).toISOString(),
  ...fields,
});
const refusal = (httpStatus: number, retryAfterMs?: number) =>
  new AppBusinessError(httpStatus, 'Refused', {
    requestName: 'session',
    method: 'POST',
    url: '/session',
    httpStatus,
    retryAfterMs,
  });

let statuses: string[];
let session: RealtimeSession;
/**
 * Reads `session` and `statuses` when called, so it follows a test that puts a new session in
 * place.
 */
const connect = (
  grant = grantFor(),
  ...rest: [isCurrent?: () => boolean, onInvalid?: () => void]
) =>
  session.connect(
    grant,
    () => {},
    (status) => statuses.push(status),
    ...rest,
  );
const openSockets = () => realtimeConnections.filter(({ isOpen }) => isOpen);
/**
 * Speaks for the newest socket even if it is closed already, which lets late events be tried as
 * well.
 */
const hear = (status: 'CONNECTED' | 'DISCONNECTED' | 'KICKED' | 'CONNECT_FAILED') =>
  realtimeConnections.at(-1)?.events.status(status);

beforeEach(() => {
  jest.useFakeTimers();
  setAppStatus('active');
  resetRealtime();
  // `mockReset` also drops answers queued by `mockRejectedValueOnce`, which could otherwise leak
  // into the next test.
  askForGrant.mockReset().mockImplementation(async () => grantFor());
  statuses = [];
  session = new RealtimeSession();
});
afterEach(() => {
  session.disconnect();
  // Run after `disconnect`, this catches a retry or renewal that would outlive its session.
  expect([openSockets(), jest.getTimerCount()]).toEqual([[], 0]);
});

// 'no time' parses to NaN. Every comparison with NaN is false, so such a grant fails the check of
// its lease.
test.each([
  ['another lease’s length', { websocketUrl: ADDRESS.slice(0, -1) }],
  ['upper-case hex', { websocketUrl: ADDRESS.replaceAll('a', 'A') }],
  ['a second parameter', { websocketUrl: `${ADDRESS}&x=1` }],
  ['a fragment', { websocketUrl: `${ADDRESS}#x` }],
  ['a password', { websocketUrl: ADDRESS.replace('//', '//me:secret@') }],
  ['no encryption', { websocketUrl: ADDRESS.replace('wss', 'ws') }],
  ['another provider', { provider: 'other' }],
  ['no token', { token: '' }],
  ['no time', { leaseExpiresAt: '' }],
  ['a lease that has ended', { leaseExpiresAt: new Date(0).toISOString() }],
  ['an endless lease', { leaseExpiresAt: '2999-01-01T00:00:00Z' }],
])('a grant with %s opens nothing and ends no other session', async (_case, fields) => {
  // `other` holds the app's one connection. The grant has to be checked before the holder is
  // ended, or a bad grant would cost a working connection.
  const other = new RealtimeSession();
  const isConnected = other.connect(
    grantFor(),
    () => {},
    () => {},
  );
  await expect(connect(grantFor(fields))).rejects.toThrow('IM_TRANSPORT_INSECURE_ENDPOINT');
  // One entry, still open: the refused call didn't even create a socket.
  expect(realtimeConnections.map(({ isOpen }) => isOpen)).toEqual([true]);
  hear('CONNECTED');
  await isConnected;
  other.disconnect();
});

test('the caller of a slow connection waits 30 s, the session longer', async () => {
  // The expectation is attached before time moves, so the rejection finds a handler when it comes.
  const connected = expect(connect()).rejects.toThrow('IM_TRANSPORT_CONNECT_TIMEOUT');
  await jest.advanceTimersByTimeAsync(8000);
  expect(statuses).toEqual(['CONNECTING', 'DISCONNECTED', 'CONNECTING']);
  // 8 s and 22 s make the caller's 30 s. The session goes on by itself, and 2 s later a socket is
  // open again.
  await jest.advanceTimersByTimeAsync(22_000);
  await connected;
  await jest.advanceTimersByTimeAsync(2000);
  expect(openSockets()).toHaveLength(1);
  hear('CONNECTED');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(statuses.at(-1)).toBe('CONNECTED');
});

test.each([
  ['a login elsewhere', 'KICKED', async () => hear('KICKED')],
  ['a refused lease', 'CONNECT_FAILED', async () => askForGrant.mockRejectedValue(refusal(401))],
  [
    'another user’s lease',
    'CONNECT_FAILED',
    async () => {
      askForGrant.mockResolvedValue(grantFor({ userId: 'u2' }));
    },
  ],
])('%s is the end until the next call', async (_case, status, refuse) => {
  const connected = connect();
  hear('CONNECTED');
  await connected;
  // The cause is in place before the drop, so the first attempt to return runs into it.
  await refuse();
  hear('DISCONNECTED');
  // Ten minutes without a new socket, and the last status still names the cause, not the plain
  // drop.
  await jest.advanceTimersByTimeAsync(600_000);
  expect([statuses.at(-1), openSockets()]).toEqual([status, []]);
});

test('a busy server is left alone for as long as it says, also over a short absence', async () => {
  // Nobody waits for this connection; the empty catch keeps its rejection from failing the run.
  void connect().catch(() => {});
  askForGrant.mockRejectedValueOnce(refusal(429, 120_000));
  hear('DISCONNECTED');
  await jest.advanceTimersByTimeAsync(2000);
  setAppStatus('background');
  await jest.advanceTimersByTimeAsync(10_000);
  setAppStatus('active');
  // 2 s, 10 s and 108 s add up to 120 s since the drop. The refusal came a little after the drop,
  // so its 120 s end within the next 2 s. Coming back to the front must not cut them short.
  await jest.advanceTimersByTimeAsync(108_000);
  expect(askForGrant).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(2000);
  expect(askForGrant).toHaveBeenCalledTimes(2);
});

test('another session of the wallet ends the connection and tells its owner', async () => {
  const onInvalid = jest.fn();
  const connected = connect(grantFor(), undefined, onInvalid);
  const { accountId, deviceId, terminalStatus } = getWalletCoreSessionScope();
  // Only `sessionId` differs, yet that makes a new scope, and the session compares scopes by
  // identity.
  updateWalletCoreSessionScope({ accountId, deviceId, terminalStatus, sessionId: 'next' });
  // No socket has reported CONNECTED, so the call is still pending and is rejected when the
  // connection ends.
  await expect(connected).rejects.toThrow('IM_TRANSPORT_CONNECTION_CANCELLED');
  expect([statuses.at(-1), onInvalid.mock.calls.length]).toEqual(['DISCONNECTED', 1]);
});

/** Repeatable chance. */
function createDice(seed: number) {
  let state = seed;
  return (sides: number) => {
    // The products stay below 2 ** 53, so the arithmetic is exact and a seed replays the same run.
    state = (state * 48_271) % 2_147_483_647;
    return state % sides;
  };
}

test.each([1, 2, 3, 4, 5])(
  'whatever happens there is one socket at most, and one in the end (%p)',
  async (seed) => {
    const roll = createDice(seed * 7919);
    // An answer takes up to 5 s and about one in three is a failure, so events also fall into the
    // middle of a request.
    askForGrant.mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, roll(5000)));
      if (roll(3) === 0) throw refusal(500);
      return grantFor();
    });
    const events = [
      () => hear('CONNECTED'),
      () => hear('CONNECTED'),
      () => hear('DISCONNECTED'),
      () => setAppStatus('background'),
      () => setAppStatus('active'),
      () => {
        // About half the time a new session takes over without the old one being disconnected;
        // `connect` has to end the old holder by itself.
        if (roll(2)) session = new RealtimeSession();
        void connect().catch(() => {});
      },
    ];
    void connect().catch(() => {});
    for (let step = 0; step < 200; step++) {
      events[roll(events.length)]?.();
      // Three steps in four last under 3 s. The others last up to 400 s, enough for a lease of 300
      // s to run out.
      await jest.advanceTimersByTimeAsync(roll(4) ? roll(3000) : roll(400_000));
      expect(openSockets().length).toBeLessThanOrEqual(1);
    }
    setAppStatus('active');
    // From here on grants come at once. The 40 s that follow outlast a slow answer of 5 s and the
    // longest retry wait of 8 s.
    askForGrant.mockImplementation(async () => grantFor());
    await jest.advanceTimersByTimeAsync(40_000);
    for (let second = 0; second < 20; second++) {
      // Repeated each second, since the newest socket may change while the session settles.
      hear('CONNECTED');
      await jest.advanceTimersByTimeAsync(1000);
    }
    expect([openSockets().length, statuses.at(-1)]).toEqual([1, 'CONNECTED']);
  },
);
