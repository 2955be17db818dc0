/*
 * Picks the text key for a failed deposit step by the message of the error. A signing failure is
 * first looked up by its cause, then by its own message, and whatever the table doesn't list gets
 * the general text.
 */
import { lookUp } from '@/api/lookUp';
import type { MessageKey } from '@/ui/i18n/messageKeys';

const KEYS: Readonly<Record<string, MessageKey>> = {
  BOX_PAYMENT_USDT_INSUFFICIENT: 'pelvastra.deposit.usdt',
  BOX_PAYMENT_GAS_INSUFFICIENT: 'pelvastra.deposit.gas',
  PELVASTRA_DEPOSIT_LEGACY_ACCOUNT: 'pelvastra.deposit.legacyAccount',
  PELVASTRA_DEPOSIT_UNAVAILABLE: 'pelvastra.deposit.notAvailable',
  PELVASTRA_DEPOSIT_NETWORK_DISABLED: 'pelvastra.deposit.walletNetworkDisabled',
  PELVASTRA_DEPOSIT_NETWORK_UNAVAILABLE: 'pelvastra.deposit.walletNetworkDisabled',
  PELVASTRA_DEPOSIT_NETWORK_CHANGED: 'pelvastra.deposit.walletNetworkChanged',
  PELVASTRA_DEPOSIT_WALLET_UNVERIFIED: 'pelvastra.deposit.verifyWallet',
  PELVASTRA_DEPOSIT_EXPIRED: 'pelvastra.deposit.expired',
  RECOVERY_NONCE_BLOCKED: 'pelvastra.deposit.nonce',
  PELVASTRA_DEPOSIT_TX_PENDING: 'pelvastra.deposit.unknown',
  PELVASTRA_DEPOSIT_ORIGINAL_REQUIRED: 'pelvastra.deposit.unknown',
  BOX_PAYMENT_BROADCAST_UNKNOWN: 'pelvastra.deposit.unknown',
  PELVASTRA_DEPOSIT_EARLIER_SENT: 'pelvastra.deposit.earlierSent',
  PELVASTRA_DEPOSIT_TX_REVERTED: 'pelvastra.deposit.reverted',
  BOX_PAYMENT_QUOTE_CHANGED: 'pelvastra.deposit.quoteChanged',
};

/** What a failed step tells the user. */
export function explainDeposit(failure: unknown): MessageKey {
  return keyOf(tellingCause(failure)) ?? keyOf(failure) ?? 'pelvastra.deposit.error';
}

/** What the last check before a signature finds stands inside the failed signature. */
function tellingCause(failure: unknown): unknown {
  // An expiry found just before signing arrives as the cause of BOX_PAYMENT_SIGNING_FAILED;
  // unwrapping it gives the expiry text instead of the general one.
  const isWrapped = failure instanceof Error && failure.message === 'BOX_PAYMENT_SIGNING_FAILED';
  return isWrapped ? failure.cause : failure;
}

function keyOf(error: unknown): MessageKey | undefined {
  // A thrown value that isn't an Error gives undefined, which lets the chain in explainDeposit go
  // on to its fallback.
  return error instanceof Error ? lookUp(KEYS, error.message) : undefined;
}
