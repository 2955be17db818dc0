import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { consumeNativeImPrivateQuota, type ImPrivateRelationship } from '@/im/model/privateQuota';
import type { ImRecord } from '@/im/requests/answers';
import { getImSocialRelationship } from '@/im/requests/relationships';
import { privateRelationshipCache } from '@/im/session/caches/privateCaches';
import { nativeImResourceScope, privateResourceKey } from '@/im/session/caches/resourceCache';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';

/** How the user stands to the other person of a private chat; undefined until the service has told. */
export function useImPrivateRelationship(
  kind: ImConversationKind,
  socialUid: string,
  targetUserId: string,
) {
  const scope = useNativeImSelector(({ session, payload }) =>
    nativeImResourceScope(session.generationRef.current, payload?.userId ?? ''),
  );
  const key = privateResourceKey(scope, targetUserId);
  const record = useSyncExternalStore(privateRelationshipCache.subscribe, () =>
    privateRelationshipCache.peek(key),
  );

  async function refreshRelationship(force = true): Promise<void> {
    if (kind !== 'private' || !socialUid) return;
    try {
      await privateRelationshipCache.load(key, () => getImSocialRelationship(socialUid), force);
    } catch (error) {
      captureError(error, { operation: 'native_im_private_relationship' });
    }
  }
  const isFocused = useNativeImSceneFocus();
  const readAnew = useEffectEvent(() => refreshRelationship(false));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each names another relationship.
  useEffect(() => {
    if (isFocused) void readAnew();
  }, [isFocused, key, socialUid]);

  /** For each message that the service has taken. */
  function consumeSentMessage(): void {
    const held = privateRelationshipCache.peek(key);
    const relationship = parseRelationship(held);
    if (!relationship) return;
    const next = consumeNativeImPrivateQuota(relationship);
    if (next !== relationship) privateRelationshipCache.write(key, { ...held, ...next });
  }

  return {
    relationship: kind === 'private' ? parseRelationship(record) : undefined,
    consumeSentMessage,
    refreshRelationship,
  };
}

function parseRelationship(record: ImRecord | undefined): ImPrivateRelationship | undefined {
  if (!record) return undefined;
  const { canSend, remainingMessages } = record;
  const isKnown = typeof canSend === 'boolean' && Number.isSafeInteger(remainingMessages);
  if (!isKnown) return undefined;
  return {
    blocked: record.blocked === true,
    following: record.following === true,
    follower: record.follower === true,
    friend: record.friend === true,
    canSend,
    remainingMessages: Number(remainingMessages),
  };
}
