import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { appState } from '@/platform/app-state/appState';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { buildExecutionKey } from './executionScope';
import { createScreenPresence } from './screenPresence';
import { createSwapExecution } from './swapExecution';
import { IDLE_EXECUTION } from './swapExecutionState';

const POLL_MS = 2_200;
const MAX_POLLS = 18;

export type NativeSwapExecution = ReturnType<typeof useNativeSwapExecution>;

interface SwapExecutionOptions {
  userId: string;
  contextKey: string;
  isFocused: boolean;
}

/** One screen's way to carry out swaps. */
export function useNativeSwapExecution({ userId, contextKey, isFocused }: SwapExecutionOptions) {
  const selection = useSelectedAccount();
  const session = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);
  const [presence] = useState(createScreenPresence);
  const authorization = useWalletAuthorization({
    userId,
    requireCurrent: presence.requireAvailable,
  });
  const recovery = useEvmSendRecovery();
  const input = {
    selection,
    userId,
    contextKey,
    authenticate: authorization.authenticate,
    beforeSend: recovery.beforeSend,
    dismissRecoveryError: recovery.dismissError,
    cancelPrompts: () => {
      authorization.cancel();
      recovery.cancel();
    },
  };
  const [execution] = useState(() => createSwapExecution(input, presence.requireAvailable));
  const published = useStore(execution.store);
  const key = buildExecutionKey(input, session);
  const shown = published.key === key ? published : { ...IDLE_EXECUTION, key };

  useLayoutEffect(() => execution.update(input));
  useEffect(() => {
    presence.setFocused(isFocused);
    if (!isFocused) return;
    execution.enter();
    const unsubscribe = appState.subscribe((status) => {
      if (status === 'active') execution.enter();
      else execution.leave();
    });
    return () => {
      unsubscribe();
      presence.setFocused(false);
      execution.leave(true);
    };
  }, [execution, presence, isFocused]);

  const { status, txHash } = shown.state;
  const isOpen = txHash !== undefined && (status === 'pending' || status === 'unknown');
  const isFollowing = useIsAppActive() && isFocused && isOpen;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another swap or verdict is followed anew.
  useEffect(() => {
    if (!isFollowing) return;
    let polls = 0;
    const timer = setInterval(() => {
      if (polls === MAX_POLLS) clearInterval(timer);
      else if (execution.poll()) polls += 1;
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [execution, isFollowing, key, txHash, status]);

  useLookAgain(shown.hasLookFailed && !isOpen, execution.lookQuietly);

  const { isInFront } = presence;
  const { operations } = execution;
  return {
    ...shown,
    ...operations,
    isInFront,
    // Who closes the question in the moment in which it gets the key has refused, too.
    authorization: { ...authorization, cancel: operations.cancel },
    recovery,
  };
}
