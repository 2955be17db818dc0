import { skipToken, useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { settleReplacedTxs } from '@/payments/guard/settleReplacedTxs';
import {
  type EvmRecoveryOutcome,
  readRecoveryOutcome,
} from '@/wallet/stuck-payments/readRecoveryOutcome';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { PendingRecoveryData } from './loadPendingTransactions';

const INTERVAL_MS = 5_000;

export interface PendingRecoveryOperation {
  attempt: EvmRecoveryAttempt;
  outcome: EvmRecoveryOutcome;
}

interface Watch {
  scopeKey: string;
  scopeForCurrent: () => EvmRecoveryScope;
  /** Sent from this page; else the last replacement of all is followed. */
  submitted: EvmRecoveryAttempt | null;
  data: PendingRecoveryData | undefined;
  isWatched: boolean;
  refresh: () => void;
}

/** Follows a replacement until it is settled. */
export function useRecoveryOperation(watch: Watch): PendingRecoveryOperation | null {
  const { scopeKey, scopeForCurrent, submitted, data, isWatched, refresh } = watch;
  const attempt = submitted ?? data?.attempts.at(-1);
  const isEarlier = attempt !== submitted && (attempt?.nonce ?? 0) < (data?.latestNonce ?? 0);
  const { data: outcome = 'pending' } = useQuery({
    queryKey: ['wallet-recovery-outcome', scopeKey, attempt?.txHash],
    queryFn: attempt
      ? async () => {
          const scope = scopeForCurrent();
          const read = await readRecoveryOutcome(scope, attempt);
          // The user may go and look: the history must say the same. Its follower tries again.
          if (isSettled(read)) await settleReplacedTxs(scope, [attempt]).catch(() => false);
          scope.requireCurrent();
          return read;
        }
      : skipToken,
    enabled: isWatched,
    staleTime: 0,
    gcTime: 0,
    retry: false,
    refetchInterval: ({ state }) => {
      // A node that has forgotten who used up the nonce won't remember.
      const isForgotten = isEarlier && state.data === 'replaced_unknown';
      return isForgotten || isSettled(state.data) ? false : INTERVAL_MS;
    },
    refetchOnWindowFocus: false,
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer that changes.
  useEffect(() => {
    if (outcome !== 'pending') refresh();
  }, [outcome]);

  // The nonce is used up, and a node that has forgotten by whom is no reason for alarm.
  if (!attempt || (isEarlier && !isSettled(outcome))) return null;
  const hasArrived = data?.items.some(({ hash }) => hash === attempt.txHash);
  return { attempt: hasArrived ? { ...attempt, stage: 'submitted' } : attempt, outcome };
}

function isSettled(outcome: EvmRecoveryOutcome | undefined): boolean {
  return outcome !== undefined && outcome !== 'pending' && outcome !== 'replaced_unknown';
}
