/*
 * Joins the deployment, the wallet account, the messaging app key and the user into one string,
 * recomputed when either source changes.
 */
import { useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { useNativeImSelector } from '@/im/session/useNativeIm';

/** Whose library is open; empty until that is known. */
export function useNativeImLibraryScope(): string {
  const { accountId } = useSyncExternalStore(
    subscribeWalletCoreSessionScope,
    getWalletCoreSessionScope,
  );
  const appKey = useNativeImSelector((state) => state.payload?.appKey);
  const userId = useNativeImSelector((state) => state.payload?.userId);
  if (!accountId || !appKey || !userId) return '';
  const deployment = isProductionSelfHostedDeployment() ? 'selfhost' : 'legacy';
  // JSON keeps the borders between the parts, so 'a' with 'bc' differs from 'ab' with 'c'.
  return JSON.stringify([deployment, accountId, appKey, userId]);
}
