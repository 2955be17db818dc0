/*
 * Describes the query for the discover feed and runs it in a component. The options stand apart
 * from the hook, so code outside a component can use the same key.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { getActivityBaseUrl } from '@/api/activity/activityUrls';
import { useLanguage } from '@/ui/i18n/t';
import { useAppStore } from '@/wallet/store/appStore';
import { normalizeActivityLaunchUrl } from './discover/feed/activityLaunchUrl';
import { fetchDiscoverFeed, normalizeDiscoverLocale } from './discover/fetchDiscoverFeed';

/**
 * Three minutes: until then the cached feed counts as fresh.
 */
const FRESH_MS = 180_000;

/** The catalogue of dapps in the current language. */
export function useDiscoverFeedQuery() {
  return useQuery(getDiscoverFeedQueryOptions(useLanguage(), useAppStore(getActivityBaseUrl)));
}

export function getDiscoverFeedQueryOptions(language: string, activityBaseUrl: string) {
  // Normalized before they enter the key, so inputs that normalize alike share one cache entry.
  const locale = normalizeDiscoverLocale(language);
  const baseUrl = normalizeActivityLaunchUrl(activityBaseUrl);
  return queryOptions({
    queryKey: ['dapp-browser', 'discover', locale, baseUrl],
    queryFn: () => fetchDiscoverFeed(locale, baseUrl),
    staleTime: FRESH_MS,
    retry: 1,
  });
}
