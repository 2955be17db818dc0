import { lookUp } from '@/api/lookUp';
import '@/ui/i18n/messages/pendingTransactions';
import type { MessageKey } from '@/ui/i18n/messageKeys';

const KEYS: Readonly<Record<string, MessageKey>> = {
  BOX_PAYMENT_USDT_INSUFFICIENT: 'ticketCheckout.usdtInsufficient',
  BOX_PAYMENT_GAS_INSUFFICIENT: 'ticketCheckout.gasInsufficient',
  BOX_PAYMENT_QUOTE_CHANGED: 'ticketCheckout.quoteChanged',
  BOX_PAYMENT_PREFLIGHT_EXPIRED: 'ticketCheckout.quoteChanged',
  BOX_CHECKOUT_CONFIRM_AGAIN: 'ticketCheckout.quoteChanged',
  BOX_CHECKOUT_REFUSED: 'ticketCheckout.refused',
  RECOVERY_SEND_BUSY: 'automaticRecovery.errors.busy',
  WRONG_PIN: 'ticketCheckout.invalidCredential',
  BOX_PAYMENT_INVALID_CREDENTIAL: 'ticketCheckout.invalidCredential',
};

/** What a failed step tells the buyer. */
export function checkoutErrorKey(error: string | null): MessageKey {
  return lookUp(KEYS, error ?? '') ?? 'ticketCheckout.unknown';
}
