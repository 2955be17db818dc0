/*
 * Checks the scheduler's timing with fake timers: the pause before a run, the single run at a
 * time, the growing delays after failures and the end. The helper below notes each request and the
 * cold start flag of each error, and lets a test decide how runs turn out.
 */
import { createClientRuntimeSyncScheduler } from './syncScheduler';

beforeEach(() => jest.useFakeTimers());

function create() {
  const runs: unknown[] = [];
  const errors: unknown[] = [];
  let outcome: () => Promise<void> = async () => {};
  const scheduler = createClientRuntimeSyncScheduler(
    (request) => {
      runs.push(request);
      return outcome();
    },
    (_error, coldStart) => errors.push(coldStart),
  );
  return {
    ...scheduler,
    runs,
    errors,
    // The outcome is looked up at each run, so a new one applies from the next run on.
    answer: (next: () => Promise<void>) => {
      outcome = next;
    },
  };
}

const fail = () => Promise.reject(new Error('offline'));

test('a burst of requests is one run, after the last of them', async () => {
  const { schedule, runs } = create();
  schedule(true);
  await jest.advanceTimersByTimeAsync(200);
  schedule();
  // The second request restarted the 250 ms at 200 ms, so the run is due at 450 ms and not at 250.
  // Its lack of navigate does not undo the first request's.
  await jest.advanceTimersByTimeAsync(249);
  expect(runs).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(runs).toEqual([{ coldStart: true, navigate: true }]);
});

test('requests during a run lead to one more run', async () => {
  const { schedule, runs, answer } = create();
  let finish = () => {};
  // This run stays open until finish is called, so the two requests below can only mark that
  // another run is due.
  answer(() => new Promise((resolve) => (finish = resolve)));
  schedule();
  await jest.advanceTimersByTimeAsync(250);
  schedule(true);
  schedule();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(runs).toHaveLength(1);
  finish();
  await jest.advanceTimersByTimeAsync(250);
  expect(runs).toEqual([
    { coldStart: true, navigate: false },
    { coldStart: false, navigate: true },
  ]);
});

test('a failing run is repeated five times, ever later, and then waits to be asked', async () => {
  const { schedule, runs, errors, answer } = create();
  answer(fail);
  schedule(true);
  await jest.advanceTimersByTimeAsync(250);
  // The delays replace the usual 250 ms and double from 2000. One millisecond before each is over,
  // the number of runs must still be the old one.
  for (const [index, delay] of [2000, 4000, 8000, 16_000, 32_000].entries()) {
    await jest.advanceTimersByTimeAsync(delay - 1);
    expect(runs).toHaveLength(index + 1);
    await jest.advanceTimersByTimeAsync(1);
    expect(runs).toHaveLength(index + 2);
  }
  await jest.advanceTimersByTimeAsync(600_000);
  // Six runs are the first one and five repeats; the sixth failure is beyond the limit and
  // schedules nothing.
  expect(runs).toEqual(Array(6).fill({ coldStart: true, navigate: true }));
  expect(errors).toEqual(Array(6).fill(true));

  answer(async () => {});
  schedule();
  await jest.advanceTimersByTimeAsync(250);
  expect(runs).toHaveLength(7);
});

test('nothing runs after the end, not even what a run asked for', async () => {
  const { schedule, cancel, runs, answer } = create();
  answer(fail);
  schedule();
  await jest.advanceTimersByTimeAsync(250);
  // The failed run has already set a timer for its repeat, which this has to clear; the request
  // after it must be ignored.
  cancel();
  schedule();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(runs).toHaveLength(1);
});
