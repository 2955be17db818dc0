/*
 * Makes one holder of identity wallets for the mounted component, activates it while the screen
 * has focus, and joins its two stores into one result. The holder's own store supplies the
 * identity, while `proof` has a store of its own, whose fields are spread beside the two
 * credential callbacks.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { getRegisteredImIdentityCandidates } from '@/im/session/identity/candidates';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { createIdentityWallets } from './identityWallets';

/** The messaging identity with its wallets, and those of this phone that it could get. */
export function useNativeImIdentityWallets(onBound: () => void) {
  // The holder made on the first render is kept, and with it the `onBound` of that render: one
  // passed later is not picked up.
  const [holder] = useState(() => createIdentityWallets(onBound));
  const { activate, reload, bind, proof } = holder;
  const isFocused = useIsFocused();
  // Whatever `activate` returns goes to React as the cleanup, due on losing focus and on
  // unmounting.
  useEffect(() => (isFocused ? activate() : undefined), [isFocused, activate]);

  const { data, loading, failed } = useStore(holder.state);
  const proofState = useStore(proof.state);
  const accounts = useWalletSessionWalletAccounts();
  const wallets = useWalletSessionWallets();
  // A `null` identity counts as unsupported further down; while there is no data yet, both flags
  // are false.
  const isDevice = data?.identity?.deviceIdentity === true;
  return {
    identity: data?.identity,
    loading,
    failed,
    unsupported: data?.identity === null,
    isDevice,
    candidates: isDevice
      ? getRegisteredImIdentityCandidates(accounts, wallets, data.registered)
      : [],
    reload,
    bind,
    proof: {
      ...proofState,
      submitCredential: proof.submitCredential,
      closeCredentialModal: proof.closeCredentialModal,
    },
  };
}

export type ShownIdentityWallets = ReturnType<typeof useNativeImIdentityWallets>;
