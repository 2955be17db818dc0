import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { findRecoveryFailure } from '@/payments/guard/findRecoveryFailure';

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

/** What "pendingTransactions.errors." goes on with for a failure. */
export function errorKey(error: unknown): (typeof KEYS)[number][0] | 'service' | 'network' {
  const failure = findRecoveryFailure(error);
  if (failure instanceof WalletCoreApiError) return 'service';
  if (!(failure instanceof Error)) return 'network';
  return KEYS.find(([, pattern]) => pattern.test(failure.message))?.[0] ?? 'network';
}
