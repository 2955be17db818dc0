import { create } from 'zustand';
import type { Network } from '@/config/network';
import type { NetworkFees } from '@/wallet/transferFee';

interface NetworkFeeState {
  /** Nothing for a network that was not asked yet. */
  networkFees: Partial<Record<Network, NetworkFees>>;
  setNetworkFees: (network: Network, fees: NetworkFees) => void;
  clear: () => void;
}

/** The latest fee quotes. They are never kept: an old price is a wrong price. */
export const useNetworkFeeStore = create<NetworkFeeState>((set) => ({
  networkFees: {},
  setNetworkFees: (network, fees) =>
    set(({ networkFees }) => ({ networkFees: { ...networkFees, [network]: fees } })),
  clear: () => set({ networkFees: {} }),
}));
