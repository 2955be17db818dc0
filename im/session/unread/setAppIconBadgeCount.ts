import { notifications } from '@/platform/notifications/notifications';

const MAX_COUNT = 99;
/** The notification, and its channel, by which earlier versions of the app showed the sum. */
const UNREAD_SUMMARY = 'zant-unread-summary-v1';

export async function setAppIconBadgeCount(count: number): Promise<void> {
  await notifications.setBadgeCount(Math.min(MAX_COUNT, count));
  await Promise.allSettled([
    notifications.dismiss(UNREAD_SUMMARY),
    notifications.deleteChannel(UNREAD_SUMMARY),
  ]);
}
