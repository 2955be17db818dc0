/*
 * Holds the state of one post's page in a small store and lets the page load, mark, delete or
 * report the post. Loading goes straight through run(), which admits one operation at a time and
 * turns failures into state; the changes go through mutate() first, which needs a loaded post.
 * Writes pass through change(), which drops them once isCurrent() gives false. The mention targets
 * are read beside all this, under a guard of their own.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialPosts';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { ImMentionTarget } from '@/im/model/social/mentionTarget';
import { countComment, type ImSocialPost } from '@/im/model/social/socialPost';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { listImMentionTargets } from '@/im/requests/social/mentionTargets';
import { getImSocialPost, isImSocialPostUnavailable } from '@/im/requests/social/posts';
import { deleteImSocialPost, reportImSocialPost } from '@/im/requests/socialFeed';
import { t } from '@/ui/i18n/t';
import { messagingErrorText } from '../messagingErrorText';
import { type SocialPostMark, toggleSocialPost } from './toggleSocialPost';

interface SocialPostState {
  readonly post: ImSocialPost | null;
  readonly following: readonly ImMentionTarget[];
  readonly loading: boolean;
  /** The user is changing it. */
  readonly busy: boolean;
  /** There is no such post. */
  readonly unavailable: boolean;
  readonly error: string | null;
}

/** One post, for as long as its page is in front. One thing happens to it at a time. */
export function createSocialPost(postId: number, isCurrent: () => boolean) {
  // Loading is true from the start, so the page shows no empty state before load() is called.
  const store = createStore<SocialPostState>(() => ({
    post: null,
    following: [],
    loading: true,
    busy: false,
    unavailable: false,
    error: null,
  }));
  const { getState } = store;
  let isRunning = false;
  let isFollowingAsked = false;

  const change = (changes: Partial<SocialPostState>) => {
    if (isCurrent()) store.setState(changes);
  };
  const scope: ImRequestScope = {
    // Handed along with the requests, so that they can stop by an error once the page was left.
    // run() then drops that error, as it logs and shows only while the page is current.
    requireCurrent: () => {
      if (!isCurrent()) throw new Error('Social post request is no longer current');
    },
  };

  async function run(act: () => Promise<void>): Promise<boolean> {
    // A second call is refused, not queued. The flag is set before anything is awaited, so two
    // presses in a row can't both pass.
    if (!isCurrent() || isRunning) return false;
    isRunning = true;
    let isDone = false;
    try {
      await act();
      // False as well when the work succeeded but the page was left before it ended.
      isDone = isCurrent();
    } catch (error) {
      // A missing post is an outcome, not an error: it isn't logged, and the error text is
      // cleared.
      if (isImSocialPostUnavailable(error)) change({ post: null, unavailable: true, error: null });
      else if (isCurrent()) {
        captureError(error, { operation: 'native_im_social_post_detail' });
        change({ error: messagingErrorText(error, 'social.postDetailLoadFailed') });
      }
    }
    // Freed whether or not the page is still current, unlike the state below, which is written
    // only while it is.
    isRunning = false;
    change({ loading: false, busy: false });
    return isDone;
  }

  /** Does nothing while no post is shown. */
  async function mutate(act: (post: ImSocialPost) => Promise<void>): Promise<boolean> {
    const { post } = getState();
    if (!post) return false;
    return run(() => {
      // Set inside the run, so that a refused call doesn't touch the flags of the one under way.
      change({ busy: true, error: null });
      return act(post);
    });
  }

  /** Once, unless it fails. */
  async function loadFollowing(): Promise<void> {
    if (isFollowingAsked || !isCurrent()) return;
    // Set before the request, so that a second call during it doesn't ask again; a failure takes
    // it back and allows another try.
    isFollowingAsked = true;
    try {
      change({ following: await listImMentionTargets(scope) });
    } catch (error) {
      isFollowingAsked = false;
      if (isCurrent()) captureError(error, { operation: 'native_im_post_mention_targets' });
      change({ error: t('social.unableToLoad') });
    }
  }

  return {
    subscribe: store.subscribe,
    getSnapshot: getState,
    scope,
    load: () =>
      run(async () => {
        // The old post goes before the new one is asked for, so a failed load leaves no post, and
        // changes do nothing until a load succeeds.
        change({ loading: true, post: null, unavailable: false, error: null });
        change({ post: await getImSocialPost(postId, scope) });
      }),
    toggle: (mark: SocialPostMark) =>
      mutate(async (post) => change({ post: await toggleSocialPost(post, mark, scope) })),
    remove: () =>
      mutate(async ({ id }) => {
        // If the post is already gone, this throws and run() sets the same state as below, but the
        // caller gets false.
        await deleteImSocialPost(id, scope);
        change({ post: null, unavailable: true });
      }),
    /** Tells whether the service has taken the report. */
    report: () =>
      mutate(async ({ id }) => {
        await reportImSocialPost(id, 'other', scope);
      }),
    loadFollowing,
    changeCommentCount: (delta: number) => {
      // Takes the post as it is now and doesn't wait for a running operation.
      const { post } = getState();
      if (post) change({ post: countComment(post, delta) });
    },
    setError: (error: string) => change({ error }),
  };
}
