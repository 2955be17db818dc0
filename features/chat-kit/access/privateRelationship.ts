import type { ImPrivateRelationship } from '@/im/model/privateQuota';
import type { ImRecord } from '@/im/requests/answers';
import { getImSocialRelationship } from '@/im/requests/relationships';
import { privateRelationshipCache } from '@/im/session/caches/privateCaches';
import { reconcilePrivateQuota, rememberConfirmedPrivateSend } from './privateQuotaMemory';

/** Brings the relationship into the cache under the key, which is one of `privateResourceKey`. */
export async function loadPrivateRelationship(
  key: string,
  socialUid: string,
  force: boolean,
): Promise<void> {
  const read = async () =>
    reconcilePrivateQuota(key, parseRelationship(await getImSocialRelationship(socialUid)));
  await privateRelationshipCache.load(key, read, force);
}

/** For each message that the service has taken. An answer that is on its way then comes too late. */
export function countPrivateSend(key: string): void {
  const held = privateRelationshipCache.peek(key);
  const next = held && rememberConfirmedPrivateSend(key, held);
  if (next && next !== held) privateRelationshipCache.write(key, next);
}

function parseRelationship(answer: ImRecord): ImPrivateRelationship {
  const { canSend, remainingMessages } = answer;
  if (typeof canSend !== 'boolean' || !Number.isSafeInteger(remainingMessages)) {
    throw new Error('IM_PRIVATE_RELATIONSHIP_INVALID');
  }
  return {
    blocked: answer.blocked === true,
    following: answer.following === true,
    follower: answer.follower === true,
    friend: answer.friend === true,
    canSend,
    remainingMessages: Number(remainingMessages),
  };
}
