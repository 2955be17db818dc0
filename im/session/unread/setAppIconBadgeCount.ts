import { notifications } from '@/platform/notifications/notifications';

const MAX_COUNT = 99;
/** The notification, and its channel, by which earlier versions of the app showed the sum. */
const UNREAD_SUMMARY = 'zant-unread-summary-v1';

/** Whether the launcher shows the count. `isCurrent` tells whether it still applies. */
export async function setAppIconBadgeCount(
  count: number,
  isCurrent: () => boolean = () => true,
): Promise<boolean> {
  if (!Number.isFinite(count) || !isCurrent()) return false;
  const isShown = await notifications.setBadgeCount(
    Math.min(MAX_COUNT, Math.max(0, Math.floor(count))),
  );
  if (isCurrent()) {
    await Promise.allSettled([
      notifications.dismiss(UNREAD_SUMMARY),
      notifications.deleteChannel(UNREAD_SUMMARY),
    ]);
  }
  return isShown;
}
