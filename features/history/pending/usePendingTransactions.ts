import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { isEvm } from '@/config/networkFamilies';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { findSigner } from '@/wallet/signing/authorizationScope';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { isSendUncertain } from './errorKey';
import { loadPendingTransactions, type PendingRecoveryData } from './loadPendingTransactions';
import { outcomeKey } from './outcomeKey';
import { createReplacementFlow, type ReplacementFlowInput } from './replacementFlow';
import { type PendingRecoveryOperation, useRecoveryOperation } from './useRecoveryOperation';

const QUERY = 'wallet-pending-recovery';
const REFRESH_MS = 10_000;

export interface PendingRecoveryController {
  query: {
    data?: PendingRecoveryData;
    error: unknown;
    isFetching: boolean;
    refetch: () => void;
  };
  /** An account of an EVM network is selected. */
  supported: boolean;
  canSign: boolean;
  /** A quote or a signing is running. */
  busy: boolean;
  quote: EvmRecoveryQuote | null;
  credential: 'password' | 'pin' | null;
  error: unknown;
  operation: PendingRecoveryOperation | null;
  prepare: (hash: string, action: RecoveryAction) => void;
  authorize: () => void;
  submitCredential: (credential: string) => void;
  dismissCredential: () => void;
  dismissQuote: () => void;
}

/** The selected account's stuck transactions, and the way to cancel or speed them up. */
export function usePendingTransactions(funds: TicketFunds): PendingRecoveryController {
  const selection = useSelectedAccount();
  const account = describeAccount(selection);
  const queryClient = useQueryClient();
  const refresh = () => void queryClient.invalidateQueries({ queryKey: [QUERY] });
  const [flow] = useState(() => createReplacementFlow({ account, funds, items: [], refresh }));
  const { scopeForCurrent } = flow;
  const { isScreenInFront, submitted, ...state } = useStore(flow.state);
  const isAppActive = useIsAppActive();
  const isWatched = isScreenInFront && isAppActive && account !== undefined;
  const scopeKey = JSON.stringify([account, funds.baseUrl, funds.session?.userId]);

  useFocusedEffect(flow.enterScreen, scopeKey);
  const query = useQuery({
    queryKey: [QUERY, scopeKey],
    queryFn: ({ signal }) => {
      const scope = scopeForCurrent();
      const requireCurrent = () => {
        if (signal.aborted) throw new Error('RECOVERY_SCOPE_CHANGED');
        scope.requireCurrent();
      };
      return loadPendingTransactions({ ...scope, requireCurrent });
    },
    enabled: isWatched,
    staleTime: 0,
    gcTime: 0,
    retry: false,
    refetchInterval: REFRESH_MS,
    refetchOnWindowFocus: false,
  });
  const { data } = query;
  useLayoutEffect(() => flow.update({ account, funds, items: data?.items ?? [], refresh }));
  const operation = useRecoveryOperation({
    scopeKey,
    scopeForCurrent,
    submitted,
    data,
    isWatched,
    refresh,
  });

  // What became of the replacement is known, or its nonce is used up and the answer is near.
  const isSendClear =
    operation !== null &&
    operation.attempt.txHash === submitted?.txHash &&
    (outcomeKey(operation) !== 'broadcastUnknown' ||
      operation.attempt.nonce < (data?.latestNonce ?? 0));

  return {
    ...state,
    error: isSendClear && isSendUncertain(state.error) ? null : state.error,
    query: {
      data,
      error: isDeparture(query.error) ? null : query.error,
      isFetching: query.isFetching,
      refetch: refresh,
    },
    supported: account !== undefined,
    canSign: account !== undefined && findSigner(selection) !== undefined,
    operation,
    prepare: (hash, action) => void flow.prepare(hash, action),
    authorize: () => void flow.authorize(),
    submitCredential: (credential) => void flow.submitCredential(credential),
    dismissCredential: flow.dismissCredential,
    dismissQuote: flow.dismissQuote,
  };
}

function describeAccount({
  selectedWallet,
  selectedAccount,
  selectedNetwork,
}: ReturnType<typeof useSelectedAccount>): ReplacementFlowInput['account'] {
  if (!selectedWallet || !selectedAccount || !selectedNetwork || !isEvm(selectedNetwork)) {
    return undefined;
  }
  const { id: accountId, address } = selectedAccount;
  return { walletId: selectedWallet.id, accountId, address, network: selectedNetwork };
}

/** Whoever left while the list was loading need not read that it failed. */
function isDeparture(error: Error | null): boolean {
  return /_SCOPE_CHANGED$/.test(error?.message ?? '');
}
