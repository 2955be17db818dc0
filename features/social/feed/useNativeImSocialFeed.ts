/*
 * Ties one feed object to React: its snapshot drives rendering, and polling calls its `poll` every
 * 15 seconds while no post is open. Notifications about mentions or followed people flag new posts
 * and start a refresh at once.
 */
import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { createSocialFeed } from '@/im/session/social/socialFeed';
import { createSocialFeedActions } from '@/im/session/social/socialFeedActions';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';

const INTERVAL_MS = 15_000;

/** The posts, kept fresh while they can be seen. */
export function useNativeImSocialFeed() {
  const scopeKey = useNativeImAccountKey();
  const isCurrent = useNativeImOperationScope('social-feed');
  // Both are built over one `isCurrent`, and the actions work on the very feed that is subscribed
  // to below.
  const { feed, actions } = useScopedObject(isCurrent, () => {
    const created = createSocialFeed(isCurrent);
    return { feed: created, actions: createSocialFeedActions(created, isCurrent) };
  });
  const state = useSyncExternalStore(feed.subscribe, feed.getSnapshot);
  const refresh = useNativeLivePolling({
    roomId: 'social-feed',
    scopeKey,
    enabled: state.openPostId === null,
    intervalMs: INTERVAL_MS,
    operation: 'native_im_social_feed_refresh',
    load: feed.poll,
  });

  const news = useNativeImSelector(({ businessNotification }) => businessNotification);
  // As an effect event it uses the latest `feed` and `refresh` without making them dependencies of
  // the effect.
  const announce = useEffectEvent(() => {
    feed.change({ hasNewPosts: true });
    void refresh();
  });
  // Depends on `news` alone, so a render with the same notification doesn't announce it again.
  useEffect(() => {
    if (news?.kind === 'social-mention' || news?.kind === 'social-following') announce();
  }, [news]);

  const load = (refreshing = false) => void feed.load(refresh, refreshing);
  return { state, feed, actions, load };
}
