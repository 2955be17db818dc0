/*
 * Checks with fake timers and a mocked input that useFocusRequests focuses once for each new
 * request count.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { TextInput } from 'react-native';
import { useFocusRequests } from './useFocusRequests';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Longer than a frame of about 16 ms, so a scheduled focus has run afterwards.
 */
const frame = () => act(async () => jest.advanceTimersByTime(20));

test('a reply opens the keyboard once, however often the user comes back to the chat', async () => {
  const focus = jest.fn();
  const inputRef = { current: { focus } as unknown as TextInput };
  const { rerender } = renderHook(
    ({ requests, isEnabled }: { requests: number; isEnabled: boolean }) =>
      useFocusRequests(inputRef, requests, isEnabled),
    { initialProps: { requests: 1, isEnabled: false } },
  );
  // The count stays at 1: the first true serves it, the second finds it served.
  for (const isEnabled of [true, false, true]) {
    rerender({ requests: 1, isEnabled });
    await frame();
  }
  expect(focus).toHaveBeenCalledTimes(1);
  rerender({ requests: 2, isEnabled: true });
  await frame();
  expect(focus).toHaveBeenCalledTimes(2);
});
