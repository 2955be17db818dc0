import { keyValue } from '@/platform/key-value/keyValue';
import { notifications } from '@/platform/notifications/notifications';
import type { PermissionState } from '@/platform/permission/types';
import { createSignal } from '@/platform/signal/createSignal';

export const ANDROID_MESSAGE_ALERT_CHANNEL = 'zant-message-alerts-v3';
export const ANDROID_SILENT_CHAT_CHANNEL = 'zant-chat-silent-v1';
const PUSH_SWITCH_KEY = 'client-platform-push-enabled-v1';
const DEFAULT_CHANNEL = 'default';

const MESSAGE_ALERTS = {
  name: 'Zanthorel',
  importance: 'high',
  sound: true,
  showBadge: true,
  vibration: [0, 250, 250, 250],
  lightColor: '#6D5DFB',
} as const;

const SILENT_CHAT = {
  id: ANDROID_SILENT_CHAT_CHANNEL,
  name: 'Zanthorel',
  importance: 'low',
  sound: false,
  showBadge: false,
} as const;

const switched = createSignal<[isOn: boolean]>();
let pendingRequest: Promise<PermissionState['status']> | null = null;

/** The switch that the user has inside the app; on until it is turned off. */
export function isPushEnabledLocally(): boolean {
  const value = keyValue.get(PUSH_SWITCH_KEY);
  return value === null || value === 'true';
}

export function setPushEnabledLocally(isOn: boolean): void {
  keyValue.set(PUSH_SWITCH_KEY, String(isOn));
  switched.emit(isOn);
}

export const subscribePushEnabledLocally = switched.subscribe;

export async function getAndroidMessageAlertChannel(): Promise<string> {
  const hasOwnChannel = (await notifications.getChannel(ANDROID_MESSAGE_ALERT_CHANNEL)) !== null;
  return hasOwnChannel ? ANDROID_MESSAGE_ALERT_CHANNEL : DEFAULT_CHANNEL;
}

/** Creates the channel of message alerts, or brings it up to date, and gives its id. */
export async function ensureAndroidNotificationChannel(): Promise<string> {
  const id = await getAndroidMessageAlertChannel();
  await notifications.setChannel({ id, ...MESSAGE_ALERTS });
  return id;
}

/** For chat alerts that must not sound, as during a call. */
export function ensureAndroidSilentChatChannel(): Promise<void> {
  return notifications.setChannel(SILENT_CHAT);
}

/** Two callers at once see one system prompt. */
export function requestNotificationPermission(): Promise<PermissionState['status']> {
  pendingRequest ??= askForPermission().finally(() => {
    pendingRequest = null;
  });
  return pendingRequest;
}

export function openSystemNotificationSettings(): Promise<void> {
  return notifications.openSettings();
}

async function askForPermission(): Promise<PermissionState['status']> {
  const { status, canAskAgain } = await notifications.permission();
  if (status !== 'undetermined') return status;
  return canAskAgain ? (await notifications.requestPermission()).status : 'denied';
}
