import { act, renderHook } from '@testing-library/react-native';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import { useHasPassed } from './useHasPassed';

const HOUR = 3_600_000;
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test('what has passed by a clock that was ahead stays so, and another moment starts anew', () => {
  jest.useFakeTimers();
  const initialProps = clock.now() + 30_000;
  const { result, rerender } = renderHook(useHasPassed, { initialProps });
  pass(10_000);
  expect(result.current).toBe(false);
  advanceClock(HOUR);
  pass(10_000);
  expect(result.current).toBe(true);
  advanceClock(-HOUR);
  rerender(initialProps);
  expect(result.current).toBe(true);
  rerender(clock.now() + 30_000);
  expect(result.current).toBe(false);
  pass(30_000);
  expect(result.current).toBe(true);
});
