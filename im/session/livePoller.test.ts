/*
 * Checks the poller's timing on a fake clock by recording when each load began, relative to the
 * start. A helper scripts how successive runs end, so the tests can compare whole lists of start
 * times across intervals, retries, server waits and refreshes.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import { createLivePoller, type LivePollingTask } from './livePoller';

jest.mock('@/api/log/captureError');
jest.useFakeTimers();

const context = { requestName: '', method: 'GET', url: '', retryAfterMs: 45_000 };
const busy = new AppBusinessError(429, 'busy', { ...context, httpStatus: 429 });
const offline = new Error('offline');

/** Each run ends as the next entry of `ends` says: with its error, or well. */
function poll(task: Partial<LivePollingTask>, ends: readonly (Error | null)[] = []) {
  const begun: number[] = [];
  const forced: boolean[] = [];
  const start = Date.now();
  const poller = createLivePoller(() => ({
    roomId: 'r1',
    intervalMs: 15_000,
    operation: 'test',
    load: async (_isValid, isForced) => {
      // Read before the push, so the first run takes entry 0; runs beyond the list end well.
      const end = ends[begun.length];
      begun.push(Date.now() - start);
      forced.push(isForced);
      if (end) throw end;
    },
    ...task,
  }));
  void poller.run();
  return { poller, begun, forced };
}

test('polls by its interval, and half as often after a failure', async () => {
  const { poller, begun } = poll({}, [null, offline, null]);
  await jest.advanceTimersByTimeAsync(60_000);
  // The failure at 15,000 doubles the next wait to 30,000; the success at 45,000 brings back the
  // 15,000.
  expect(begun).toEqual([0, 15_000, 45_000, 60_000]);
  poller.stop();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(begun).toHaveLength(4);
});

test('without an interval only failures that may be retried are, and one streak is reported once', async () => {
  // The failure in the test before was reported to the same mock.
  jest.mocked(captureError).mockClear();
  const fails = Array.from({ length: 6 }, () => offline);
  const { begun } = poll({ intervalMs: null, retryOnFailure: () => true }, fails);
  await jest.advanceTimersByTimeAsync(300_000);
  // Waits double from 2,000 to 16,000 and stay there, as the count of failures stops at four. The
  // seventh run succeeds, and with no interval nothing follows it.
  expect(begun).toEqual([0, 2000, 6000, 14_000, 30_000, 46_000, 62_000]);
  expect(captureError).toHaveBeenCalledTimes(1);

  const idle = poll({ intervalMs: null }, fails);
  await jest.advanceTimersByTimeAsync(300_000);
  expect(idle.begun).toEqual([0]);
});

test('a refresh waits as long as the server asked for', async () => {
  const { poller, begun, forced } = poll({}, [busy]);
  await jest.advanceTimersByTimeAsync(1000);
  // Returns without a run, but the refresh stays pending, so the run at 45,000 is a forced one.
  await poller.refresh();
  expect(begun).toEqual([0]);
  await jest.advanceTimersByTimeAsync(44_000);
  expect(begun).toEqual([0, 45_000]);
  expect(forced).toEqual([false, true]);
  poller.stop();
});

test('a refresh makes the run under way stale and follows it', async () => {
  const runs: { isValid: () => boolean; end: () => void }[] = [];
  // Each run stays open until the test calls its `end`.
  const load = (isValid: () => boolean) =>
    new Promise<void>((end) => void runs.push({ isValid, end }));
  const { poller } = poll({ load });
  const refreshed = poller.refresh();
  // `isValid` is asked anew here, and the refresh has already made the first run stale.
  expect(runs.map(({ isValid }) => isValid())).toEqual([false]);
  runs[0]?.end();
  await jest.advanceTimersByTimeAsync(0);
  expect(runs.map(({ isValid }) => isValid())).toEqual([false, true]);
  runs[1]?.end();
  // The refresh resolves only after the run that follows the stale one.
  await refreshed;
  poller.stop();
  expect(runs).toHaveLength(2);
});
