import {
  ensureAndroidNotificationChannel,
  isPushEnabledLocally,
  requestNotificationPermission,
  setPushEnabledLocally,
} from '@/im/session/alerts/notificationAccess';
import { appInfo } from '@/platform/app-info/appInfo';
import { type ClientRuntimeContext, getClientRuntimeContext } from './clientRuntimeContext';
import {
  clearPushRegistrationIdentity,
  overtakePushRegistration,
  registerPush,
  revokePushRegistration,
} from './push/pushToken';
import { reportAs } from './reportAs';
import { trackClientEvent } from './trackClientEvent';

interface PushOutcome {
  permissionGranted: boolean;
  /** False while the server has not answered: the next sync tries again. */
  registered: boolean;
}

/** Throws only when the user's choice can't be stored. */
export async function enablePushNotifications(identity: string | undefined): Promise<PushOutcome> {
  setPushEnabledLocally(true);
  const status = await askForPermission();
  if (status === null) return { permissionGranted: false, registered: false };
  trackClientEvent('notification_permission_changed', { status });
  if (status !== 'granted') {
    revokePushRegistration().catch(reportAs('disable_push_token'));
    return { permissionGranted: false, registered: false };
  }
  const registered = await retryPushRegistration(identity);
  trackClientEvent('push_registered', { status: registered ? 'registered' : 'pending' });
  return { permissionGranted: true, registered };
}

/** The server learns of it in the background. */
export async function disablePushNotifications(): Promise<void> {
  overtakePushRegistration();
  try {
    setPushEnabledLocally(false);
  } catch (error) {
    reportAs('persist_push_disabled')(error);
  }
  revokePushRegistration().catch(reportAs('disable_push_token'));
}

/** Registers the phone's push token for an account; false when that isn't wanted or didn't work. */
export async function retryPushRegistration(
  identity: string | undefined,
  known?: ClientRuntimeContext,
): Promise<boolean> {
  if (!ensureAndroidPushAvailability()) return false;
  const context = known ?? (await getClientRuntimeContext());
  // The switch may have been turned off since the context was read.
  if (context.notificationPermission !== 'granted' || !isPushEnabledLocally()) return false;
  return registerPush(context, identity?.trim().toLowerCase() ?? '');
}

/** Whether this build can get pushes at all. */
export function ensureAndroidPushAvailability(): boolean {
  if (!appInfo.isPushConfigured) clearPushRegistrationIdentity();
  return appInfo.isPushConfigured;
}

async function askForPermission() {
  try {
    await ensureAndroidNotificationChannel();
    return await requestNotificationPermission();
  } catch (error) {
    reportAs('request_notification_permission')(error);
    return null;
  }
}
