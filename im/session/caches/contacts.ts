/*
 * Caches the first page of friends and the follower counts, and passes on to the presence cache
 * what a friends page tells of its users. Both resources wrap a chat cache, so callers of one key
 * share a load. Pages at other offsets use the same loader but aren't kept here.
 */
import {
  type ImSocialUserPage,
  listImSocialFollowers,
  listImSocialFollowingPage,
  listImSocialFriendsPage,
} from '@/im/requests/relationships';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { createChatCache } from './chatCache';
import { captureNativeImPresenceWriter } from './presence';

export interface ContactCounts {
  readonly followerCount: number;
  readonly followingCount: number;
}

const FRESH_MS = 30_000;
const RETAIN_MS = 300_000;
const PAGE_SIZE = 30;

/** The first page of the user's friends. The keys of both are those of `nativeImPresenceScope`. */
export const nativeImContactFriends = contactResource((key, scope) =>
  loadNativeImFriendsPage(key, 0, scope),
);
export const nativeImContactCounts = contactResource(loadCounts);

/** A cache that knows where its values come from. */
function contactResource<Value>(load: (key: string, scope: ImRequestScope) => Promise<Value>) {
  const cache = createChatCache<Value>(FRESH_MS, RETAIN_MS);
  const { read, peek, clear, invalidate, subscribeInvalidation } = cache;
  return {
    read,
    peek,
    clear,
    // Takes the key alone, so the value can't be updated from outside: it turns stale and stays
    // only for `peek`.
    invalidate: (key: string) => invalidate(key),
    subscribeInvalidation,
    // The loader gets the scope of the shared load, not the caller's, because the load may go on
    // after this caller has left.
    load: (key: string, scope: ImRequestScope, force = false) =>
      cache.load(key, scope, (shared) => load(key, shared), { force }),
  };
}

export async function loadNativeImFriendsPage(
  presenceScope: string,
  offset: number,
  scope: ImRequestScope,
): Promise<ImSocialUserPage> {
  const reportPresence = captureNativeImPresenceWriter(presenceScope);
  const page = await listImSocialFriendsPage(PAGE_SIZE, offset, scope);
  scope.requireCurrent();
  // An empty page that promises more gives the caller nothing to advance by. An empty page without
  // more is accepted.
  if (page.hasMore && page.users.length === 0) {
    throw new Error('Contact pagination made no progress');
  }
  reportPresence(page.users);
  return page;
}

/** The service tells the counts only with a list. */
async function loadCounts(_key: string, scope: ImRequestScope): Promise<ContactCounts> {
  // If one request fails, both counts fail, so a half-filled result is never cached.
  const [followers, following] = await Promise.all([
    listImSocialFollowers(1, 0, scope),
    listImSocialFollowingPage(1, 0, scope),
  ]);
  return { followerCount: countOf(followers), followingCount: countOf(following) };
}

function countOf({ totalCount, users }: ImSocialUserPage): number {
  // One listed user with a total of 0 gives 1; with a total of 8 it gives 8.
  return Math.max(totalCount, users.length);
}

export function invalidateNativeImContacts(key: string): void {
  nativeImContactCounts.invalidate(key);
  nativeImContactFriends.invalidate(key);
}
