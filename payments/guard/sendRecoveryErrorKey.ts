/*
 * Chooses the message shown for a failed recovery. The failure is first looked for in the error
 * that was caught, then its message is used as a code in a fixed table, and codes the table does
 * not hold get the general network text.
 */
import { lookUp } from '@/api/lookUp';
import '@/ui/i18n/messages/pendingTransactions';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { findRecoveryFailure } from './findRecoveryFailure';

/**
 * Several codes may share one text where the user is told the same: a pool that is too large reads
 * like an incomplete discovery, and a wrong PIN like an invalid credential. A new code needs an
 * entry here, or it is shown as a network problem.
 */
const KEYS: Readonly<Record<string, MessageKey>> = {
  RECOVERY_BUSY: 'automaticRecovery.errors.busy',
  RECOVERY_SEND_BUSY: 'automaticRecovery.errors.busy',
  RECOVERY_AUTH_CANCELLED: 'automaticRecovery.errors.cancelled',
  RECOVERY_WAIT_TIMEOUT: 'automaticRecovery.errors.timeout',
  RECOVERY_DISCOVERY_INCOMPLETE: 'automaticRecovery.errors.incomplete',
  RECOVERY_POOL_TOO_LARGE: 'automaticRecovery.errors.incomplete',
  RECOVERY_TRANSACTION_CONFLICT: 'automaticRecovery.errors.conflict',
  RECOVERY_PREVIOUS_FAILED: 'automaticRecovery.errors.failed',
  RECOVERY_WINNER_UNKNOWN: 'automaticRecovery.errors.unknown',
  RECOVERY_SCOPE_CHANGED: 'automaticRecovery.errors.scopeChanged',
  RECOVERY_ORIGINAL_CONFIRMED: 'automaticRecovery.errors.oldSucceeded',

  RECOVERY_NONCE_GAP: 'pendingTransactions.errors.nonce',
  RECOVERY_NONCE_BLOCKED: 'pendingTransactions.errors.nonce',
  RECOVERY_NONCE_CHANGED: 'pendingTransactions.errors.nonce',
  NONCE_ALREADY_CONFIRMED: 'pendingTransactions.errors.nonce',
  RECOVERY_TRANSACTION_CHANGED: 'pendingTransactions.errors.nonce',
  RECOVERY_INVALID_CREDENTIAL: 'pendingTransactions.errors.credential',
  WRONG_PIN: 'pendingTransactions.errors.credential',
  RECOVERY_BALANCE_INSUFFICIENT: 'pendingTransactions.errors.gas',
  RECOVERY_QUOTE_EXPIRED: 'pendingTransactions.errors.quote',
  RECOVERY_QUOTE_STALE: 'pendingTransactions.errors.quote',
  RECOVERY_FUNDING_LOGIN_REQUIRED: 'pendingTransactions.errors.funding',
  RECOVERY_PAYMENT_UNSUPPORTED: 'pendingTransactions.errors.funding',
  RECOVERY_FUNDING_TRACKING_REQUIRED: 'pendingTransactions.errors.funding',
  RECOVERY_FUNDING_HASH_MISMATCH: 'pendingTransactions.errors.service',
  RECOVERY_GIFT_HASH_MISMATCH: 'pendingTransactions.errors.service',
  RECOVERY_BROADCAST_UNKNOWN: 'pendingTransactions.errors.broadcast',
  RECOVERY_CHAIN_UNSUPPORTED: 'pendingTransactions.errors.unsupported',
  RECOVERY_TYPE_UNSUPPORTED: 'pendingTransactions.errors.unsupported',
  RECOVERY_WALLET_CANNOT_SIGN: 'pendingTransactions.errors.unsupported',
  RECOVERY_WALLET_UNAVAILABLE: 'pendingTransactions.errors.unsupported',
};

/** The text for a failed recovery, and for what a sender itself may run into on the way. */
export function sendRecoveryErrorKey(error: unknown): MessageKey {
  const failure = findRecoveryFailure(error);
  // The message must be exactly the code. Words added around it would miss the table and lead to
  // the network text.
  const code = failure instanceof Error ? failure.message : '';
  // For example, RECOVERY_NONCE_GAP gives the nonce text, while a failure from elsewhere with an
  // ordinary sentence as its message falls through to the last key.
  return lookUp(KEYS, code) ?? 'pendingTransactions.errors.network';
}
