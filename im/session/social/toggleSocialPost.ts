/*
 * Flips one mark of a post on the service and checks that the answer is about that same post.
 */
import { type ImSocialPost, parseImSocialPost } from '@/im/model/social/socialPost';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { toggleImSocialPostFavorite, toggleImSocialPostLike } from '@/im/requests/socialFeed';

export type SocialPostMark = 'like' | 'favorite';

/** Sets or takes back the user's mark, and gives the post as it is then. */
export async function toggleSocialPost(
  { id, liked, favorited }: ImSocialPost,
  mark: SocialPostMark,
  scope?: ImRequestScope,
): Promise<ImSocialPost> {
  // The wanted state is sent, not a bare "toggle": a post with liked false sends true. It follows
  // the post passed in, so repeating the call with the same object asks for the same state.
  const answer =
    mark === 'like'
      ? await toggleImSocialPostLike(id, !liked, scope)
      : await toggleImSocialPostFavorite(id, !favorited, undefined, scope);
  const post = parseImSocialPost(answer);
  // Also catches an answer that can't be parsed, as a missing post has no id to match. Callers can
  // thus replace their post by id without a check.
  if (post?.id !== id) throw new TypeError('Invalid social post mutation result');
  return post;
}
