/*
 * Finds out which kind of credential unlocks a wallet's payments, and turns a missing answer into
 * `RECOVERY_WALLET_UNAVAILABLE`, so callers need not handle an empty kind.
 */
import { choosePaymentCredential } from '@/wallet/order-payments/choosePaymentCredential';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { SendRecoveryError } from './SendRecoveryError';

/** How the user proves that a replacement is theirs. */
export async function chooseCredential(walletId: string): Promise<PaymentAuthentication['kind']> {
  const kind = await choosePaymentCredential(walletId);
  if (!kind) throw new SendRecoveryError('RECOVERY_WALLET_UNAVAILABLE');
  return kind;
}
