/** How the user stands to somebody, and what may be written to them. */
export interface ImPrivateRelationship {
  readonly blocked: boolean;
  readonly following: boolean;
  readonly follower: boolean;
  /** Both follow each other. */
  readonly friend: boolean;
  readonly canSend: boolean;
  /** Negative where nothing limits them. */
  readonly remainingMessages: number;
}

/** The same of a person whom the service tells by their social uid. */
export interface ImSocialRelationship extends ImPrivateRelationship {
  readonly socialUid: string;
}

export type NativeImPrivateQuotaState =
  'blocked' | 'friend' | 'available' | 'exhausted' | 'unfollowed';

export function nativeImPrivateQuotaState(
  relationship: ImPrivateRelationship,
): NativeImPrivateQuotaState {
  const { blocked, canSend, remainingMessages, following, follower } = relationship;
  if (blocked) return 'blocked';
  if (canSend) return remainingMessages < 0 ? 'friend' : 'available';
  return following || follower ? 'exhausted' : 'unfollowed';
}

/** What is left after one more message. */
export function consumeNativeImPrivateQuota<Relationship extends ImPrivateRelationship>(
  relationship: Relationship,
): Relationship {
  const { friend, canSend, remainingMessages } = relationship;
  if (friend || !canSend || remainingMessages < 0) return relationship;
  const left = Math.max(0, remainingMessages - 1);
  return { ...relationship, remainingMessages: left, canSend: left > 0 };
}
