import { parseUrl } from '@/config/parseUrl';
import { isActivityHost, trimmedPath } from '../../rules/activityPage';

/** The address without the slashes at its end. */
export function normalizeActivityLaunchUrl(url = ''): string {
  return url.trim().replace(/\/+$/, '');
}

/** An entry for the maker's activity pages opens them where this app finds them, not where it was written for. */
export function resolveRemoteDiscoverLaunchUrl(launchUrl: string, activityBaseUrl: string): string {
  const base = normalizeActivityLaunchUrl(activityBaseUrl);
  const [page, basePage] = [parseUrl(launchUrl), parseUrl(base)];
  if (!page || !basePage || !isZanthorelActivityHost(page.hostname, basePage)) return launchUrl;
  if (trimmedPath(page) === '/') return base;
  return `${basePage.origin}${page.pathname}${page.search}${page.hash}`;
}

/** Includes the machines on which the pages are developed. */
function isZanthorelActivityHost(host: string, basePage: URL): boolean {
  return (
    isActivityHost(host) ||
    [basePage.hostname, 'localhost', '127.0.0.1'].includes(host) ||
    host.startsWith('192.168.')
  );
}
