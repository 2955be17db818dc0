import { type AccessList, type Address, getAddress, type Hex, isAddress, isHex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isTransactionHash, row, rpcInvalid, uint } from './nodeRecords';
import { encode } from './recoveryJson';
import type { RecoveryFeeTerms } from './recoveryTerms';

/** A transaction of the address that no block holds yet. */
export type PendingEvmTransaction = RecoveryFeeTerms & {
  /** In lower case, as all hashes here. */
  hash: Hex;
  nonce: number;
  gas: bigint;
  /** Null when it creates a contract. */
  to: Address | null;
  value: bigint;
  input: Hex;
  accessList?: AccessList;
  chainId: number;
  from: Address;
  /** Every hash known for the nonce, its own included. */
  candidateHashes: readonly Hex[];
};

/**
 * Reads a node's record. Letter cases are evened out, so that two nodes give the same record and a
 * journalled one still equals what was signed.
 */
export function parsePending(
  record: unknown,
  chainId: number,
  address: string,
): PendingEvmTransaction {
  const transaction = row(record);
  if (isPresent(transaction.blockNumber)) throw new Error('NONCE_ALREADY_CONFIRMED');
  const terms = parseTerms(transaction);
  const { hash, to, from, input } = transaction;
  const nonce = Number(uint(transaction.nonce));
  const isOfChain =
    !isPresent(transaction.chainId) || uint(transaction.chainId) === BigInt(chainId);
  if (
    !isOfChain ||
    !isTransactionHash(hash) ||
    !Number.isSafeInteger(nonce) ||
    !isAccount(from) ||
    !isSameHex(from, address) ||
    !isHex(input)
  ) {
    throw rpcInvalid();
  }
  return {
    ...terms,
    hash: toLowerCase(hash),
    nonce,
    gas: uint(transaction.gas),
    to: parseRecipient(to),
    value: uint(transaction.value),
    input: toLowerCase(input),
    accessList: parseAccessList(transaction.accessList),
    chainId,
    from: getAddress(from),
    candidateHashes: [toLowerCase(hash)],
  };
}

/** Reads a transaction that may be mined by now. */
export function parseSent(
  record: unknown,
  chainId: number,
  address: string,
): PendingEvmTransaction {
  return parsePending({ ...row(record), blockNumber: null }, chainId, address);
}

export function isUnchanged(one: PendingEvmTransaction, other: PendingEvmTransaction): boolean {
  const describe = (transaction: PendingEvmTransaction) =>
    encode({ ...transaction, candidateHashes: undefined });
  return describe(one) === describe(other);
}

/** A cancel pays nothing to its own sender, only to use up the nonce. */
export function hasSelfCancelShape(
  { to, value, input }: Pick<PendingEvmTransaction, 'to' | 'value' | 'input'>,
  address: string,
): boolean {
  return to !== null && isSameHex(to, address) && value === 0n && input === '0x';
}

function parseTerms(transaction: Record<string, unknown>): RecoveryFeeTerms {
  // Old nodes leave the type out: they know legacy transactions only.
  const type = isPresent(transaction.type) ? uint(transaction.type) : 0n;
  if (type === 0n) return { type: 'legacy', gasPrice: uint(transaction.gasPrice) };
  if (type !== 2n) throw new Error('RECOVERY_TYPE_UNSUPPORTED');
  return {
    type: 'eip1559',
    maxFeePerGas: uint(transaction.maxFeePerGas),
    maxPriorityFeePerGas: uint(transaction.maxPriorityFeePerGas),
  };
}

function parseRecipient(to: unknown): Address | null {
  if (!isPresent(to)) return null;
  if (!isAccount(to)) throw rpcInvalid();
  return getAddress(to);
}

/** Undefined for an empty list, too: some nodes leave it out. */
function parseAccessList(list: unknown): AccessList | undefined {
  if (!isPresent(list)) return undefined;
  if (!Array.isArray(list)) throw rpcInvalid();
  const entries = list.map((entry: unknown) => {
    const { address, storageKeys } = isRecord(entry) ? entry : {};
    if (
      !isAccount(address) ||
      !Array.isArray(storageKeys) ||
      !storageKeys.every(isTransactionHash)
    ) {
      throw rpcInvalid();
    }
    return { address: toLowerCase(address), storageKeys: storageKeys.map(toLowerCase) };
  });
  return entries.length > 0 ? entries : undefined;
}

function isAccount(value: unknown): value is Address {
  return typeof value === 'string' && isAddress(value, { strict: false });
}

function isPresent(value: unknown): boolean {
  return value !== undefined && value !== null;
}

function toLowerCase(text: Hex): Hex {
  return text.toLowerCase() as Hex;
}
