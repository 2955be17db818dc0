/*
 * Runs useActivityNotices against a real store in its first state, with only the marking and the
 * router replaced, and checks when a notice leads to a page.
 */
import { act, renderHook } from '@testing-library/react-native';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import type { NativeImBusinessNotificationInboxItem } from '@/im/session/nativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { useActivityNotices } from './useActivityNotices';

// Jest lifts this call above the imports, so the hook already gets the mocked router when it
// loads.
jest.mock('expo-router', () => ({ router: { push: jest.fn() }, useIsFocused: () => true }));

/**
 * The type and postId in data are what the expected route is built from: post 7 leads to
 * /im/social/post/7.
 */
const notice: NativeImBusinessNotificationInboxItem = {
  messageId: 'n1',
  kind: 'social-mention',
  title: 'Mei',
  body: 'Look',
  data: { type: 'im.social.mention', postId: '7', messageId: 'n1' },
  receivedAt: 1,
};

test('a notice opens before messaging has signed the user in, unless it could not be marked', async () => {
  const markBusinessNotificationRead = jest.fn(async () => true);
  const store = createNativeImStore({ ...firstNativeImState(), markBusinessNotificationRead });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>{children}</NativeImContext>
  );
  const { result } = renderHook(useActivityNotices, { wrapper });
  await act(() => result.current.open(notice));
  expect(router.push).toHaveBeenCalledWith('/im/social/post/7');
  // From here on marking reports that it did not work, without throwing.
  markBusinessNotificationRead.mockResolvedValue(false);
  await act(() => result.current.open(notice));
  // Still the one call of the first opening; the mock isn't cleared in between, so a second push
  // would make it 2.
  expect(router.push).toHaveBeenCalledTimes(1);
});
