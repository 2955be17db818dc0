/*
 * Checks the parsing of the configuration, the rule for when it blocks, and the provider that
 * applies both as time passes. The provider tests run on fake timers against a stubbed backend:
 * `start` queues the answers, a request takes the next in line, and `Reader` copies the hook's
 * latest value into `seen` for `expectOpen` to judge. Answers must therefore be given in the order
 * in which the requests will come.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { PlatformWinddownProvider } from './PlatformWinddownProvider';
import { type PlatformWinddown, usePlatformWinddown } from './usePlatformWinddown';
import { parseWinddownConfig, platformAccessBlocked } from './winddownConfig';

const NOW = '2026-03-01T10:00:00.000Z';
const OPEN = { enabled: false, now: NOW, t0: null };
const CLOSES_IN_30S = { enabled: false, now: NOW, t0: '2026-03-01T10:00:30.000Z' };

test.each([
  null,
  { ...OPEN, enabled: 'no' },
  { ...OPEN, now: 'soon' },
  { ...OPEN, t0: 1 },
  { enabled: true, now: NOW, t0: null },
])('%j is no configuration', (value) => {
  expect(() => parseWinddownConfig(value)).toThrow('Invalid winddown config');
});

// In the last row t0 equals now. The negative elapsed time is raised to 0, so 0 ms remain and
// access is blocked instead of gaining a minute.
test.each([
  [undefined, 0, true],
  [OPEN, 1e12, false],
  [{ enabled: true, now: NOW, t0: '2030-01-01' }, 0, true],
  [CLOSES_IN_30S, 29_999, false],
  [CLOSES_IN_30S, 30_000, true],
  [{ ...CLOSES_IN_30S, t0: NOW }, -60_000, true],
])('%j after %d ms: blocked is %s', (config, elapsed, blocked) => {
  expect(platformAccessBlocked(config, elapsed)).toBe(blocked);
});

describe('the provider', () => {
  let answers: (() => unknown)[];
  let seen: PlatformWinddown;
  let client: QueryClient;

  beforeEach(() => {
    jest.useFakeTimers();
    setAppStatus('active');
    client = new QueryClient();
    const backend = startBackend();
    // Once the queue is empty, a request fails, so a test that expects to be open must list an
    // answer for it. `fail` is defined further down, but is read only when a request comes.
    backend.on('/winddown/config', () => (answers.shift() ?? fail)() as never);
  });
  afterEach(() => {
    client.clear();
    jest.useRealTimers();
  });

  const open = () => success(OPEN);
  const fail = () => {
    throw new Error('offline');
  };
  const wait = async (milliseconds: number) => {
    await act(() => jest.advanceTimersByTimeAsync(milliseconds));
    // The query cache tells of an answer one timer later.
    await act(() => jest.advanceTimersByTimeAsync(1));
  };
  // Two separate acts, so that the provider sees the background state before the app is active
  // again.
  const comeBack = () => {
    act(() => setAppStatus('background'));
    act(() => setAppStatus('active'));
  };

  async function start(...given: (() => unknown)[]) {
    answers = given;
    render(
      <QueryClientProvider client={client}>
        <PlatformWinddownProvider>
          <Reader />
        </PlatformWinddownProvider>
      </QueryClientProvider>,
    );
    await wait(0);
  }

  function Reader() {
    seen = usePlatformWinddown();
    return <Text>{seen.platformBlocked ? 'blocked' : 'open'}</Text>;
  }

  function expectOpen(isOpen: boolean) {
    expect(screen.getByText(isOpen ? 'open' : 'blocked')).toBeTruthy();
    // Asserts nothing by itself. The function is handed over uncalled, so that the matcher chosen
    // below can call it and catch its error.
    const ask = expect(seen.requirePlatformAccess);
    if (isOpen) ask.not.toThrow();
    else ask.toThrow('PLATFORM_WINDDOWN_UNAVAILABLE');
  }

  test('closes at the announced moment without asking again', async () => {
    // Closing at 20 s comes before the next request, which the other tests meet after 30 s. A
    // failed second request can't be what closes it here.
    await start(() => success({ ...CLOSES_IN_30S, t0: '2026-03-01T10:00:20.000Z' }));
    expectOpen(true);
    // Each wait adds 1 ms, so 19,992 ms have passed since the start, 8 short of t0; the wait of 20
    // crosses it.
    await wait(19_990);
    expectOpen(true);
    await wait(20);
    expectOpen(false);
  });

  test('a failure closes, the next good answer opens', async () => {
    await start(open, fail, open);
    await wait(30_000);
    expectOpen(false);
    expect(seen.loading).toBe(false);
    await wait(30_000);
    expectOpen(true);
  });

  test('a return closes until any later answer, not only the one it asked for', async () => {
    await start(open, fail, open);
    act(() => setAppStatus('background'));
    expectOpen(false);
    act(() => setAppStatus('active'));
    expectOpen(false);
    expect(seen.loading).toBe(true);
    // The request made on the return takes `fail`: loading ends, but access stays closed until the
    // request 30 s later succeeds.
    await wait(0);
    expectOpen(false);
    expect(seen.loading).toBe(false);
    await wait(30_000);
    expectOpen(true);
  });

  test('the answer to a request from before the return does not open', async () => {
    let answerLate = (_answer: unknown) => {};
    const late = () =>
      new Promise((resolve) => {
        answerLate = resolve;
      });
    await start(late, fail);
    comeBack();
    await wait(0);
    // The first request succeeds only now, after the one made on the return has failed.
    answerLate(open());
    await wait(0);
    expectOpen(false);
  });

  test('nothing is known at first, and nobody is let in', async () => {
    await start(() => new Promise(() => {}));
    expectOpen(false);
    expect(seen.loading).toBe(true);
  });
});
