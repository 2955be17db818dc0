import type { Hex } from 'viem';
import { createEvmClient } from '@/wallet/evm/client';
import { readReceipt } from '@/wallet/evm/confirmation';
import { isTransactionKnown } from '@/wallet/evm/isTransactionKnown';
import { readPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { recoveryIntentFingerprint } from '@/wallet/stuck-payments/recoveryTransaction';
import type { DepositPayment } from './depositRecords';
import type { DepositScope } from './prepareDeposit';

export interface DepositTransfer {
  txHash: Hex;
  /** Its block holds it, but it moved nothing. */
  hasFailed: boolean;
}

/** What pays a deposit: the transfer that was signed, or one that sped it up. Null while nobody knows. */
export async function findDepositTransfer(
  scope: DepositScope,
  { network: { network }, order }: DepositPayment,
  signedHash: Hex,
): Promise<DepositTransfer | null> {
  const client = await createEvmClient(network, { batch: true });
  const findMined = async (txHash: Hex) => {
    const receipt = await readReceipt(client, txHash);
    return receipt ? { txHash, hasFailed: receipt.status !== 'success' } : null;
  };
  const signed = await findMined(signedHash);
  if (signed) return signed;

  const nonce = readPaymentNonce(signedHash);
  const attempts = await listRecoveryAttempts({ ...scope, network });
  const replacements = attempts.filter((attempt) => attempt.nonce === nonce);
  if (replacements.length === 0) {
    const isWaiting = await isTransactionKnown(client, signedHash);
    return isWaiting ? { txHash: signedHash, hasFailed: false } : null;
  }
  // Only a block tells which of them it is. A cancellation can be sped up, too: it pays nobody.
  const { to, value, data } = order.intent;
  const fingerprint = recoveryIntentFingerprint({ to, value, input: data });
  for (const { action, intentFingerprint, txHash } of replacements) {
    const isTransfer = action === 'accelerate' && intentFingerprint === fingerprint;
    const mined = isTransfer ? await findMined(txHash) : null;
    if (mined) return mined;
  }
  return null;
}
