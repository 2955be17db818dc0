import type { Hex } from 'viem';
import { createEvmClient } from '@/wallet/evm/client';
import { isSuperseded } from '@/wallet/evm/isSuperseded';
import { isTransactionKnown } from '@/wallet/evm/isTransactionKnown';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { readPaymentNonce, readPaymentTransfer } from './paymentNonces';

export type PaymentStanding =
  /** A node has it, or has what took its place. */
  | 'sent'
  /** No node is known to have it: sending the same bytes again can do no harm. */
  | 'unsent'
  /** Another payment has used its nonce for good: it can never be mined, so nothing was paid. */
  | 'overtaken';

/** What a node has taken while the app runs: behind one address stand many, and some lag. */
const takenHashes = new Set<string>();

export function notePaymentTaken(txHash: Hex): void {
  takenHashes.add(txHash);
}

/** What became of a payment that its service waits for and this device has signed. */
export async function readPaymentStanding(
  scope: EvmRecoveryScope,
  txHash: Hex,
): Promise<PaymentStanding> {
  try {
    const { address, network } = scope;
    const client = await createEvmClient(network, { batch: true });
    if (await isTransactionKnown(client, txHash)) return 'sent';
    const nonce = readPaymentNonce(txHash);
    const isLost = (hash: Hex) =>
      nonce === undefined ? false : isSuperseded(client, { address, hash, nonce });
    if (await isLost(txHash)) {
      // Sped up, the money may have left under another hash. What another phone has sped up before, no
      // hash here leads to: the transfer itself tells it from a cancellation or a payment of its own.
      const transfer = readPaymentTransfer(txHash);
      const others = (await listRecoveryAttempts(scope)).filter(
        (attempt) =>
          attempt.nonce === nonce &&
          attempt.action === 'accelerate' &&
          (transfer === null || attempt.intentFingerprint === transfer),
      );
      const areLost = await Promise.all(others.map((attempt) => isLost(attempt.txHash)));
      return areLost.every(Boolean) ? 'overtaken' : 'sent';
    }
  } catch {
    // Nobody can tell: it may not have been sent.
  }
  return takenHashes.has(txHash) ? 'sent' : 'unsent';
}
