/*
 * Calls the given refresh on a timer and whenever a security notification arrives.
 */
import { useEffect } from 'react';
import { securityNotificationRoute } from '@/im/model/notificationRoutes';
import { notifications } from '@/platform/notifications/notifications';

const INTERVAL_MS = 30_000;

/** Keeps the account's security up to date while somebody can see it. */
export function useSecurityUpdates(isEnabled: boolean, refresh: () => Promise<void>): void {
  // A new `refresh` function sets the effect up again and restarts the 30 seconds, so callers need
  // to pass a stable one.
  useEffect(() => {
    if (!isEnabled) return;
    const timer = setInterval(() => void refresh(), INTERVAL_MS);
    const unsubscribe = notifications.onReceived(({ data }) => {
      if (securityNotificationRoute(data)) void refresh();
    });
    return () => {
      clearInterval(timer);
      unsubscribe();
    };
  }, [isEnabled, refresh]);
}
