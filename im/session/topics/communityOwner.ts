import { useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { findRealtimeApiOrigin } from '@/im/requests/topics/realtimeApiOrigin';
import { communityPendingOwner } from '@/im/storage/communityPendingIntents';
import { useNativeImSelector } from '../useNativeIm';

/** Whether this deployment keeps writes until they are sure: without that there are no chats and no new topics. */
export function areCommunityWritesAvailable(): boolean {
  return findRealtimeApiOrigin() !== undefined;
}

/** Whose unsure writes are kept on this phone; null while there is nobody, or nowhere to send them. */
export function useCommunityPendingOwner(): string | null {
  const scope = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const origin = findRealtimeApiOrigin();
  return origin && scope.accountId && userId
    ? communityPendingOwner(origin, scope.accountId, userId)
    : null;
}
