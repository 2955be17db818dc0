import { useAppStore } from '@/wallet/store/appStore';
import type { StoredSelection } from './resolveSelectedAccount';

const { setSelectedWalletId, setSelectedAccount, clearSelectedWallet, setSelectedNetwork } =
  useAppStore.getState();

const ACTIONS = {
  setSelectedWalletId,
  setSelectedAccount,
  clearSelectedWallet,
  setSelectedNetwork,
} as const;

export type WalletSessionActions = typeof ACTIONS;

/** Changes the selection, also from outside components. */
export function getWalletSessionActions(): WalletSessionActions {
  return ACTIONS;
}

/** The selection of this moment. Long work compares it with a fresh one after each wait. */
export function getWalletSessionSnapshot(): StoredSelection {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = useAppStore.getState();
  return { selectedWalletId, selectedAccountId, selectedNetwork };
}

/** Calls back within the change itself; gives a function that ends the subscription. */
export function subscribeWalletSessionSelection(onChange: () => void): () => void {
  return useAppStore.subscribe((state, previous) => {
    const isSame =
      state.selectedWalletId === previous.selectedWalletId &&
      state.selectedAccountId === previous.selectedAccountId &&
      state.selectedNetwork === previous.selectedNetwork;
    if (!isSame) onChange();
  });
}
