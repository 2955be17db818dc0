/*
 * Decides whether a page may send the user to an address in X, and opens it. The page must belong
 * to a listed site, and the target must be the service's own profile or a post with nothing but
 * text. The addresses that get opened are built anew here instead of passing the page's string on.
 */
import { TESSAMUND_SITES, TESSAMUND_X_HANDLE, X_APP_SCHEME, X_HOSTS } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';
import { createBridgeError } from '../scripts/bridgeError';

interface TessamundXLink {
  /** For the X app. */
  appUrl: string;
  /** Where there is none. */
  webUrl: string;
}

const MAX_POST_LENGTH = 5000;

export const X_ORIGIN = `https://${X_HOSTS[0]}`;
const PROFILE_PATH = `/${TESSAMUND_X_HANDLE}`;
/** The sibling service's account. */
export const TESSAMUND_X_PROFILE = X_ORIGIN + PROFILE_PATH;

/** The sibling service's site that a page belongs to. */
export function findTessamundSite(pageUrl: string) {
  const origin = parseUrl(pageUrl)?.origin;
  return TESSAMUND_SITES.find((site) => site.origin === origin);
}

/** What the sibling's pages may open in X: its own profile, or a prepared post. Null for all else. */
export function resolveTessamundXLink(pageUrl: string, targetUrl: string): TessamundXLink | null {
  const url = findTessamundSite(pageUrl) && parseUrl(targetUrl);
  // The port counts as part of the host, so an address with an unusual port is refused as well.
  if (!url || !isPlainXAddress(url)) return null;
  if (url.pathname.replace(/\/$/, '') === PROFILE_PATH && !url.search) {
    const appUrl = `${X_APP_SCHEME}://user?screen_name=${TESSAMUND_X_HANDLE}`;
    return { appUrl, webUrl: TESSAMUND_X_PROFILE };
  }
  // Without a query the default leaves name undefined, and the link is refused below instead of
  // throwing here.
  const [[name, text] = [], ...others] = [...url.searchParams];
  const isPost = url.pathname === '/intent/tweet' && name === 'text' && others.length === 0;
  if (!isPost || !text || text.length > MAX_POST_LENGTH) return null;
  // The text was decoded above, so it is encoded again: 'a%20%26b' becomes 'a &b' and then
  // 'a%20%26b', which keeps the '&' inside the text.
  const postUrl = `${X_ORIGIN}/intent/tweet?text=${encodeURIComponent(text)}`;
  return { appUrl: postUrl, webUrl: postUrl };
}

function isPlainXAddress(url: URL): boolean {
  return (
    url.protocol === 'https:' &&
    X_HOSTS.includes(url.host) &&
    !url.username &&
    !url.password &&
    !url.hash
  );
}

export async function openTessamundXLink(
  pageUrl: string,
  targetUrl: string,
  open: (url: string) => Promise<void>,
): Promise<'opened'> {
  const link = resolveTessamundXLink(pageUrl, targetUrl);
  if (!link) throw createBridgeError('Invalid Tessamund X link', -32602);
  const { appUrl, webUrl } = link;
  await open(appUrl).catch((error) => {
    // For a post both addresses are the same, so a second try would only repeat the failure.
    if (webUrl === appUrl) throw error;
    return open(webUrl);
  });
  return 'opened';
}
