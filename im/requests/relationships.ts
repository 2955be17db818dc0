/*
 * Handles the social side of messaging: follows, followers, friends, blocks and the setting for
 * strangers. Reads share one helper with a time limit, and lists are brought into a common page
 * form. A follow or unfollow takes a longer path than the other changes: its answer is compared
 * with what was asked, and after a failure the relationship is read back before the error is
 * passed on. Most functions take an optional scope, which is handed on to the request.
 */
import { captureError } from '@/api/log/captureError';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { isAbortError } from './abortError';
import { type ImRecord, isCount, recordsIn, toRecord } from './answers';
import { type ImRequestOptions, imRequest } from './imRequest';
import { captureImRequestIdentity, type ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { scopedImRequest } from './scopedImRequest';

const PATH = `${IM_ROOT}/social`;
const READ_MS = 15_000;
const PAGE_SIZE = 20;
const MAX_PAGE_SIZE = 100;

/** A page of people. */
export interface ImSocialUserPage {
  readonly users: readonly ImRecord[];
  readonly totalCount: number;
  readonly hasMore: boolean;
}

export function followImSocialUser(socialUid: string, scope?: ImRequestScope): Promise<ImRecord> {
  // Trimmed here because `changeFollow` compares the id in the answer with this very text.
  return changeFollow(socialUid.trim(), true, scope);
}

export function unfollowImSocialUser(socialUid: string, scope?: ImRequestScope): Promise<ImRecord> {
  return changeFollow(socialUid.trim(), false, scope);
}

/** A change whose outcome is unclear is looked up: what the user wanted may have happened. */
async function changeFollow(
  socialUid: string,
  following: boolean,
  callerScope: ImRequestScope | undefined,
): Promise<ImRecord> {
  // Pinned before the first request, so that the change and its lookup belong to the same user and
  // session.
  const scope = pinToSession(callerScope);
  const isWanted = (relationship: ImRecord) =>
    relationship.socialUid === socialUid && relationship.following === following;
  try {
    const method = following ? 'POST' : 'DELETE';
    const options = { method, json: { socialUid } };
    const relationship = toRecord(await scopedImRequest(scope, `${PATH}/follow`, options));
    // Thrown inside the `try` on purpose: an answer about someone else, or with the wrong state,
    // is looked up just like a failed request.
    if (!isWanted(relationship)) throw new Error('IM follow response mismatch');
    return relationship;
  } catch (failure) {
    // If the user or session has changed meanwhile, this throws in place of `failure`, and nothing
    // is looked up under the new identity.
    scope.requireCurrent();
    // A caller that has given up gets its abort back at once, without a second request.
    if (scope.signal?.aborted || isAbortError(failure)) throw failure;
    const relationship = await readBack(socialUid, scope);
    // The caller sees the first failure, not that of the lookup, as it tells why the change did
    // not go through.
    if (!relationship || !isWanted(relationship)) throw failure;
    // The caller now gets a success, so the log is the only place where this failure still shows.
    captureError(failure, { operation: 'native_im_follow_reconciled' });
    return relationship;
  }
}

async function readBack(socialUid: string, scope: ImRequestScope): Promise<ImRecord | undefined> {
  try {
    return await getImSocialRelationship(socialUid, scope);
  } catch (error) {
    // A changed identity must not be mistaken for a failed lookup, so it throws from here. Other
    // errors are logged and become undefined, which makes `changeFollow` throw its own failure.
    scope.requireCurrent();
    captureError(error, { operation: 'native_im_follow_readback' });
    return undefined;
  }
}

/** The caller's scope, which now also ends with the user and the wallet's session. */
function pinToSession(scope: ImRequestScope | undefined): ImRequestScope {
  // Identity and session are captured now, not when `requireCurrent` runs; later calls compare
  // against this moment.
  const identity = captureImRequestIdentity(`${PATH}/follow`);
  const session = getWalletCoreSessionScope();
  return {
    signal: scope?.signal,
    requireCurrent: () => {
      identity.requireCurrent();
      scope?.requireCurrent();
      if (session !== getWalletCoreSessionScope()) throw new Error('NATIVE_IM_IDENTITY_STALE');
    },
  };
}

/** Gives `socialUid`, `following`, `blocked` and further flags. */
export async function getImSocialRelationship(
  socialUid: string,
  scope?: ImRequestScope,
): Promise<ImRecord> {
  return toRecord(await read('relationship', { socialUid: socialUid.trim() }, scope));
}

export async function listImSocialFollowing(scope?: ImRequestScope): Promise<readonly ImRecord[]> {
  return recordsIn(await read('following', {}, scope), 'users');
}

export async function listImSocialFollowingPage(
  limit = PAGE_SIZE,
  offset = 0,
  scope?: ImRequestScope,
): Promise<ImSocialUserPage> {
  // Refuses before anything is sent. A limit from 1 to 100 passes, so 0 and 101 fail, while an
  // offset of 0 is fine.
  if (!isCount(limit) || limit < 1 || limit > MAX_PAGE_SIZE || !isCount(offset)) {
    throw new Error('Social contact query exceeds request budget');
  }
  const answer = toRecord(await read('following', { limit, offset }, scope));
  // More people than asked for means that the limit was not kept, and such an answer is refused as
  // a whole. An absent `hasMore` is accepted and later read as false.
  const isBounded = Array.isArray(answer.users) && answer.users.length <= limit;
  if (!isBounded || (answer.hasMore !== undefined && typeof answer.hasMore !== 'boolean')) {
    throw new Error('Bounded social contact query is unavailable');
  }
  return toPage(answer);
}

/** All of them where neither bound is given. */
export async function listImSocialFollowers(
  limit?: number,
  offset?: number,
  scope?: ImRequestScope,
): Promise<ImSocialUserPage & { readonly unreadCount: number }> {
  // One bound is enough to ask for a page, and the other gets its default: an offset of 40 alone
  // becomes a limit of 20 from 40 on.
  const isPage = limit !== undefined || offset !== undefined;
  const bounds = isPage ? { limit: limit ?? PAGE_SIZE, offset: offset ?? 0 } : undefined;
  const answer = toRecord(await read('followers', bounds, scope));
  return { ...toPage(answer), unreadCount: countOf(answer.unreadCount) };
}

export function markImSocialFollowersRead(scope?: ImRequestScope): Promise<unknown> {
  return scopedImRequest(scope, `${PATH}/followers/read`, { method: 'POST' });
}

export async function listImSocialFriends(): Promise<readonly ImRecord[]> {
  return recordsIn(await read('friends'), 'users');
}

export async function listImSocialFriendsPage(
  limit = PAGE_SIZE,
  offset = 0,
  scope?: ImRequestScope,
): Promise<ImSocialUserPage> {
  return toPage(toRecord(await read('friends', { limit, offset }, scope)));
}

/** Gives `blockStrangers`. */
export async function getImStrangerPrivacy(): Promise<ImRecord> {
  return toRecord(await imRequest(`${PATH}/privacy`));
}

export async function updateImStrangerPrivacy(blockStrangers: boolean): Promise<ImRecord> {
  const options = { method: 'PUT', json: { blockStrangers } };
  return toRecord(await imRequest(`${PATH}/privacy`, options));
}

export function blockImSocialUser(socialUid: string, scope?: ImRequestScope): Promise<unknown> {
  return changeBlock('POST', socialUid, scope);
}

export function unblockImSocialUser(socialUid: string, scope?: ImRequestScope): Promise<unknown> {
  return changeBlock('DELETE', socialUid, scope);
}

function changeBlock(method: string, socialUid: string, scope: ImRequestScope | undefined) {
  // A failed block goes straight to the caller; unlike a follow, it is not looked up afterwards.
  return scopedImRequest(scope, `${PATH}/block`, { method, json: { socialUid: socialUid.trim() } });
}

function read(
  path: string,
  searchParams?: ImRequestOptions['searchParams'],
  scope?: ImRequestScope,
): Promise<unknown> {
  // The time limit of 15 seconds is set for reads only; the changes here pass none.
  return scopedImRequest(scope, `${PATH}/${path}`, { searchParams, timeout: READ_MS });
}

function toPage(answer: ImRecord): ImSocialUserPage {
  return {
    users: recordsIn(answer, 'users'),
    totalCount: countOf(answer.totalCount),
    hasMore: answer.hasMore === true,
  };
}

/**
 * A missing or malformed count becomes 0, so a 0 does not prove that there is nobody.
 */
function countOf(value: unknown): number {
  return isCount(value) ? value : 0;
}
