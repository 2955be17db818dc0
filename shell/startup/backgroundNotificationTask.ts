import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { parseJson } from '@/api/parseJson';
import {
  defineBackgroundNotificationTask,
  registerBackgroundNotificationTask,
} from '@/platform/notifications/backgroundTask';
import type { BackgroundNotificationCall } from '@/platform/notifications/backgroundTaskTypes';

export const CLIENT_BACKGROUND_NOTIFICATION_TASK = 'zant-client-unread-sync-v1';

/** What the task service takes as the outcome. */
const NO_DATA = 1;
const NEW_DATA = 2;
const FAILED = 3;

// The system may start the app's modules for this task alone, without any screen.
defineBackgroundNotificationTask(CLIENT_BACKGROUND_NOTIFICATION_TASK, handleCall);

let registration: Promise<boolean> | null = null;

/** Gives false on a device that runs no background tasks. */
export function registerClientBackgroundNotificationTask(): Promise<boolean> {
  registration ??= registerBackgroundNotificationTask(CLIENT_BACKGROUND_NOTIFICATION_TASK);
  return registration;
}

async function handleCall({ data, error }: BackgroundNotificationCall): Promise<number> {
  if (error) return fail(new Error(error.message), 'background_notification_task');
  return runClientBackgroundNotificationTask(data);
}

async function runClientBackgroundNotificationTask(data: unknown): Promise<number> {
  const payload = taskPayloadData(data);
  return (await clearUpdateNotices(payload)) ?? (await countUnread(payload)) ?? NO_DATA;
}

/** Null when the payload is no update notice. */
async function clearUpdateNotices(payload: unknown): Promise<number | null> {
  try {
    const { parseOtaNotice } = await import('@/features/client-platform/parseOtaNotice');
    if (!parseOtaNotice(payload)) return null;
    const { clearOtaNotifications } = await import('@/features/client-platform/otaNotice');
    await clearOtaNotifications();
    return NEW_DATA;
  } catch (error) {
    return fail(error, 'clear_background_ota_notice');
  }
}

/** Null when the payload is no unread event. */
async function countUnread(payload: unknown): Promise<number | null> {
  try {
    const { parseBackgroundUnreadSyncPayload } = await import('@/im/session/unread/unreadPush');
    const event = parseBackgroundUnreadSyncPayload(payload);
    if (!event) return null;
    const [{ applyBackgroundUnreadSync }, { syncBackgroundPrivateUnreadBadge }] = await Promise.all(
      [import('@/im/session/unread/backgroundUnread'), import('@/im/session/unread/appIconBadge')],
    );
    applyBackgroundUnreadSync(event);
    await syncBackgroundPrivateUnreadBadge(event);
    return NEW_DATA;
  } catch (error) {
    return fail(error, 'background_unread_notification_sync');
  }
}

function fail(error: unknown, operation: string): number {
  captureError(error, { operation });
  return FAILED;
}

/** The record that a push carries; null for a tap on a notification, which is nothing to count. */
export function taskPayloadData(taskData: unknown): unknown {
  if (!isRecord(taskData) || 'actionIdentifier' in taskData || !isRecord(taskData.data))
    return null;
  const { dataString } = taskData.data;
  return typeof dataString === 'string' ? (parseJson(dataString) ?? null) : taskData.data;
}
