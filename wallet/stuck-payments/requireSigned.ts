import {
  type Hex,
  keccak256,
  recoverTransactionAddress,
  serializeTransaction,
  type TransactionSerializable,
  type TransactionSerialized,
} from 'viem';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { row, uint } from './nodeRecords';
import type { PendingEvmTransaction } from './pendingTransaction';
import { pickFeeTerms } from './recoveryTerms';
import { recoveryTransaction } from './recoveryTransaction';

/**
 * Makes sure that the address itself signed what a node says it has sent. Speeding a payment up signs
 * it anew, so a node that lies could have any other one signed.
 */
export async function requireSigned(
  pending: PendingEvmTransaction,
  record: unknown,
): Promise<void> {
  const { r, s, v, yParity } = row(record);
  const request = recoveryTransaction(pending, 'accelerate', pending.gas, pickFeeTerms(pending));
  const signature = { r: r as Hex, s: s as Hex, v: uint(v ?? yParity) };
  const signed = serializeTransaction(request as TransactionSerializable, signature);
  const isOwn =
    keccak256(signed) === pending.hash && isSameHex(await recoverSigner(signed), pending.from);
  if (!isOwn) throw new Error('RECOVERY_HASH_MISMATCH');
}

function recoverSigner(signed: Hex): Promise<string> {
  return recoverTransactionAddress({ serializedTransaction: signed as TransactionSerialized });
}
