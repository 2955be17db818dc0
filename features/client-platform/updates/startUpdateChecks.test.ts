/*
 * Drives the update checks with fake timers, a settable app status and a replaceable HTTP answer.
 * Each test starts the checks afresh in the front and moves the clock. It then looks at two
 * records: the requests made, which `countChecks` empties as it counts, and `told`, which lists
 * the observer's calls in their order. `pass(0)` moves no time but lets waiting promises finish,
 * so it follows each trigger before the result is read.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetUpdates, setUpdates } from '@/platform/updates/updates.node';
import { requestOtaUpdateCheck } from '../otaRing';
import { setDismissedOtaUpdateId } from './otaUpdate';
import { startUpdateChecks } from './startUpdateChecks';

let stop: () => void;
let told: string[];
/** Checks since the last look. */
const countChecks = () => httpRequests.splice(0).length;
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => {
  jest.useFakeTimers();
  setAppStatus('active');
  setHttpHandler(() => Response.json({ success: true, data: null }));
  told = [];
  stop = startUpdateChecks({
    onOutcome: ({ type }) => told.push(type),
    onCheckEnd: () => told.push('end'),
    onOtaRead: () => told.push('read'),
  });
});
afterEach(() => {
  stop();
  resetHttp();
  resetUpdates();
});

test('checks at the start, on each return after a minute, at once for another ring', async () => {
  await pass(500);
  expect([countChecks(), told]).toEqual([1, ['none', 'end']]);
  // Thirty seconds after the first check ended is still inside the one-minute gap, so the return
  // to the front makes no request.
  await pass(30_000);
  setAppStatus('background');
  setAppStatus('active');
  await pass(0);
  expect(countChecks()).toBe(0);
  requestOtaUpdateCheck({ type: 'ring' });
  await pass(0);
  expect(countChecks()).toBe(1);
  // With 61 seconds gone since the forced check, a plain request passes the gap again. The
  // five-minute interval has not fired by then, at about 91.5 seconds in all.
  await pass(61_000);
  requestOtaUpdateCheck();
  await pass(0);
  expect(countChecks()).toBe(1);
});

test('in the background nothing is checked until the app returns', async () => {
  setAppStatus('background');
  // Covers the first check at 500 ms and the interval's ticks at 300,000 and 600,000 ms, each of
  // which finds the app not active.
  await pass(600_000);
  expect([countChecks(), told]).toEqual([0, []]);
  setAppStatus('active');
  await pass(0);
  expect(told).toEqual(['none', 'end']);
});

test('changes of ring during a check lead to one more', async () => {
  // Each request puts its own resolver here, so the first `answer()` ends the first check and the
  // second ends the follow-up.
  let answer = () => {};
  setHttpHandler(
    () => new Promise((resolve) => (answer = () => resolve(Response.json({ success: true })))),
  );
  await pass(500);
  requestOtaUpdateCheck({ type: 'ring' });
  // Two ring changes set the same flag, hence two requests in all and not three.
  requestOtaUpdateCheck({ type: 'ring' });
  answer();
  await pass(0);
  answer();
  await pass(0);
  expect(countChecks()).toBe(2);
});

test('an update that is put off during the check is not offered after it', async () => {
  setUpdates({
    check: async () => {
      // The id is put off after the check was given the old one, so the outcome has to be compared
      // again afterwards.
      setDismissedOtaUpdateId('a');
      return { kind: 'update', id: 'a' };
    },
  });
  await pass(500);
  expect(told).toEqual(['none', 'end']);
});

test('a failed check ends too; after the end nothing is told', async () => {
  resetHttp();
  await pass(500);
  // No outcome comes before 'end' here, since a failure skips `onOutcome`.
  expect(told).toEqual(['end']);
  stop();
  requestOtaUpdateCheck({ type: 'ring' });
  await pass(600_000);
  expect(told).toEqual(['end']);
});
