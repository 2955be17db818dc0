import { isEvm } from '@/config/networkFamilies';
import { appState } from '@/platform/app-state/appState';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { useAppLockStore } from '@/wallet/vault/appLockStore';

import type { StockSelection } from './useStockSelection';

/** The app is in front and unlocked. */
export function isAppUsable(): boolean {
  const { hasHydrated, isLocked } = useAppLockStore.getState();
  return hasHydrated && !isLocked && appState.current() === 'active';
}

/** Whether the app works with exactly this account, on a network where it can sign for stocks. */
export function isSelectedStockWallet({ walletId, selectedAccountId }: StockSelection): boolean {
  const selection = getWalletSessionSnapshot();
  return (
    selection.selectedWalletId === walletId &&
    selection.selectedAccountId === selectedAccountId &&
    selection.selectedNetwork !== undefined &&
    isEvm(selection.selectedNetwork)
  );
}

export function selectionChanged(): Error {
  return new Error('PELVASTRA_SELECTION_CHANGED');
}
