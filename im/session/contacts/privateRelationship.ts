import type { ImSocialRelationship } from '@/im/model/privateQuota';
import type { ImRecord } from '@/im/requests/answers';
import {
  blockImSocialUser,
  followImSocialUser,
  getImSocialRelationship,
  unblockImSocialUser,
  unfollowImSocialUser,
} from '@/im/requests/relationships';
import { captureImUser } from '../caches/captureImUser';
import {
  getPrivateCacheRevision,
  invalidateNativeImPrivateAccess,
  privateRelationshipCache,
} from '../caches/privateCaches';
import { reconcilePrivateQuota, rememberConfirmedPrivateSend } from './privateQuotaMemory';

// Each key is one of `privateResourceKey`, for the person of the social uid.

/**
 * Brings the relationship into the cache, and gives it. Undefined when it comes too late, and for some seconds
 * after a failure, unless `force` is set.
 */
export async function loadPrivateRelationship(
  key: string,
  socialUid: string,
  force: boolean,
): Promise<ImSocialRelationship | undefined> {
  const read = async () =>
    reconcilePrivateQuota(
      key,
      parseRelationship(await getImSocialRelationship(socialUid), socialUid),
    );
  const isSameUser = captureImUser();
  const revision = getPrivateCacheRevision();
  const relationship = await privateRelationshipCache.load(key, read, force);
  const isDropped = !relationship && revision !== getPrivateCacheRevision() && isSameUser();
  // News of a change, often the user's own, have overtaken the answer.
  return isDropped ? privateRelationshipCache.load(key, read, force) : relationship;
}

/** Nobody needs to wait for it: what the app knows follows the service, whichever screen is gone by then. */
export async function changeFollow(
  key: string,
  socialUid: string,
  following: boolean,
): Promise<void> {
  const change = following ? followImSocialUser : unfollowImSocialUser;
  let relationship: ImSocialRelationship;
  try {
    relationship = parseRelationship(await change(socialUid), socialUid);
  } finally {
    invalidateNativeImPrivateAccess();
  }
  privateRelationshipCache.write(key, relationship);
}

/**
 * The same for a block. What the service makes of the relationship has to be read afterwards; until then
 * somebody who has just been blocked counts as such.
 */
export async function changeBlock(key: string, socialUid: string, blocked: boolean): Promise<void> {
  const held = privateRelationshipCache.peek(key);
  const change = blocked ? blockImSocialUser : unblockImSocialUser;
  try {
    await change(socialUid);
  } finally {
    invalidateNativeImPrivateAccess();
  }
  if (!blocked || !held) return;
  privateRelationshipCache.write(key, {
    ...held,
    blocked,
    following: false,
    friend: false,
    canSend: false,
    remainingMessages: 0,
  });
}

/** For each message that the service has taken. An answer that is on its way then comes too late. */
export function countPrivateSend(key: string): void {
  const held = privateRelationshipCache.peek(key);
  const next = held && rememberConfirmedPrivateSend(key, held);
  if (next && next !== held) privateRelationshipCache.write(key, next);
}

function parseRelationship(answer: ImRecord, socialUid: string): ImSocialRelationship {
  const { canSend, remainingMessages } = answer;
  if (answer.socialUid !== socialUid) throw new Error('IM relationship identity mismatch');
  if (typeof canSend !== 'boolean' || !Number.isSafeInteger(remainingMessages)) {
    throw new Error('IM_PRIVATE_RELATIONSHIP_INVALID');
  }
  return {
    socialUid,
    blocked: answer.blocked === true,
    following: answer.following === true,
    follower: answer.follower === true,
    friend: answer.friend === true,
    canSend,
    remainingMessages: Number(remainingMessages),
  };
}
