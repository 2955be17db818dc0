/*
 * Sends what the user does with a post to the service and carries the outcome into the feed's
 * list. Toggling and removing first claim the post by its id, make their request, rewrite the
 * list, and then end the claim; when the claim is refused, nothing is sent. Reporting takes no
 * claim and leaves the list as it is. Failed requests end in one shared handler, which neither
 * logs nor shows anything once isCurrent() gives false.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialPosts';
import { captureError } from '@/api/log/captureError';
import { countComment, type ImSocialPost } from '@/im/model/social/socialPost';
import { isImSocialPostUnavailable } from '@/im/requests/social/posts';
import { deleteImSocialPost, reportImSocialPost } from '@/im/requests/socialFeed';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { messagingErrorText } from '../messagingErrorText';
import type { SocialFeed } from './socialFeed';
import { type SocialPostMark, toggleSocialPost } from './toggleSocialPost';

/** What the user does with the posts of the list. */
export function createSocialFeedActions(feed: SocialFeed, isCurrent: () => boolean) {
  const { setPosts, change, getSnapshot, beginPostMutation, endPostMutation } = feed;

  function fail(error: unknown, operation: string, fallbackKey: MessageKey): void {
    if (!isCurrent()) return;
    captureError(error, { operation });
    change({ error: messagingErrorText(error, fallbackKey) });
  }

  async function toggle(post: ImSocialPost, mark: SocialPostMark): Promise<void> {
    if (!beginPostMutation(post.id)) return;
    try {
      const updated = await toggleSocialPost(post, mark);
      // The change is a function of the list, not a copy read before the request. A post that has
      // left the list meanwhile isn't put back.
      setPosts((posts) => posts.map((each) => (each.id === updated.id ? updated : each)));
    } catch (error) {
      fail(error, 'native_im_social_toggle', 'social.unableToLoad');
    }
    // Reached after a failed request too, as fail() doesn't rethrow: whoever began the mutation
    // has to end it.
    endPostMutation(post.id);
  }

  async function remove({ id }: ImSocialPost): Promise<void> {
    if (!beginPostMutation(id)) return;
    change({ deletingId: id });
    try {
      await deleteImSocialPost(id).catch((error) => {
        // An earlier request had deleted it, and its answer got lost.
        if (!isImSocialPostUnavailable(error)) throw error;
      });
      // Also reached when the post was already gone; any other error skips this and keeps the post
      // listed.
      setPosts((posts) => posts.filter((post) => post.id !== id));
      if (getSnapshot().openPostId === id) change({ openPostId: null });
    } catch (error) {
      fail(error, 'native_im_social_delete', 'social.postDeleteFailed');
    }
    endPostMutation(id);
    // Clears only its own mark: if deletingId has moved from 5 to 7 meanwhile, the end of 5 leaves
    // 7 standing.
    if (getSnapshot().deletingId === id) change({ deletingId: null });
  }

  /** Tells whether the service has taken the report. */
  async function report({ id }: ImSocialPost): Promise<boolean> {
    if (!isCurrent()) return false;
    change({ reportingId: id });
    let isDone = false;
    try {
      await reportImSocialPost(id, 'other');
      // A report that is answered after the user has left gives false, though the request went
      // through.
      isDone = isCurrent();
    } catch (error) {
      fail(error, 'native_im_social_report', 'social.reportSubmitFailed');
    }
    if (getSnapshot().reportingId === id) change({ reportingId: null });
    return isDone;
  }

  return {
    toggle,
    remove,
    report,
    /** One's own new post comes first. */
    showPublished: (post: ImSocialPost) =>
      setPosts((posts) => [post, ...posts.filter(({ id }) => id !== post.id)]),
    changeCommentCount: (postId: number, delta: number) =>
      setPosts((posts) =>
        posts.map((post) => (post.id === postId ? countComment(post, delta) : post)),
      ),
  };
}
