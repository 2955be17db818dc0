import { parseUrl } from '@/config/parseUrl';
import { isActivityHost, trimmedPath } from './activityPage';
import type { DappRecord } from './dappRecord';

type Dapps = readonly DappRecord[];

const MAX_RECENT_DAPPS = 10;
/** The code and the name of an activity that is gone. */
export const RETIRED_QUV_NAME = 'quv';
const RETIRED_PATH = /^\/($|my$|quv-v2($|\/))/;

/** An entry of the activity that used to live on the activity site and is gone. */
export function isRetiredQuvDapp({ name, url }: DappRecord, activityBaseUrl = ''): boolean {
  if (name.trim().toLowerCase() === RETIRED_QUV_NAME) return true;
  const page = parseUrl(url);
  const activityPage = activityBaseUrl ? parseUrl(activityBaseUrl) : undefined;
  if (!page || activityPage === null) return false;
  const isActivitySite =
    isActivityHost(page.host) || page.origin === activityPage?.origin || isDevelopmentServer(page);
  return isActivitySite && isRetiredQuvPage(page);
}

/** For a page of the activity site: whether it belonged to that activity. */
export function isRetiredQuvPage(page: URL): boolean {
  return RETIRED_PATH.test(trimmedPath(page));
}

function isDevelopmentServer({ hostname, port }: URL): boolean {
  const isNear = ['localhost', '127.0.0.1'].includes(hostname) || hostname.startsWith('192.168.');
  return isNear && port === '5173';
}

export function withoutRetiredQuvDapps(dapps: Dapps, activityBaseUrl?: string): Dapps {
  return dapps.filter((dapp) => !isRetiredQuvDapp(dapp, activityBaseUrl));
}

export function resolveRecentDappAdd(recents: Dapps, dapp: DappRecord, activityBaseUrl?: string) {
  return resolveFavoriteDappAdd(recents, dapp, activityBaseUrl).slice(0, MAX_RECENT_DAPPS);
}

/** The new entry comes first, in place of an older one of its address. */
export function resolveFavoriteDappAdd(
  favorites: Dapps,
  dapp: DappRecord,
  activityBaseUrl?: string,
): Dapps {
  const dapps = [dapp, ...resolveDappCollectionDelete(favorites, dapp.url)];
  return withoutRetiredQuvDapps(
    isRetiredQuvDapp(dapp, activityBaseUrl) ? favorites : dapps,
    activityBaseUrl,
  );
}

export function resolveDappCollectionDelete(dapps: Dapps, url: string): Dapps {
  return dapps.filter((dapp) => dapp.url !== url);
}
