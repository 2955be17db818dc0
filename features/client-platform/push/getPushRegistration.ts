/*
 * Picks the push token to send to the server by the kind of deployment, and throws when there is
 * none to use, so a caller never gets an empty registration.
 */
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { appInfo } from '@/platform/app-info/appInfo';
import { notifications } from '@/platform/notifications/notifications';

interface PushRegistration {
  token: string;
  provider?: 'fcm';
}

/**
 * 32 to 251 letters, digits, underscores, colons, dots or hyphens; a slash, for one, rules a token
 * out.
 */
const DEVICE_TOKEN = /^[\w:.-]{32,251}$/;

/** By which the server reaches this phone: its own push service's token, or the platform's. */
export async function getPushRegistration(): Promise<PushRegistration> {
  // No provider goes with a platform token; 'fcm' marks the device's own.
  if (!isProductionSelfHostedDeployment()) return { token: await getPlatformPushToken() };
  if (!appInfo.isPushConfigured) throw new Error('Android push configuration is unavailable');
  const { type, data: token } = await notifications.devicePushToken();
  if (type !== 'android' || typeof token !== 'string' || !DEVICE_TOKEN.test(token)) {
    throw new Error('Android FCM push token is unavailable');
  }
  return { token, provider: 'fcm' };
}

async function getPlatformPushToken(): Promise<string> {
  if (!appInfo.pushProjectId) throw new Error('Push project id is unavailable');
  return notifications.platformPushToken(appInfo.pushProjectId);
}
