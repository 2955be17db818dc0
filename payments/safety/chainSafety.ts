import { create } from 'zustand';

/** Off whenever the app starts; no screen turns it on. */
const useChainSafetyFlagStore = create(() => ({ enabled: false }));

/** Whether transactions and addresses may be shown to the security service. */
export function isChainSafetyEnabled(): boolean {
  return useChainSafetyFlagStore.getState().enabled;
}

export function setChainSafetyEnabled(enabled: boolean): void {
  useChainSafetyFlagStore.setState({ enabled });
}

export function useChainSafetyEnabled(): boolean {
  return useChainSafetyFlagStore((state) => state.enabled);
}
