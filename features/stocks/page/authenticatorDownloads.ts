/*
 * Holds the store addresses that the page may ask the app to open, along with the path of the page
 * that offers them. The same list goes into the bridge script and checks the requests that come
 * back, so both sides agree on it.
 */
import { APP_STORE_HOST, GOOGLE_PLAY_HOST } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';

/** Where the partner's page offers authenticator apps. */
export const STOCK_AUTHENTICATOR_INSTALL_PATH = '/settings/security/google-auth';

const PLAY_STORE = `https://${GOOGLE_PLAY_HOST}/store/apps/details?id=`;
const APP_STORE = `https://${APP_STORE_HOST}`;

export const STOCK_AUTHENTICATOR_DOWNLOADS: readonly string[] = [
  `${PLAY_STORE}com.azure.authenticator`,
  `${PLAY_STORE}com.google.android.apps.authenticator2`,
  `${PLAY_STORE}com.authy.authy`,
  `${APP_STORE}/app/microsoft-authenticator/id983156458`,
  `${APP_STORE}/app/google-authenticator/id388497605`,
  `${APP_STORE}/us/app/twilio-authy/id494168017`,
];

/**
 * Whole strings are compared, so one more query parameter is enough to be refused.
 */
export function isStockAuthenticatorDownload(value: unknown): value is string {
  return typeof value === 'string' && STOCK_AUTHENTICATOR_DOWNLOADS.includes(value);
}

/** Of whatever site: callers know theirs. */
export function isStockAuthenticatorInstallPage(address: string): boolean {
  return parseUrl(address)?.pathname === STOCK_AUTHENTICATOR_INSTALL_PATH;
}
