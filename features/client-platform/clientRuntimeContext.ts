/*
 * Gathers app, update, device, locale and notification details into one flat object. Missing
 * values mostly become an empty string or `unknown`, and the ring and creation time of an update
 * are added only where updates are enabled.
 */
import {
  getAndroidMessageAlertChannel,
  isPushEnabledLocally,
} from '@/im/session/alerts/notificationAccess';
import { appInfo } from '@/platform/app-info/appInfo';
import { notifications } from '@/platform/notifications/notifications';
import { updates } from '@/platform/updates/updates';
import { i18n } from '@/ui/i18n/i18n';
import { getOtaRing } from './otaRing';

/**
 * Derived from the function, so a field added there appears here by itself.
 */
export type ClientRuntimeContext = Awaited<ReturnType<typeof getClientRuntimeContext>>;

/** What the server may know of this app, the device and whether notifications arrive. */
export async function getClientRuntimeContext() {
  // A failed permission query becomes null and is told as `unknown`; the other details are still
  // gathered.
  const permission = await notifications.permission().catch(() => null);
  return {
    platform: 'android',
    appVersion: appInfo.nativeVersion ?? appInfo.version,
    appBuild: appInfo.versionCode ?? '',
    runtimeVersion: updates.runtimeVersion ?? '',
    updateChannel: appInfo.updateChannel ?? appInfo.configuredChannel ?? '',
    updateId: updates.updateId ?? '',
    ...(updates.isEnabled && {
      otaRing: (await getOtaRing()) ?? 'external',
      updateCreatedAt: updates.createdAt?.toISOString(),
    }),
    osVersion: appInfo.osVersion || String(appInfo.androidApiLevel ?? ''),
    deviceModel: appInfo.deviceModel,
    brand: appInfo.brand,
    manufacturer: appInfo.manufacturer,
    locale: i18n.resolvedLanguage ?? i18n.language,
    timezone: appInfo.timeZone,
    notificationPermission: permission?.status ?? 'unknown',
    pushEnabled: appInfo.isPushConfigured && isPushEnabledLocally(),
    notificationChannelId: await getAndroidMessageAlertChannel(),
  } as const;
}
