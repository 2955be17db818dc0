/*
 * Boils the live inbox down to one label, one count, one status line and the time of the latest
 * notice. Two sources feed it: the inbox itself and the session's unread summary, which supplies
 * the count until the inbox has loaded.
 */
import { useNativeImLiveInbox } from '@/im/session/live/useNativeImLiveInbox';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';

export interface LiveInboxSummary {
  /** For screen readers. */
  label: string;
  /** Unread notices. */
  count: number;
  /** The latest notice, or why there is none to show. */
  status: string;
  hasFailed: boolean;
  latestTime?: number;
}

/** Null where the service has no live inbox. */
export function useLiveInboxSummary(): LiveInboxSummary | null {
  const t = useT();
  const { unavailable, loaded, error, items, unreadCount } = useNativeImLiveInbox();
  const liveCount = useNativeImSelector(({ unreadSummary }) => unreadSummary.live);
  // Stands after the hooks, as they must run in the same order on each render.
  if (unavailable) return null;

  const [latest] = items;
  const count = loaded ? unreadCount : liveCount;
  const describe = () => {
    // Errors come before the loading check: an inbox that failed before it was loaded would
    // otherwise read as still loading.
    if (error === 'read') return t('social.liveInboxReadFailed');
    if (error === 'load') return t('social.liveInboxLoadFailed');
    if (!loaded) return t('common.loading');
    return latest
      ? t('social.liveInboxSummary', { name: latest.name })
      : t('social.liveInboxEmpty');
  };
  return {
    label: `${t('social.liveInboxTitle')}, ${t('social.liveInboxUnread', { count })}`,
    count,
    status: describe(),
    hasFailed: error !== null,
    latestTime: latest && Date.parse(latest.time),
  };
}
