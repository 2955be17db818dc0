import { consumeNativeImPrivateQuota, type ImPrivateRelationship } from '@/im/model/privateQuota';
import { clock } from '@/platform/clock/clock';
import { getPrivateCacheRevision, PRIVATE_ACCESS_FRESH_MS } from '../caches/privateCaches';

interface Count {
  readonly remaining: number;
  readonly countedAt: number;
  /** Of all that is known of private chats. */
  readonly revision: number;
}

const MAX_COUNTS = 300;

/** What is left after the sends that the service has confirmed; the oldest first. */
const counts = new Map<string, Count>();

/**
 * The service counts a send a little later than it confirms it: until then its answer allows no more than
 * what is left here. Something else may have raised the allowance, so a count doesn't stand for long.
 */
export function reconcilePrivateQuota<Relationship extends ImPrivateRelationship>(
  key: string,
  relationship: Relationship,
): Relationship {
  const count = counts.get(key);
  if (!count) return relationship;
  const { remaining, countedAt, revision } = count;
  const { blocked, friend, canSend, remainingMessages } = relationship;
  const isCurrent =
    revision === getPrivateCacheRevision() && clock.now() < countedAt + PRIVATE_ACCESS_FRESH_MS;
  const isBehind = !blocked && !friend && canSend && remainingMessages > remaining;
  if (isCurrent && isBehind) {
    return { ...relationship, remainingMessages: remaining, canSend: remaining > 0 };
  }
  counts.delete(key);
  return relationship;
}

/** The relationship after one more message; the same record where nothing is counted. */
export function rememberConfirmedPrivateSend<Relationship extends ImPrivateRelationship>(
  key: string,
  relationship: Relationship,
): Relationship {
  const next = consumeNativeImPrivateQuota(relationship);
  if (next === relationship) return relationship;
  counts.delete(key);
  counts.set(key, {
    remaining: next.remainingMessages,
    countedAt: clock.now(),
    revision: getPrivateCacheRevision(),
  });
  const [oldest] = counts.keys();
  if (counts.size > MAX_COUNTS && oldest !== undefined) counts.delete(oldest);
  return next;
}
