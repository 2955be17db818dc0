/*
 * Turns whatever a failed transfer threw into one line for the user. Errors of the service are
 * sorted out first, then those of the send recovery by their prefix, then the known codes by
 * table; the rest get a general message.
 */
import { lookUp } from '@/api/lookUp';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { sendRecoveryErrorKey } from '@/payments/guard/sendRecoveryErrorKey';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { Translate } from '@/ui/i18n/t';
import '@/ui/i18n/messages/ticketTransfer';

/**
 * The keys are the exact messages of thrown errors. If one is renamed where it is thrown, nothing
 * fails here: the user just gets the general text.
 */
const KEYS: Readonly<Record<string, MessageKey>> = {
  TICKET_USDT_DEPOSIT_GAS_INSUFFICIENT: 'ticketTransfer.errors.gas',
  TICKET_USDT_DEPOSIT_BALANCE_INSUFFICIENT: 'ticketTransfer.errors.balance',
  TICKET_USDT_DEPOSIT_RPC_UNAVAILABLE: 'ticketTransfer.errors.network',
  TICKET_USDT_DEPOSIT_BROADCAST_UNKNOWN: 'ticketTransfer.errors.broadcast',
  TICKET_USDT_DEPOSIT_OVERTAKEN: 'ticketTransfer.errors.overtaken',
  TICKET_USDT_DEPOSIT_PURCHASE_FIRST: 'ticketTransfer.errors.purchaseFirst',
  TICKET_USDT_DEPOSIT_QUOTE_CHANGED: 'ticketTransfer.errors.quote',
  TICKET_USDT_DEPOSIT_AUTH_CANCELLED: 'ticketTransfer.errors.canceled',
  TICKET_USDT_DEPOSIT_INVALID_CREDENTIAL: 'ticketTransfer.errors.credential',
  TICKET_USDT_DEPOSIT_WALLET_CANNOT_SIGN: 'ticketTransfer.errors.wallet',
  TICKET_USDT_FUNDING_INTENT_INVALID: 'ticketTransfer.errors.storage',
  TICKET_USDT_FUNDING_INTENT_CHANGED: 'ticketTransfer.errors.storage',
  TICKET_USDT_FUNDING_INTENT_STORAGE_FAILED: 'ticketTransfer.errors.storage',
  TICKET_USDT_DEPOSIT_STORAGE_INVALID: 'ticketTransfer.errors.storage',
};

/** Why USDT could not be moved, in the user's language or in the service's own words. */
export function fundingErrorMessage(error: unknown, t: Translate): string {
  if (error instanceof WalletCoreApiError) return describeServiceError(error, t);
  const code = error instanceof Error ? error.message : '';
  // Tests only the start of the code, so RECOVERY_NONCE_CHANGED is worded by the recovery's own
  // lookup and needs no entry in the table.
  if (/^(RECOVERY_|NONCE_ALREADY_CONFIRMED)/.test(code)) return t(sendRecoveryErrorKey(error));
  return t(lookUp(KEYS, code) ?? 'ticketTransfer.submitError');
}

function describeServiceError(error: WalletCoreApiError, t: Translate): string {
  const code = Number(error.code);
  if (error.isAuthError) return t('ticketTransfer.errors.session');
  // Both limits are exclusive: 40001 to 59999 show the service's own text, 40000 and 60000 don't.
  // A code that isn't numeric becomes NaN, fails both comparisons and gets the general service
  // message.
  return code > 40_000 && code < 60_000 ? error.message : t('ticketTransfer.errors.service');
}
