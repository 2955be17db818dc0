import {
  type Hex,
  keccak256,
  parseTransaction,
  recoverTransactionAddress,
  type TransactionSerialized,
} from 'viem';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isTransactionHash } from './nodeRecords';
import type { PendingEvmTransaction } from './pendingTransaction';
import type { RecoveryFeeTerms } from './recoveryTerms';
import {
  type RecoveryAction,
  type RecoveryTransaction,
  recoveryIntentFingerprint,
  recoveryTransaction,
} from './recoveryTransaction';

export type RecoveryStage =
  /** Stored, and sent nowhere yet. */
  | 'signed'
  /** An order's service knows of it. */
  | 'registered'
  /** About to be sent, or sent without a clear answer. */
  | 'unknown'
  /** The node has taken it. */
  | 'submitted';

/** A signed replacement in the journal. */
export interface EvmRecoveryRecord {
  readonly version: 1;
  readonly stage: RecoveryStage;
  readonly rawTransaction: Hex;
  /** The stuck transaction belongs to a USDT deposit. */
  readonly fundingTracked: boolean;
  /** The stuck transaction belongs to a box order. */
  readonly giftTracked: boolean;
  readonly txHash: Hex;
  /** Its `candidateHashes` hold every hash that the journal knew for the nonce. */
  readonly original: PendingEvmTransaction;
  readonly originalTxHash: Hex;
  readonly nonce: number;
  readonly action: RecoveryAction;
}

/** What screens see of a record. */
export interface EvmRecoveryAttempt {
  /** Of the replacement. */
  readonly txHash: Hex;
  readonly originalTxHash: Hex;
  readonly nonce: number;
  readonly action: RecoveryAction;
  readonly stage: RecoveryStage;
  readonly intentFingerprint: string;
  readonly candidateHashes: readonly Hex[];
}

export function toAttempt(record: EvmRecoveryRecord): EvmRecoveryAttempt {
  const { txHash, originalTxHash, nonce, action, stage, original } = record;
  return {
    txHash,
    originalTxHash,
    nonce,
    action,
    stage,
    intentFingerprint: recoveryIntentFingerprint(original),
    candidateHashes: original.candidateHashes,
  };
}

/** The terms that a record was signed with. */
export function savedTerms({ rawTransaction }: EvmRecoveryRecord): RecoveryFeeTerms {
  const {
    type,
    gasPrice = 0n,
    maxFeePerGas = 0n,
    maxPriorityFeePerGas = 0n,
  } = parseTransaction(rawTransaction);
  if (type === 'legacy') return { type, gasPrice };
  if (type === 'eip1559') return { type, maxFeePerGas, maxPriorityFeePerGas };
  throw storageInvalid();
}

/** The request that a record was signed from, built anew. */
export function rebuildRequest(record: EvmRecoveryRecord): RecoveryTransaction {
  const { gas = 0n } = parseTransaction(record.rawTransaction);
  return recoveryTransaction(record.original, record.action, gas, savedTerms(record));
}

/** Lets only a record through that this address signed, for this chain, to replace its original. */
export async function requireValidRecord(
  value: unknown,
  { chainId, address }: { chainId: number; address: string },
): Promise<EvmRecoveryRecord> {
  const record = value as EvmRecoveryRecord;
  // A record that lacks a part makes its check fail half-way.
  const isValid = await isSignedReplacement(record, chainId, address).catch(() => false);
  if (!isValid) throw storageInvalid();
  return record;
}

async function isSignedReplacement(
  record: EvmRecoveryRecord,
  chainId: number,
  address: string,
): Promise<boolean> {
  const { version, rawTransaction, txHash, original, originalTxHash, nonce, action } = record;
  if (version !== 1 || !/^0x[\da-f]+$/i.test(rawTransaction)) return false;
  const signed = parseTransaction(rawTransaction);
  const expected = rebuildRequest(record);
  return (
    keccak256(rawTransaction) === txHash &&
    originalTxHash === original.hash &&
    nonce === original.nonce &&
    (action === 'cancel' || action === 'accelerate') &&
    original.candidateHashes.every(isTransactionHash) &&
    signed.chainId === chainId &&
    original.chainId === chainId &&
    isSameHex(original.from, address) &&
    (signed.nonce ?? 0) === expected.nonce &&
    (signed.to ?? '').toLowerCase() === (expected.to ?? '').toLowerCase() &&
    (signed.data ?? '0x') === expected.data &&
    (signed.value ?? 0n) === expected.value &&
    isSameHex(await recoverSender(rawTransaction), address)
  );
}

function recoverSender(rawTransaction: Hex): Promise<string> {
  const serializedTransaction = rawTransaction as TransactionSerialized;
  return recoverTransactionAddress({ serializedTransaction });
}

export function storageInvalid(): Error {
  return new Error('RECOVERY_STORAGE_INVALID');
}
