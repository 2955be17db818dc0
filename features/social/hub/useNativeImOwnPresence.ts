/*
 * Tells whether the user appears online and whether they hide it. The hook returns nothing from
 * its request directly: the load writes the answer into the account's presence cache, and the
 * returned values are read from a snapshot of that cache. A change in the private caches asks for
 * a fresh load.
 */
import { useEffect } from 'react';
import { getImSocialPresence } from '@/im/requests/presence';
import { captureNativeImPresenceWriter, readNativeImPresence } from '@/im/session/caches/presence';
import { subscribePrivateCacheChanges } from '@/im/session/caches/privateCaches';
import { useNativeImPresenceSnapshot } from '@/im/session/caches/useNativeImPresenceSnapshot';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';

export interface OwnPresence {
  /** Null where nobody knows, or may know. */
  readonly online: boolean | null;
  /** The user shows it to nobody. */
  readonly hidden: boolean;
}

/** Whether others see the user online. */
export function useNativeImOwnPresence(socialUid: string): OwnPresence {
  const scope = useNativeImAccountKey();
  // Empty while there is no payload, which keeps the polling below disabled.
  const userId = useNativeImSelector(({ payload }) => payload?.userId ?? '');
  const isCurrent = useNativeImOperationScope('own-presence');
  const presence = useNativeImPresenceSnapshot(scope);
  const refresh = useNativeLivePolling({
    roomId: 'own-presence',
    scopeKey: `${scope}:${socialUid}`,
    enabled: userId !== '' && socialUid !== '',
    intervalMs: null,
    operation: 'native_im_own_presence',
    // Asked before the request and again after it, since the account or the screen's scope may
    // change while it is under way.
    load: async (isValid) => {
      const isWanted = () => isValid() && isCurrent();
      if (!isWanted()) return;
      // Taken before the request, so the report goes through a writer that was captured for the
      // scope the request began in.
      const report = captureNativeImPresenceWriter(scope);
      const { online, onlineVisible, ...answer } = await getImSocialPresence(socialUid);
      // An answer about another socialUid is dropped, or it would be stored under this user's ids.
      if (!isWanted() || answer.socialUid !== socialUid) return;
      report([{ userId, socialUid, online, onlineVisible }]);
    },
  });
  // What the user allows others to see may have changed.
  useEffect(() => subscribePrivateCacheChanges(() => void refresh()), [refresh]);
  // Only a known false counts as hidden; with no entry in the cache, hidden is false.
  return {
    online: readNativeImPresence(presence, { userId, socialUid }),
    hidden: presence.get(`user:${userId}`)?.onlineVisible === false,
  };
}
