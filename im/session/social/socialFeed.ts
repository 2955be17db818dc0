import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialFeed';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { type ImSocialPost, parseImSocialPost } from '@/im/model/social/socialPost';
import { mergeSocialPostPage, updateSocialPosts } from '@/im/model/social/socialPostPage';
import { isFilledText, recordsIn } from '@/im/requests/answers';
import { listImSocialPosts } from '@/im/requests/socialFeed';
import { t } from '@/ui/i18n/t';
import { createRowReader } from './createRowReader';

export interface SocialFeedState {
  readonly posts: readonly ImSocialPost[];
  /** Until the first page has come or failed. */
  readonly loading: boolean;
  readonly refreshing: boolean;
  readonly loadingMore: boolean;
  /** The service has posts that the list doesn't show. */
  readonly hasNewPosts: boolean;
  readonly error: string | null;
  /** Whose comments are open: the list rests meanwhile. */
  readonly openPostId: number | null;
  readonly deletingId: number | null;
  readonly reportingId: number | null;
}

export type SocialFeed = ReturnType<typeof createSocialFeed>;

/** Everybody's posts, for one user in one session. What a poll brings never undoes what the user did. */
export function createSocialFeed(isCurrent: () => boolean) {
  const store = createStore<SocialFeedState>(() => ({
    posts: [],
    loading: true,
    refreshing: false,
    loadingMore: false,
    hasNewPosts: false,
    error: null,
    openPostId: null,
    deletingId: null,
    reportingId: null,
  }));
  const { getState } = store;
  const readPosts = createRowReader(parseImSocialPost, 'native_im_social_feed_row');
  /** Posts that the user is changing right now. */
  const mutating = new Set<number>();
  /** Rises with each change by the user: a page that was asked for before it is dropped. */
  let revision = 0;
  /** Of the next page; empty after the last one. */
  let cursor = '';
  let isLoaded = false;
  let isReloadAsked = false;
  /** The one page that may be under way. */
  let request: Promise<unknown> | undefined;

  const change = (changes: Partial<SocialFeedState>) => {
    if (isCurrent()) store.setState(changes);
  };

  async function fetchPage(from?: string) {
    const running = listImSocialPosts({ cursor: from });
    request = running;
    try {
      const answer = await running;
      const { nextCursor } = answer;
      return {
        posts: readPosts(recordsIn(answer, 'posts')),
        nextCursor: isFilledText(nextCursor) ? nextCursor : '',
      };
    } finally {
      request = undefined;
    }
  }

  /** Brings the first page; `isValid` tells whether anybody still waits for it. */
  async function poll(isValid: () => boolean): Promise<void> {
    while (request) {
      await request.catch(() => undefined);
      if (!isValid()) return;
    }
    if (!isValid() || !isCurrent() || mutating.size > 0) return;
    const asked = revision;
    const replaces = !isLoaded || isReloadAsked;
    isReloadAsked = false;
    try {
      const page = await fetchPage();
      const isWanted = asked === revision || !isLoaded;
      if (isValid() && isCurrent() && isWanted) show(page, replaces);
    } catch (error) {
      if (isValid()) change({ error: t('social.contactsUpgradeFeedRefreshFailed') });
      throw error;
    } finally {
      if (isValid()) change({ loading: false, refreshing: false });
    }
  }

  function show(page: Awaited<ReturnType<typeof fetchPage>>, replaces: boolean): void {
    const { posts } = getState();
    if (replaces) {
      // Before the first page, there is only what the user has published meanwhile.
      const shown = isLoaded ? page.posts : mergeSocialPostPage(posts, page.posts);
      cursor = page.nextCursor;
      isLoaded = true;
      store.setState({ posts: shown, hasNewPosts: false, error: null });
      return;
    }
    const hasNewPosts = page.posts.some(({ id }) => !posts.some((post) => post.id === id));
    store.setState({ posts: updateSocialPosts(posts, page.posts), hasNewPosts, error: null });
  }

  /** `refresh` has the poller run at once. */
  async function load(refresh: () => Promise<void>, refreshing = false): Promise<void> {
    if (!isCurrent() || getState().openPostId !== null || mutating.size > 0) return;
    revision += 1;
    isReloadAsked = true;
    store.setState({ refreshing, loading: !isLoaded, error: null });
    await refresh();
    change({ refreshing: false });
  }

  async function loadMore(): Promise<void> {
    const from = cursor;
    if (!isCurrent() || !from || getState().loadingMore || mutating.size > 0) return;
    store.setState({ loadingMore: true });
    // Nobody reaches the end a second time: the page follows on a poll that is under way.
    while (request) await request.catch(() => undefined);
    if (isCurrent() && from === cursor && mutating.size === 0) await append(from);
    change({ loadingMore: false });
  }

  async function append(from: string): Promise<void> {
    const asked = revision;
    try {
      const page = await fetchPage(from);
      if (!isCurrent() || asked !== revision) return;
      cursor = page.nextCursor;
      store.setState({ posts: mergeSocialPostPage(getState().posts, page.posts) });
    } catch (error) {
      if (isCurrent()) captureError(error, { operation: 'native_im_social_feed_more' });
      change({ error: t('social.unableToLoad') });
    }
  }

  function setPosts(update: (posts: readonly ImSocialPost[]) => readonly ImSocialPost[]): void {
    if (!isCurrent()) return;
    revision += 1;
    store.setState({ posts: update(getState().posts) });
  }

  return {
    subscribe: store.subscribe,
    getSnapshot: getState,
    change,
    poll,
    load,
    loadMore,
    setPosts,
    /** False while the post is being changed already. Until `endPostMutation`, no page is asked for. */
    beginPostMutation: (postId: number): boolean => {
      if (!isCurrent() || mutating.has(postId)) return false;
      mutating.add(postId);
      revision += 1;
      return true;
    },
    endPostMutation: (postId: number): void => {
      mutating.delete(postId);
      revision += 1;
    },
  };
}
