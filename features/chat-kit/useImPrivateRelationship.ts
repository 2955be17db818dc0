import { useEffect, useRef, useSyncExternalStore } from 'react';
import type { ImConversationKind } from '@/im/model/conversationKey';
import {
  privateRelationshipCache,
  subscribePrivateCacheChanges,
} from '@/im/session/caches/privateCaches';
import { nativeImResourceScope, privateResourceKey } from '@/im/session/caches/resourceCache';
import {
  countPrivateSend,
  loadPrivateRelationship,
} from '@/im/session/contacts/privateRelationship';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedState } from '@/im/session/useScopedState';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';

/** The service is asked that often only while it hasn't told: later the cache answers for some minutes. */
const READ_MS = 30_000;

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
  const held = useSyncExternalStore(privateRelationshipCache.subscribe, () =>
    privateRelationshipCache.peek(key),
  );
  // Anybody's change empties the cache for a moment: what the user is recording or sending must not end there.
  const [known, setKnown] = useScopedState(key, held);
  if (held && held !== known) setKnown(held);
  const [hasFailed, setFailed] = useScopedState(key, false);
  const listening = useListening();
  const refreshRelationship = useNativeLivePolling({
    roomId: targetUserId,
    scopeKey: JSON.stringify([key, socialUid, listening.isNow]),
    enabled: kind === 'private' && socialUid !== '',
    intervalMs: READ_MS,
    operation: 'native_im_private_relationship',
    load: async (_isValid, forced) => {
      try {
        await loadPrivateRelationship(key, socialUid, forced || listening.hasMissed());
      } catch (error) {
        setFailed(true);
        throw error;
      }
      setFailed(false);
      listening.catchUp();
    },
  });
  useEffect(
    () => subscribePrivateCacheChanges(() => void refreshRelationship()),
    [refreshRelationship],
  );

  return {
    relationship: held ?? known,
    /** The last time that the service was asked. */
    hasFailed,
    /** For each message that the service has taken. */
    consumeSentMessage: () => countPrivateSend(key),
    refreshRelationship,
  };
}

/** Whether notices of changes can arrive; once they couldn't, what was known has to be read anew. */
function useListening() {
  const isActive = useIsAppActive();
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const isNow = isActive && isConnected;
  const wasDeaf = useRef(false);
  useEffect(() => {
    if (!isNow) return;
    return () => {
      wasDeaf.current = true;
    };
  }, [isNow]);
  return {
    isNow,
    hasMissed: () => isNow && wasDeaf.current,
    catchUp: () => {
      if (isNow) wasDeaf.current = false;
    },
  };
}
