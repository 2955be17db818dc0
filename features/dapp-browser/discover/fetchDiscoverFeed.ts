import { getActivityBaseUrl } from '@/api/activity/activityUrls';
import { getAppDapps } from '@/api/wallet-core/appEndpoints';
import type { DiscoverFeed } from './discoverFeed';
import { parseDiscoverFeed } from './feed/parseDiscoverFeed';
import { rewriteRemoteDiscoverFeed } from './feed/rewriteRemoteDiscoverFeed';

/** The catalogue comes in two languages. */
export function normalizeDiscoverLocale(language = ''): 'zh-Hans' | 'en-US' {
  return /^zh/i.test(language.trim()) ? 'zh-Hans' : 'en-US';
}

export async function fetchDiscoverFeed(
  language: string,
  activityBaseUrl = getActivityBaseUrl(),
): Promise<DiscoverFeed> {
  const data = await getAppDapps({ acceptLanguage: normalizeDiscoverLocale(language) });
  return rewriteRemoteDiscoverFeed(parseDiscoverFeed(data), activityBaseUrl);
}
