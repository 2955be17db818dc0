import type { PendingRecoveryOperation } from './useRecoveryOperation';

/** What "pendingTransactions.outcomes." goes on with for a replacement. */
export function outcomeKey({ attempt, outcome }: PendingRecoveryOperation) {
  if (outcome !== 'pending') return outcome;
  switch (attempt.stage) {
    case 'signed':
    case 'registered':
      return 'awaitingBroadcast';
    case 'unknown':
      return 'broadcastUnknown';
    case 'submitted':
      return attempt.action === 'cancel' ? 'cancelPending' : 'acceleratePending';
  }
}
