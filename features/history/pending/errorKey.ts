import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { findRecoveryFailure } from '@/payments/guard/findRecoveryFailure';
import type { MessageKey } from '@/ui/i18n/messageKeys';

/** The first that fits counts: a payment that can't be sped up is no matter of the network. */
const KEYS = [
  ['nonce', /NONCE|CONFIRMED|FIRST/],
  ['credential', /CREDENTIAL|WRONG_PIN/],
  ['gas', /INSUFFICIENT|BALANCE/],
  ['quote', /QUOTE|EXPIRED/],
  ['funding', /FUNDING|PAYMENT|REFERENCE|TRACK/],
  ['authCanceled', /AUTH_CANCELLED/],
  ['broadcast', /BROADCAST/],
  ['unsupported', /UNSUPPORTED/],
] as const;

/** The page's text for a failure. */
export function errorKey(error: unknown): MessageKey {
  const failure = findRecoveryFailure(error);
  if (failure instanceof WalletCoreApiError) return 'pendingTransactions.errors.service';
  const code = failure instanceof Error ? failure.message : '';
  if (code === 'RECOVERY_SEND_BUSY') return 'automaticRecovery.errors.busy';
  const kind = KEYS.find(([, pattern]) => pattern.test(code))?.[0] ?? 'network';
  return `pendingTransactions.errors.${kind}`;
}

/** The replacement may have arrived all the same. */
export function isSendUncertain(error: unknown): boolean {
  return errorKey(error) === 'pendingTransactions.errors.broadcast';
}
