import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { appState } from '@/platform/app-state/appState';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import type { SendRecoveryDiagnostics } from './discoverForSend';
import { createSendRecovery, type SendRecoveryState } from './sendRecovery';

export interface EvmSendRecovery extends SendRecoveryState {
  /** The shown quote is being worked on. */
  busy: boolean;
  /**
   * Resolves once nothing that the address sent is stuck; else the send must not happen. The screen
   * of the caller, whose turn it is, shows `EvmSendRecoveryDialogs`.
   */
  beforeSend: (scope: EvmRecoveryScope, turn: EvmSendTurn) => Promise<void>;
  /** Goes on with the shown quote. */
  authorize: () => void;
  chooseAction: (action: RecoveryAction) => void;
  submitCredential: (credential: string) => void;
  /** Ends the run, and with it the send. */
  cancel: () => void;
  dismissError: () => void;
  /** Of the last run, for support. */
  readDiagnostics: () => SendRecoveryDiagnostics | null;
}

/** Lets a screen clear the sender's stuck transactions before it sends a new one. */
export function useEvmSendRecovery(): EvmSendRecovery {
  const { selectedWallet, selectedAccount, selectedNetwork } = useSelectedAccount();
  const selectionKey = JSON.stringify([
    selectedWallet?.id,
    selectedAccount?.id,
    selectedAccount?.address,
    selectedNetwork,
  ]);
  const [recovery] = useState(() => createSendRecovery(selectionKey));
  const { beforeSend, submitCredential, cancel, dismissError, readDiagnostics } = recovery;
  const state = useStore(recovery.state);

  useLayoutEffect(() => recovery.selectionChanged(selectionKey), [recovery, selectionKey]);
  useFocusEffect(useCallback(() => recovery.enterScreen(), [recovery]));
  useEffect(
    () =>
      appState.subscribe((status) => {
        if (status !== 'active') cancel();
      }),
    [cancel],
  );

  return {
    ...state,
    busy: state.phase === 'authorizing' || state.phase === 'submitting',
    beforeSend,
    authorize: () => void recovery.authorize(),
    chooseAction: (action) => void recovery.chooseAction(action),
    submitCredential,
    cancel,
    dismissError,
    readDiagnostics,
  };
}
