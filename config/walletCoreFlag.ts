import { create } from 'zustand';

interface WalletCoreFlag {
  enabled: boolean;
  setEnabled: (enabled: boolean) => void;
}

/** Turns on the optional reports of new wallets and sent transactions; off at every start. */
const useWalletCoreFlagStore = create<WalletCoreFlag>((set) => ({
  enabled: false,
  setEnabled: (enabled) => set({ enabled }),
}));

export function isWalletCoreApiEnabled(): boolean {
  return useWalletCoreFlagStore.getState().enabled;
}

export function useWalletCoreApiEnabled(): boolean {
  return useWalletCoreFlagStore((state) => state.enabled);
}

export function useSetWalletCoreApiEnabled(): (enabled: boolean) => void {
  return useWalletCoreFlagStore((state) => state.setEnabled);
}
