/*
 * Holds the retry waits to worked numbers: attempt 4 reaches 12,000 ms, is capped at 8000, and
 * chance 0 halves that.
 */
import { realtimeRetryDelay } from './realtimeRetry';

test.each([
  [0, 0, 0, 375],
  [0, 0, 1, 750],
  [4, 0, 0, 4000],
  [5, 0, 1, 8000],
  [3, 59_900, 0, 100],
  [6, 0, 0, null],
  [0, 60_000, 0, null],
  [0, -1, 0, null],
  [0.5, 0, 0, null],
])('attempt %p after %p ms with the chance %p waits %p ms', (attempt, elapsed, chance, delay) => {
  expect(realtimeRetryDelay(attempt, elapsed, () => chance)).toBe(delay);
});
