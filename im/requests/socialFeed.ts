/*
 * Sends the requests of the social feed: media, posts, likes, favourites, comments and reports.
 * Work on an existing post or comment goes through `onPost` or `onComment`, which build the path
 * and let the caller's scope stop the call or drop a late answer. Uploading media and listing or
 * creating posts take no scope. Media goes up before its post, which then names it in `mediaUrls`.
 */
import { clock } from '@/platform/clock/clock';
import { type ImRecord, toRecord } from './answers';
import { type ImRequestOptions, imRequest } from './imRequest';
import type { ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { scopedImRequest } from './scopedImRequest';
import { uploadImFile } from './uploadImFile';

const PATH = `${IM_ROOT}/social`;
const PAGE_SIZE = 20;

/** Gives `url` and `mediaType`. */
export async function uploadImSocialMedia(uri: string, mimeType: string): Promise<ImRecord> {
  // The extension follows the type in lower case: 'image/PNG' gives '.png', 'video/quicktime'
  // gives '.mp4', and anything else, such as 'image/webp', gives '.jpg'. The type itself is sent
  // as the caller gave it.
  const name = `zant-social-${clock.now()}${extensionOf(mimeType.toLowerCase())}`;
  return toRecord(await uploadImFile(`${PATH}/media`, { uri, name, type: mimeType }));
}

function extensionOf(mimeType: string): string {
  if (mimeType.includes('png')) return '.png';
  return mimeType.includes('video') ? '.mp4' : '.jpg';
}

/** Gives `posts` and the `nextCursor` of the next page. */
export async function listImSocialPosts(
  options: { readonly limit?: number; readonly cursor?: string } = {},
): Promise<ImRecord> {
  const { limit = PAGE_SIZE, cursor } = options;
  // An empty cursor counts as none: the parameter is left out rather than sent empty.
  const searchParams = { limit, ...(cursor && { cursor }) };
  return toRecord(await imRequest(`${PATH}/posts`, { searchParams }));
}

export async function createImSocialPost(
  content: string,
  mentionSocialUids: readonly string[] = [],
  mediaUrls: readonly string[] = [],
): Promise<ImRecord> {
  const json = { content: content.trim(), mediaUrls, mentionSocialUids };
  return toRecord(await imRequest(`${PATH}/posts`, { method: 'POST', json }));
}

export function deleteImSocialPost(
  postId: string | number,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  return onPost(postId, '', { method: 'DELETE' }, scope);
}

export function reportImSocialPost(
  postId: string | number,
  reason: string,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  return onPost(postId, '/report', { method: 'POST', json: { reason } }, scope);
}

/** Gives the post as it is now; so does the next one. */
export function toggleImSocialPostLike(
  postId: string | number,
  liked: boolean,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  // `liked` is the state that is wanted, not the present one: true adds the like, false takes it
  // away.
  return onPost(postId, '/like', { method: liked ? 'POST' : 'DELETE' }, scope);
}

/** `folderId` 0 or none: into no folder. */
export function toggleImSocialPostFavorite(
  postId: string | number,
  favorited: boolean,
  folderId?: number,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  // A folder goes along only when the post is being added: true with folder 7 sends `{ folderId: 7
  // }`, while true with 0, or false with 7, sends no JSON.
  const json = favorited && folderId ? { folderId } : undefined;
  return onPost(postId, '/favorite', { method: favorited ? 'POST' : 'DELETE', json }, scope);
}

/** Gives `comments`. */
export function listImSocialComments(
  postId: string | number,
  limit = PAGE_SIZE,
  offset = 0,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  // Comments are paged by offset, not by cursor like the posts: with the default limit the second
  // page starts at 20.
  return onPost(postId, '/comments', { searchParams: { limit, offset } }, scope);
}

export function createImSocialComment(
  postId: string | number,
  content: string,
  mentionSocialUids: readonly string[] = [],
  scope?: ImRequestScope,
): Promise<ImRecord> {
  const json = { content: content.trim(), mentionSocialUids };
  return onPost(postId, '/comments', { method: 'POST', json }, scope);
}

export function deleteImSocialComment(
  commentId: string | number,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  return onComment(commentId, '', { method: 'DELETE' }, scope);
}

export function reportImSocialComment(
  commentId: string | number,
  reason: string,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  return onComment(commentId, '/report', { method: 'POST', json: { reason } }, scope);
}

/**
 * Being async, it turns a failed scope check into a rejected promise, also for callers that aren't
 * async themselves.
 */
async function onPost(
  postId: string | number,
  action: string,
  options: ImRequestOptions,
  scope: ImRequestScope | undefined,
): Promise<ImRecord> {
  // Encoding keeps an id within one path segment: 'a/b' becomes 'a%2Fb'. `action` is added as it
  // is, because its leading slash must survive; it is empty for the post itself.
  const path = `${PATH}/posts/${encodeURIComponent(postId)}${action}`;
  return toRecord(await scopedImRequest(scope, path, options));
}

async function onComment(
  commentId: string | number,
  action: string,
  options: ImRequestOptions,
  scope: ImRequestScope | undefined,
): Promise<ImRecord> {
  const path = `${PATH}/comments/${encodeURIComponent(commentId)}${action}`;
  return toRecord(await scopedImRequest(scope, path, options));
}
