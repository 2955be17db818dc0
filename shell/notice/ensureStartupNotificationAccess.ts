import {
  ensureAndroidNotificationChannel,
  isPushEnabledLocally,
  requestNotificationPermission,
} from '@/im/session/alerts/notificationAccess';
import { notifications } from '@/platform/notifications/notifications';

export type NotificationAccess =
  'enabled' | 'disabled-in-app' | 'disabled-in-system' | 'silent-in-system';

/** Whether notifications reach the user; asks for the permission while that is still open. */
export async function ensureStartupNotificationAccess(): Promise<NotificationAccess> {
  if (!isPushEnabledLocally()) return 'disabled-in-app';
  const channelId = await ensureAndroidNotificationChannel();
  const permission = await requestNotificationPermission();
  // The user may have changed the switch while the system asked.
  if (!isPushEnabledLocally()) return 'disabled-in-app';
  if (permission !== 'granted') return 'disabled-in-system';
  const channel = await notifications.getChannel(channelId);
  return channel?.silenced ? 'silent-in-system' : 'enabled';
}
