/*
 * Hands the system a function that decides how a notification shows while the app runs. The local
 * switch is asked first and can refuse everything, then update notices have a check of their own,
 * and what passes is judged by its kind and by whether the app is in front.
 */
import { isRecord } from '@/api/isRecord';
import { isPushEnabledLocally } from '@/im/session/alerts/notificationAccess';
import { appState } from '@/platform/app-state/appState';
import { notifications } from '@/platform/notifications/notifications';
import type { NotificationPresentation } from '@/platform/notifications/types';
import { shouldPresentOtaNotice } from '../otaNotice';
import { OTA_NOTICE_TYPE } from '../parseOtaNotice';
import {
  NOT_PRESENTED,
  resolveClientNotificationPresentation,
} from './resolveClientNotificationPresentation';

/** From then on the system asks how to show what arrives while the app runs. */
export function installNotificationPresentation(): void {
  notifications.setPresentation(decidePresentation);
}

async function decidePresentation(data: unknown): Promise<NotificationPresentation> {
  if (!isPushEnabledLocally()) return NOT_PRESENTED;
  const isOtaNotice = isRecord(data) && data.type === OTA_NOTICE_TYPE;
  if (isOtaNotice && !(await shouldPresentOtaNotice(data))) return NOT_PRESENTED;
  // The app's state is read after the wait above, so a move to the background during it still
  // counts.
  return resolveClientNotificationPresentation(data, appState.current() === 'active');
}
