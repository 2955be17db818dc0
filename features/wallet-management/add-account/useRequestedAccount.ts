/*
 * Links a route parameter to the add-account flow through an effect.
 */
import { useEffect, useRef } from 'react';
import type { WalletManagementGroup } from '../list/selectWalletManagementGroups';

/** Starts the account that the route asks for, once its wallet is listed. */
export function useRequestedAccount(
  walletId: string,
  groups: readonly WalletManagementGroup[],
  start: (walletId: string, derivationIndex: number) => void,
): void {
  const started = useRef<string>(undefined);
  const group = groups.find(({ wallet, canAddAccount }) => canAddAccount && wallet.id === walletId);
  useEffect(() => {
    // The ref holds the id already started, so a new `groups` array, with new group objects in it,
    // doesn't start the same wallet again.
    if (!group || started.current === group.wallet.id) return;
    started.current = group.wallet.id;
    start(group.wallet.id, group.nextDerivationIndex);
  }, [group, start]);
}
