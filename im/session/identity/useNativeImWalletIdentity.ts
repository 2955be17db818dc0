import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { ImIdentitySelection } from './candidates';
import {
  createNativeImWalletIdentity,
  type NativeImWalletIdentity,
  type NativeImWalletIdentityState,
} from './walletIdentity';

interface WalletIdentityOptions extends ImIdentitySelection {
  /** Whether a device that is nobody yet may become somebody; on by default. */
  readonly connectDevice?: boolean;
}

export type SelectedImIdentity = NativeImWalletIdentityState &
  Omit<NativeImWalletIdentity, 'state' | 'select' | 'start'>;

/** Who the selected wallet is to messaging, for the one component that runs messaging. */
export function useNativeImWalletIdentity({
  account,
  wallet,
  connectDevice = true,
}: WalletIdentityOptions): SelectedImIdentity {
  const [holder] = useState(createNativeImWalletIdentity);
  const { state, select, start, ...operations } = holder;
  // Before any other effect: requests of the last account must not go on under a new one.
  useLayoutEffect(
    () => select({ account, wallet, connectDevice }),
    [select, account, wallet, connectDevice],
  );
  useLayoutEffect(() => start(), [start]);
  return { ...useStore(state), ...operations };
}
