/*
 * Fetches the app's configuration, announcements and dapp catalogue through the wallet-core
 * request. Configuration and catalogue are passed on unparsed, while announcements are checked
 * here field by field, so that one unusable entry does not cost the user the others.
 */
import { getSystemLanguage } from '@/config/preferences';
import { appInfo } from '@/platform/app-info/appInfo';
import { useAppStore } from '@/wallet/store/appStore';
import { isRecord } from '../isRecord';
import { type WalletCoreRequestOptions, walletCoreRequest } from './request';

/** The remote configuration; the shell parses it. */
export function getAppConfig(): Promise<unknown> {
  // The version is sent as a whole or not at all: if the name or the build number is missing,
  // empty or zero, it is left out.
  const { nativeVersion, versionCode } = appInfo;
  return walletCoreRequest('/app/config', {
    acceptLanguage: useAppStore.getState().language ?? getSystemLanguage(),
    nativeClientVersion:
      nativeVersion && versionCode
        ? { platform: 'android', appVersion: nativeVersion, appBuild: versionCode }
        : undefined,
  });
}

export interface AppAnnouncement {
  code: string;
  title: string;
  content: string;
  badge?: string;
  sortOrder?: number;
}

export interface AppAnnouncements {
  list: AppAnnouncement[];
  alwaysShow: boolean;
}

type LocalisedOptions = Pick<WalletCoreRequestOptions, 'acceptLanguage' | 'signal'>;

export async function getAppAnnouncements(
  options: LocalisedOptions = {},
): Promise<AppAnnouncements> {
  const data = await walletCoreRequest('/app/announcements', options);
  // An answer that is no object gives an empty list and false; a request that fails still rejects.
  const { list, alwaysShow } = isRecord(data) ? data : {};
  return {
    list: Array.isArray(list) ? list.flatMap(parseAnnouncement) : [],
    alwaysShow: alwaysShow === true,
  };
}

/** Nothing for an entry that can't be shown: the others still can. */
function parseAnnouncement(value: unknown): AppAnnouncement[] {
  if (!isRecord(value)) return [];
  // The default covers a content that is absent. A null one stays null and drops the entry below.
  const { code, title, content = '', badge, sortOrder } = value;
  if (typeof code !== 'string' || typeof title !== 'string' || typeof content !== 'string') {
    return [];
  }
  // The array lets flatMap leave out refused entries. A badge or sortOrder of the wrong type is
  // dropped without losing the announcement.
  return [
    {
      code,
      title,
      content,
      badge: typeof badge === 'string' ? badge : undefined,
      sortOrder: typeof sortOrder === 'number' ? sortOrder : undefined,
    },
  ];
}

/** The dapp catalogue; the browser feature parses it. */
export function getAppDapps(options: LocalisedOptions = {}): Promise<unknown> {
  return walletCoreRequest('/app/dapps', options);
}
