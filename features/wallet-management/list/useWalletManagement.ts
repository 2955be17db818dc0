/*
 * Keeps which wallet type is on view and which wallets are unfolded, and derives the groups anew
 * from the session's cache at each render. Changing the type also drops the toggles, as they
 * belong to the previous list.
 */
import { useState } from 'react';
import { WalletType } from '@/config/network';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { selectWalletManagementGroups } from './selectWalletManagementGroups';

export type ManagedWalletType = WalletType.HD | WalletType.PRIVATE_KEY;

/** One type of wallet at a time, the first one of each open. */
export function useWalletManagement() {
  const [walletType, setWalletType] = useState<ManagedWalletType>(WalletType.HD);
  // Null means nothing was toggled yet; an empty list means that all were folded.
  const [toggledIds, setToggledIds] = useState<readonly string[] | null>(null);
  const wallets = useWalletSessionWallets();
  const accounts = useWalletSessionWalletAccounts();
  const groups = selectWalletManagementGroups({ wallets, accounts, walletType });

  // The first toggle starts from this default: with A open, toggling B stores A and B.
  const expandedIds = toggledIds ?? groups.slice(0, 1).map(({ wallet }) => wallet.id);
  return {
    walletType,
    groups,
    selectType: (next: ManagedWalletType) => {
      setWalletType(next);
      setToggledIds(null);
    },
    isExpanded: (walletId: string) => expandedIds.includes(walletId),
    toggle: (walletId: string) =>
      setToggledIds(
        expandedIds.includes(walletId)
          ? expandedIds.filter((id) => id !== walletId)
          : [...expandedIds, walletId],
      ),
  };
}
