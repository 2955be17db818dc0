/*
 * Maps each submitted deposit whose nonce this device can still read to the standing of its
 * payment.
 */
import type { Hex } from 'viem';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { readPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import { type PaymentStanding, readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';

/** By request id: what became of the payments that the service waits for, where this device has signed them. */
export type DepositStandings = Readonly<Record<string, PaymentStanding>>;

export async function readDepositStandings(
  scope: Omit<EvmRecoveryScope, 'address'>,
  deposits: readonly SocialWalletDepositRecord[],
): Promise<DepositStandings> {
  const signed = deposits.filter(
    ({ status, txHash }) =>
      status === 'submitted' && txHash && readPaymentNonce(txHash) !== undefined,
  );
  // The reads run side by side, and a single failing one rejects the whole result.
  const standings = await Promise.all(
    signed.map(async ({ requestId, payer, txHash }) => {
      // Each standing is read for the deposit's own payer, since the list may hold deposits of
      // several accounts.
      const standing = await readPaymentStanding({ ...scope, address: payer }, txHash as Hex);
      return [requestId, standing] as const;
    }),
  );
  return Object.fromEntries(standings);
}
