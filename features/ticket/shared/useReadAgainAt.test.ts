/*
 * Runs the hook on fake timers with a server time taught beforehand, and counts the refreshes: one
 * at the named time despite a slow device clock, and spaced ones when that time is already past.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react-native';
import { learnBackendTime } from '@/platform/clock/backendTime';
import { useReadAgainAt } from './useReadAgainAt';

const HOUR = 3_600_000;

test('on a phone that is hours slow, a list is read again at the end of the day, not all the time', () => {
  jest.useFakeTimers({ now: Date.parse('2026-03-02T09:00:00Z') });
  // The server is six hours ahead of the device: 15:00 against 09:00, so 16:00 is one hour away
  // and not seven.
  learnBackendTime('Mon, 02 Mar 2026 15:00:00 GMT', Date.now(), Date.now());
  const refresh = jest.fn();
  const query = {
    data: '2026-03-02T16:00:00Z',
    dataUpdatedAt: Date.now(),
  } as UseQueryResult<string>;
  renderHook(() => useReadAgainAt({ query, enabled: true }, (time) => time, refresh));
  jest.advanceTimersByTime(HOUR);
  expect(refresh).not.toHaveBeenCalled();
  // After exactly an hour the extra second for the clock's precision is still missing; these two
  // seconds cover it.
  jest.advanceTimersByTime(2000);
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('a server whose day ends later than the app thinks is asked now and then, not all the time', () => {
  jest.useFakeTimers({ now: Date.parse('2026-03-02T16:00:30Z') });
  learnBackendTime('Mon, 02 Mar 2026 16:00:30 GMT', Date.now(), Date.now());
  const refresh = jest.fn();
  const { rerender } = renderHook(
    (isFetching: boolean) => {
      const query = { data: '2026-03-02T16:00:00Z', isFetching } as UseQueryResult<string>;
      useReadAgainAt({ query, enabled: true }, (time) => time, refresh);
    },
    { initialProps: false },
  );
  // A fetch that begins and ends turns the awaited time to null and back, which sets the timer
  // anew. The time is 30 seconds past, so the pause of 5 seconds decides: about 12 calls in a
  // minute.
  refresh.mockImplementation(() => {
    rerender(true);
    rerender(false);
  });
  jest.advanceTimersByTime(60_000);
  expect(refresh.mock.calls.length).toBeGreaterThan(5);
  expect(refresh.mock.calls.length).toBeLessThan(20);
});
