/*
 * Mounts, rerenders and unmounts the hook, then compares the recorded orientation locks in their
 * order. Locks are settled asynchronously, so each check of them comes after `settle`.
 */
import { act, renderHook } from '@testing-library/react-native';
import { captureError } from '@/api/log/captureError';
import {
  failOrientationLocks,
  orientationLocks,
} from '@/platform/screen-orientation/screenOrientation.node';
import { useTicketFullscreenOrientation } from './useTicketFullscreenOrientation';

jest.mock('@/api/log/captureError', () => ({ captureError: jest.fn() }));

const open = () => renderHook(useTicketFullscreenOrientation, { initialProps: true });
/**
 * An empty async `act` lets pending promises and the state updates they cause go through.
 */
const settle = () => act(async () => {});

beforeEach(() => {
  // Emptied in place, because the list is shared with the module that records into it.
  orientationLocks.length = 0;
  failOrientationLocks(null);
});

test('the screen lies on its side while something is open, and stands upright after it', async () => {
  const first = open();
  await settle();
  // No `settle` before the next opening: the turn back and the new turn are both pending, and have
  // to keep their order.
  first.unmount();
  const second = open();
  await settle();
  expect(orientationLocks).toEqual(['landscape', 'portrait', 'landscape']);
  second.rerender(false);
  await settle();
  expect(orientationLocks.at(-1)).toBe('portrait');
});

test('what closes before its turn leaves the screen as it is', async () => {
  // Closed before anything has settled, so not even "portrait" may be recorded.
  open().unmount();
  await settle();
  expect(orientationLocks).toEqual([]);
});

test('a screen that refuses to turn leaves it to the caller', async () => {
  failOrientationLocks(new Error('refused'));
  const { result } = open();
  // Still false right after mounting; it turns true only once the refusal has come back.
  expect(result.current).toBe(false);
  await settle();
  expect(result.current).toBe(true);
  expect(captureError).toHaveBeenCalledTimes(1);
});
