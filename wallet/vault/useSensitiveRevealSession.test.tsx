/*
 * Checks with fake timers and a settable app state when a revealed secret is masked again.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useSensitiveRevealSession } from './useSensitiveRevealSession';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a secret is readable for a minute after it was last shown', () => {
  const { result } = renderHook(() => useSensitiveRevealSession());
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  act(() => result.current.reveal());
  wait(40_000);
  // The second reveal must restart the minute: at 99,999 ms after the first one the secret is
  // still readable, and one millisecond later it is not.
  act(() => result.current.reveal());
  wait(59_999);
  expect(result.current.isRevealed).toBe(true);
  wait(1);
  expect(result.current.isRevealed).toBe(false);
});

test('leaving the app masks it for good', () => {
  const { result } = renderHook(() => useSensitiveRevealSession());
  act(() => result.current.reveal());
  act(() => setAppStatus('background'));
  // Coming back to the front must not reveal it again.
  act(() => setAppStatus('active'));
  expect(result.current.isRevealed).toBe(false);
});
