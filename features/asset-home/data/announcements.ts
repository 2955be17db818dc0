/*
 * Supplies the home page's announcements as a cached query. The caller's language is first reduced
 * to one of the two feed languages, which serves as both cache key and request header. The answer
 * is then trimmed, filtered and sorted, while a failure is logged and passed on to the query.
 */
import { queryOptions } from '@tanstack/react-query';
import { captureError } from '@/api/log/captureError';
import { type AppAnnouncement, getAppAnnouncements } from '@/api/wallet-core/appEndpoints';

export interface AssetHomeAnnouncement {
  code: string;
  title: string;
  /**
   * May be empty, unlike code and title: only an item lacking one of those is dropped.
   */
  subtitle: string;
  badge?: string;
  /**
   * Higher comes first. An item without one counts as 0 and so stands above negative ones.
   */
  sortOrder: number;
}

export interface AssetHomeAnnouncementFeed {
  /** The most important first. */
  announcements: AssetHomeAnnouncement[];
  alwaysShow: boolean;
}

/** The feed comes in two languages. */
export function normalizeAnnouncementLocale(language?: string): 'zh-Hans' | 'en-US' {
  // "zh_TW" and " ZH-Hant" both give zh-Hans; "fr" and no language at all give en-US.
  return language?.trim().toLowerCase().startsWith('zh') ? 'zh-Hans' : 'en-US';
}

export function getAssetHomeAnnouncementsQueryOptions(language?: string) {
  const locale = normalizeAnnouncementLocale(language);
  // The key holds the reduced locale, so zh_TW and zh-CN share one entry. It stays fresh for five
  // minutes.
  return queryOptions({
    queryKey: ['asset-home', 'announcements', locale],
    queryFn: () => fetchAssetHomeAnnouncementFeed(locale),
    staleTime: 300_000,
    retry: 1,
  });
}

async function fetchAssetHomeAnnouncementFeed(locale: string): Promise<AssetHomeAnnouncementFeed> {
  try {
    const { list, alwaysShow } = await getAppAnnouncements({ acceptLanguage: locale });
    return { announcements: normalizeAppAnnouncements(list), alwaysShow };
  } catch (error) {
    // Runs per attempt: with the one retry, a lasting failure is logged twice.
    captureError(error, { module: 'asset-home', action: 'load-announcements' });
    // Without the rethrow the query would take the failure for a success, and neither retry nor
    // report an error.
    throw error;
  }
}

export function normalizeAppAnnouncements(
  list: readonly AppAnnouncement[],
): AssetHomeAnnouncement[] {
  // Trimming comes before the filter, so a title of blanks counts as missing. The sort works on
  // the new array, leaving the caller's list untouched, and keeps equal items in their order.
  return list
    .map(({ code, title, content, badge, sortOrder }) => ({
      code: code.trim(),
      title: title.trim(),
      subtitle: content.trim(),
      badge: badge?.trim() || undefined,
      sortOrder: sortOrder ?? 0,
    }))
    .filter(({ code, title }) => code && title)
    .sort((a, b) => b.sortOrder - a.sortOrder);
}
