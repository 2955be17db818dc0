import { notifications } from '@/platform/notifications/notifications';
import type { LocalNotification } from '@/platform/notifications/types';

/**
 * The last gate of every notification that the app posts itself: what it tells must still hold. Gives the
 * notification's id, or nothing when it isn't posted.
 */
export async function deliverClientNotification(
  notification: LocalNotification,
  isCurrent: () => boolean = () => true,
): Promise<string | undefined> {
  if (!isCurrent()) return undefined;
  await notifications.show(notification);
  return notification.id;
}
