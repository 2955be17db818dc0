import { isBrowserDestinationAllowed } from '@/config/deploymentSwitches';
import { parseUrl } from '@/config/parseUrl';
import { isActivityHost } from '../../rules/activityPage';
import { isRetiredQuvPage, RETIRED_QUV_NAME } from '../../rules/dappCollections';
import type { DiscoverFeed } from '../discoverFeed';
import { resolveRemoteDiscoverLaunchUrl } from './activityLaunchUrl';

/** The catalogue without what is gone or may not be opened, fit for this app's environment. */
export function rewriteRemoteDiscoverFeed(
  { banners, categories, items }: DiscoverFeed,
  activityBaseUrl: string,
): DiscoverFeed {
  const kept = items
    .filter(({ code, launchUrl }) => isOffered(code, launchUrl))
    .map((item) => ({
      ...item,
      launchUrl: resolveRemoteDiscoverLaunchUrl(item.launchUrl, activityBaseUrl),
    }));
  const used = new Set(kept.map(({ categoryCode }) => categoryCode));
  return {
    banners: banners.filter(({ code, targetUrl }) => isOffered(code, targetUrl)),
    categories: categories.filter(({ code }) => used.has(code)),
    items: kept,
  };
}

function isOffered(code: string, url: string): boolean {
  return !isRetiredQuvEntry(code, url) && isBrowserDestinationAllowed(url);
}

function isRetiredQuvEntry(code: string, url: string): boolean {
  if (code.trim().toLowerCase() === RETIRED_QUV_NAME) return true;
  const page = parseUrl(url);
  return page !== null && isActivityHost(page.host) && isRetiredQuvPage(page);
}
