/*
 * Drives keepReconnecting with fake timers and a mocked connect. Each test begins with the
 * connection in error, which sets the first timer, and then changes the store, the app's state or
 * isUserAsked to see when connect is called.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { parseNativeImActivation } from './activation';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { keepReconnecting } from './reconnect';

const connect = jest.fn();
let isUserAsked = false;
let writer: ReturnType<typeof createNativeImWriter>;
let end: () => void;
beforeEach(() => {
  jest.useFakeTimers();
  connect.mockReset();
  isUserAsked = false;
  const store = createNativeImStore(firstNativeImState());
  writer = createNativeImWriter(store);
  end = keepReconnecting(store, () => isUserAsked, connect);
  writer.write({ connection: 'error' });
});
afterEach(() => {
  end();
  jest.useRealTimers();
});

// In the first case the connection stays in error, so the store's listener sees no change and the
// next wait comes from tryAgain itself. In the second the listener plans too, but each plan clears
// the timer before it, so there is still one attempt per wait.
test.each([
  ['an attempt that fails at once', () => writer.write({ connection: 'error' })],
  [
    'one that takes its time',
    () => {
      writer.write({ connection: 'connecting' });
      writer.write({ connection: 'error' });
    },
  ],
])('it tries again after ever longer waits: %s', (_name, fail) => {
  connect.mockImplementation(fail);
  // The fourth wait repeats the third, as the last entry of the list serves all later tries.
  for (const wait of [30_000, 60_000, 120_000, 120_000]) {
    jest.advanceTimersByTime(wait - 1);
    expect(connect).not.toHaveBeenCalled();
    jest.advanceTimersByTime(1);
    expect(connect).toHaveBeenCalledTimes(1);
    connect.mockClear();
  }
  writer.write({ connection: 'connected' });
  jest.advanceTimersByTime(300_000);
  expect(connect).not.toHaveBeenCalled();
});

test('it rests while the app is away, and tries as soon as it is back', () => {
  setAppStatus('background');
  jest.advanceTimersByTime(300_000);
  expect(connect).not.toHaveBeenCalled();
  // The return itself makes the attempt, without a wait.
  setAppStatus('active');
  expect(connect).toHaveBeenCalledTimes(1);
});

test.each([
  ['is asked for a credential', () => (isUserAsked = true)],
  [
    'has yet to be activated',
    () => writer.write({ socialActivation: parseNativeImActivation({}) }),
  ],
])('it leaves a user alone who %s', (_name, happen) => {
  happen();
  // Long enough for attempts at 30,000, 90,000 and 210,000 ms. Each of them looks at the state
  // anew and leaves out connect.
  jest.advanceTimersByTime(300_000);
  expect(connect).not.toHaveBeenCalled();
});
