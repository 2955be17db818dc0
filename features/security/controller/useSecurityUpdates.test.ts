/*
 * Checks with fake timers that the hook refreshes at its interval and at security notifications,
 * and does neither once it is disabled.
 */
import { renderHook } from '@testing-library/react-native';
import { receiveNotification } from '@/platform/notifications/notifications.node';
import { useSecurityUpdates } from './useSecurityUpdates';

const EVENT = { type: 'securityEvent', navigation: 'account-security', eventId: 3 };

test('the account is asked for every 30 seconds and at its own notifications, until the user is away', () => {
  jest.useFakeTimers();
  const refresh = jest.fn(async () => undefined);
  const { rerender } = renderHook(
    ({ isHere }: { isHere: boolean }) => useSecurityUpdates(isHere, refresh),
    { initialProps: { isHere: true } },
  );
  jest.advanceTimersByTime(60_000);
  // 60 seconds hold two intervals of 30. The security event below adds the third call, the private
  // message none.
  expect(refresh).toHaveBeenCalledTimes(2);
  receiveNotification({ id: '1', data: EVENT });
  receiveNotification({ id: '2', data: { type: 'im.private' } });
  expect(refresh).toHaveBeenCalledTimes(3);
  rerender({ isHere: false });
  jest.advanceTimersByTime(60_000);
  receiveNotification({ id: '3', data: EVENT });
  expect(refresh).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});
