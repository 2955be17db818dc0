/*
 * Tries Android settings pages from the closest to the most general and tells which kind opened.
 * listPages sets the order, and openAndroidBackgroundSettings goes down it until a start doesn't
 * throw.
 */
import { appInfo } from '@/platform/app-info/appInfo';
import { startIntent } from '@/platform/intents/startIntent';

export type BackgroundSetting = 'battery' | 'network' | 'application';

/** "requested": the page asked for; else a page from where the user can get there. */
export type OpenedSettings = 'requested' | 'application' | 'system';

interface Candidate {
  page: string;
  data?: string;
  result: OpenedSettings;
}

/** Opens the closest page that this phone has for a setting that keeps notifications coming. */
export async function openAndroidBackgroundSettings(
  setting: BackgroundSetting,
): Promise<OpenedSettings> {
  let failure: unknown;
  for (const { page, data, result } of listPages(setting)) {
    try {
      await startIntent({ action: `android.settings.${page}`, data });
      return result;
    } catch (error) {
      // A later failure replaces the earlier one, so the caller gets the error of the last page,
      // SETTINGS.
      failure = error;
    }
  }
  throw failure instanceof Error ? failure : new Error('System settings are unavailable');
}

function listPages(setting: BackgroundSetting): Candidate[] {
  const pages: Candidate[] = [];
  // Pages about one app need this package address. Without an application id they are left out,
  // and 'network' has SETTINGS alone.
  const data = appInfo.applicationId ? `package:${appInfo.applicationId}` : undefined;
  if (setting === 'battery') {
    pages.push({ page: 'IGNORE_BATTERY_OPTIMIZATION_SETTINGS', result: 'requested' });
  }
  if (data) {
    if (setting === 'network') {
      const page = 'IGNORE_BACKGROUND_DATA_RESTRICTIONS_SETTINGS';
      pages.push({ page, data, result: 'requested' });
    }
    // With an id, 'network' yields requested, application, system; 'application' yields requested,
    // system.
    const result = setting === 'application' ? 'requested' : 'application';
    pages.push({ page: 'APPLICATION_DETAILS_SETTINGS', data, result });
  }
  return [...pages, { page: 'SETTINGS', result: 'system' }];
}
