import { useAppStore } from '@/wallet/store/appStore';
import type { StoredSelection } from './resolveSelectedAccount';
import { getWalletSessionActions, type WalletSessionActions } from './walletSession';

/** The stored ids and network. `useSelectedAccount` gives the rows that they stand for. */
export function useWalletSession(): StoredSelection {
  return {
    selectedWalletId: useAppStore((state) => state.selectedWalletId),
    selectedAccountId: useAppStore((state) => state.selectedAccountId),
    selectedNetwork: useAppStore((state) => state.selectedNetwork),
  };
}

export function useWalletSessionActions(): WalletSessionActions {
  return getWalletSessionActions();
}
