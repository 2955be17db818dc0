/*
 * Drives keepNativeImPresence with fake timers and a mocked updateImPresence, so that the calls
 * show what the service would be told and when. The connection is changed through the store's
 * writer and the app's state through setAppStatus, the two inputs that start, renew and end
 * reports. The reports helper empties the recorded calls each time, so each expectation covers
 * only what came since the one before.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { updateImPresence } from '../requests/presence';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { keepNativeImPresence } from './presenceLease';
import { messagingPayload } from './testing/signIn';

jest.mock('../requests/presence', () => ({ updateImPresence: jest.fn() }));

const send = jest.mocked(updateImPresence);
let end: () => void;
let writer: ReturnType<typeof createNativeImWriter>;
beforeEach(async () => {
  jest.useFakeTimers();
  send.mockReset().mockResolvedValue(undefined);
  const store = createNativeImStore(firstNativeImState());
  writer = createNativeImWriter(store);
  end = keepNativeImPresence(store);
  writer.write({ payload: messagingPayload('me') });
  // A signed-in user alone isn't enough: nothing is sent before the connection stands.
  expect(send).not.toHaveBeenCalled();
});
afterEach(() => {
  // Ended before the real timers return, so that a renewal still waiting is cleared. The app's
  // state outlives a test and is put back to the front.
  end();
  setAppStatus('active');
  jest.useRealTimers();
});

/** What was reported since the last call. */
const reports = () => send.mock.calls.splice(0).map(([state]) => state);
const connect = () => writer.write({ connection: 'connected' });

test('while connected and in front it says so again and again, and says when that ends', async () => {
  connect();
  // Reports go out at 0, 15,000 and 30,000 ms, which makes three.
  await jest.advanceTimersByTimeAsync(30_500);
  expect(reports()).toEqual(['foreground', 'foreground', 'foreground']);
  setAppStatus('background');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(reports()).toEqual(['background']);
  setAppStatus('active');
  // Losing the connection ends the lease, and its last word is 'background'. No renewal follows in
  // the next minute.
  writer.write({ connection: 'reconnecting' });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(reports()).toEqual(['foreground', 'background']);
});

test('after failures it waits longer, until the user comes back', async () => {
  send.mockRejectedValue(new Error('offline'));
  connect();
  // The waits double with each failure, from 30,000 to 120,000 ms, and stay there because failures
  // are counted only up to three.
  for (const wait of [30_000, 60_000, 120_000, 120_000]) {
    // Lets the rejected promise settle, as the next timer is set only after that.
    await jest.advanceTimersByTimeAsync(0);
    expect(reports()).toEqual(['foreground']);
    await jest.advanceTimersByTimeAsync(wait - 1);
    expect(reports()).toEqual([]);
    await jest.advanceTimersByTimeAsync(1);
  }
  reports();
  // Coming back sends at once, without waiting for the timer, so no time has to pass before the
  // expectation.
  setAppStatus('active');
  expect(reports()).toEqual(['foreground']);
});

test('reports never overtake each other, and each tells a later time', async () => {
  let answer = () => {};
  // The first report is held open, so the three changes of state below all happen while it is
  // under way.
  send.mockImplementationOnce(() => new Promise<void>((resolve) => (answer = resolve)));
  connect();
  setAppStatus('background');
  setAppStatus('active');
  setAppStatus('background');
  expect(send).toHaveBeenCalledTimes(1);
  answer();
  await jest.advanceTimersByTimeAsync(0);
  const [first, last] = send.mock.calls;
  // Only the newest of the three waiting reports is sent; the two before it were replaced.
  expect([first?.[0], last?.[0], send.mock.calls.length]).toEqual(['foreground', 'background', 2]);
  expect(last?.[1]).toBeGreaterThan(first?.[1] ?? 0);
});
