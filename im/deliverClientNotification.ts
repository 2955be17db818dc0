import { notifications } from '@/platform/notifications/notifications';
import type { LocalNotification } from '@/platform/notifications/types';

/** The last gate of every notification that the app posts itself: what it tells must still hold. */
export async function deliverClientNotification(
  notification: LocalNotification,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  if (isCurrent()) await notifications.show(notification);
}
