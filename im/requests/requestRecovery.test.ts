/*
 * Checks the waits that a 429 imposes and the clean-up after a call with a time limit. The clock
 * is moved by hand, so half a minute passes at once.
 */
import { HttpStatusError } from '@/api/http/errors';
import { advanceClock } from '@/platform/clock/clock.node';
import { ImRequestRecovery, imRequestRetryAfter, withImRequestTimeout } from './requestRecovery';

const failure = (status: number, retryAfterMs?: number) =>
  new HttpStatusError(status, { requestName: '', method: 'GET', url: '', retryAfterMs });

test('only a 429 asks to wait, for half a minute where it names no time', () => {
  const failures = [failure(429, 5000), failure(429), failure(503, 5000), new Error('offline')];
  expect(failures.map(imRequestRetryAfter)).toEqual([5000, 30_000, 0, 0]);
});

// Calls 0 to 32 make 33 waits where 32 have room, so the last one pushes out call 0. At exactly
// 30,000 ms a wait is over, since only an `until` later than now still throws.
test('the earliest of too many waits is given up, and none outlasts its time', () => {
  const recovery = new ImRequestRecovery();
  for (let call = 0; call <= 32; call += 1) recovery.rejected(`call ${call}`, failure(429));
  expect(() => recovery.requireAvailable('call 0')).not.toThrow();
  expect(() => recovery.requireAvailable('call 1')).toThrow('HTTP 429');
  advanceClock(30_000);
  expect(() => recovery.requireAvailable('call 1')).not.toThrow();
});

test('a call that is over lets go of its caller’s signal, which may live on', async () => {
  const caller = new AbortController();
  const run = async (signal: AbortSignal) => ({ signal, wasAborted: signal.aborted });
  const { signal, wasAborted } = await withImRequestTimeout(1000, caller.signal, run);
  expect([wasAborted, signal.aborted, caller.signal.aborted]).toEqual([false, true, false]);
});
