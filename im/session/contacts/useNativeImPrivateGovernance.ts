import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/privateRequests';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import type { ImPrivateDecision } from '@/im/requests/privateGovernance';
import type { ImPrivateGovernance } from '@/im/requests/privateGovernanceRecords';
import { appState } from '@/platform/app-state/appState';
import { t } from '@/ui/i18n/t';
import { PRIVATE_ACCESS_FRESH_MS, privateGovernanceCache } from '../caches/privateCaches';
import { nativeImResourceScope, privateResourceKey } from '../caches/resourceCache';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useImCapabilities } from '../useImCapabilities';
import { useNativeImSelector } from '../useNativeIm';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import { createPrivateGovernance, type PrivateGovernanceHolder } from './privateGovernance';

/** What the user and somebody else allow each other, and how the user decides about it. */
export interface NativeImPrivateGovernance {
  /** The service offers all this. */
  readonly supported: boolean;
  /** The service is known to be older than all this. */
  readonly legacy: boolean;
  /** Undefined while nothing is known. */
  readonly state: ImPrivateGovernance | undefined;
  readonly loading: boolean;
  /** A decision is being sent. */
  readonly busy: boolean;
  /** For the user; empty for none. */
  readonly error: string;
  /** Asks the service, unless told that a fresh record will do. */
  readonly reload: (force?: boolean) => Promise<void>;
  readonly decide: (action: ImPrivateDecision['action']) => Promise<void>;
  /** Whether work that began with this still counts. */
  readonly isCurrent: () => boolean;
}

/** Kept fresh while the calling screen is in front. Without a user, nothing is asked. */
export function useNativeImPrivateGovernance(targetUserId: string): NativeImPrivateGovernance {
  const { governanceVersion } = useImCapabilities();
  const isCurrent = useNativeImOperationScope(`private-governance:${targetUserId}`);
  const isFocused = useNativeImSceneFocus();
  const key = useNativeImSelector(({ session, payload }) =>
    privateResourceKey(
      nativeImResourceScope(session.generationRef.current, payload?.userId ?? ''),
      targetUserId,
    ),
  );
  const holder = useScopedObject(isCurrent, () =>
    createPrivateGovernance(targetUserId, key, isCurrent),
  );

  const supported = governanceVersion === 1;
  const isWatching = supported && isFocused && targetUserId !== '';
  const { loading, busy, error } = useSyncExternalStore(holder.subscribe, holder.getRecord);
  const known = useSyncExternalStore(privateGovernanceCache.subscribe, () =>
    privateGovernanceCache.peek(key),
  );
  useEffect(() => (isWatching ? keepFresh(holder) : undefined), [holder, isWatching]);
  useReloadOnReconnect(holder, isWatching);

  const state = supported ? known : undefined;
  return {
    supported,
    legacy: governanceVersion === 0,
    state,
    loading: governanceVersion === null || (supported && loading && !state),
    busy,
    error: error ? t(error) : '',
    reload: holder.load,
    decide: async (action) => {
      if (isFocused) await holder.decide(action);
    },
    isCurrent,
  };
}

/** Gives the function that ends it. */
function keepFresh(holder: PrivateGovernanceHolder): () => void {
  const whenInFront = (run: () => Promise<void>) => () => {
    if (appState.current() === 'active') void run();
  };
  const refresh = whenInFront(() => holder.load(false));
  refresh();
  const timer = setInterval(refresh, PRIVATE_ACCESS_FRESH_MS);
  const ends = [
    appState.subscribe(whenInFront(() => holder.load())),
    privateGovernanceCache.subscribe(whenInFront(holder.refill)),
  ];
  return () => {
    clearInterval(timer);
    for (const end of ends) end();
    holder.leave();
  };
}

/** Notices of changes may have been missed meanwhile. */
function useReloadOnReconnect(holder: PrivateGovernanceHolder, isWatching: boolean): void {
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const wasConnected = useRef(isConnected);
  useEffect(() => {
    const isBack = isConnected && !wasConnected.current;
    wasConnected.current = isConnected;
    if (isBack && isWatching) void holder.load();
  }, [holder, isConnected, isWatching]);
}
