/*
 * Fetches one social post by its id and recognises the failure that means it is gone.
 */
import { parseSocialPostId } from '@/im/model/notificationRoutes';
import { type ImSocialPost, parseImSocialPost } from '@/im/model/social/socialPost';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';

const READ_MS = 15_000;
const GONE = 40004;

export async function getImSocialPost(
  postId: number,
  scope?: ImRequestScope,
): Promise<ImSocialPost> {
  const id = parseSocialPostId(postId);
  if (id === null) throw new Error('Invalid social post ID');
  const path = `${IM_ROOT}/social/posts/${id}`;
  const post = parseImSocialPost(await scopedImRequest(scope, path, { timeout: READ_MS }));
  // This also catches an answer that couldn't be parsed, since a missing `post` has no id to
  // compare. An answer about another post is refused rather than shown in place of the one asked
  // for.
  if (post?.id !== id) throw new TypeError('Invalid social post detail');
  return post;
}

/** Whether the service says that there is no such post. */
export function isImSocialPostUnavailable(failure: unknown): boolean {
  return failure instanceof Error && 'code' in failure && failure.code === GONE;
}
