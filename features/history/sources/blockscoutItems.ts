/*
 * Turns single Blockscout items into the app's transactions and token transfers. Both readers
 * share the checks of block, time and addresses. A missing essential field throws, which fails the
 * whole page, while a few lesser fields of a transaction have defaults.
 */
import { isRecord } from '@/api/isRecord';
import { isDateText } from './fieldChecks';
import type { NativeQnTx, TokenQnTx } from './types';

export function readBlockscoutTransaction(item: unknown): NativeQnTx {
  if (!isRecord(item)) throw invalidTransaction();
  // These three may be missing: the position becomes 0, the value '0', and a status other than
  // 'ok' or 'error', null included, counts as pending.
  const { position, status, value } = item;
  const { from, to, blockNumber, timestamp } = readCommonFields(item);
  return {
    source: 'blockscout',
    blockTimestamp: timestamp,
    transactionHash: requireText(item.hash),
    blockNumber,
    transactionIndex: typeof position === 'number' ? position : 0,
    fromAddress: from,
    toAddress: to,
    contractAddress: readHash(item.created_contract),
    value: typeof value === 'string' ? value : '0',
    status: status === 'error' ? 'failed' : status === 'ok' ? 'success' : 'pending',
  };
}

export function readBlockscoutTokenTransfer(item: unknown, contract: string): TokenQnTx {
  if (!isRecord(item) || !isRecord(item.token) || !isRecord(item.total)) throw invalidTransaction();
  const { log_index: logIndex, token, total } = item;
  const { from, to, blockNumber, timestamp } = readCommonFields(item);
  // Required, unlike a transaction's position, because it tells transfers within one transaction
  // apart.
  if (!isWholeNumber(logIndex)) throw invalidTransaction();
  const transfer: TokenQnTx = {
    source: 'blockscout',
    timestamp,
    blockNumber,
    transactionHash: requireText(item.transaction_hash),
    fromAddress: from,
    toAddress: to,
    logIndex,
    sentTokenContractAddress: contract,
    sentAmount: requireText(total.value),
  };
  // The contract must come in lower case, since only the answer's address is converted.
  if (requireText(token.address_hash).toLowerCase() !== contract) {
    throw new Error('Blockscout history: token filter mismatch');
  }
  return transfer;
}

function readCommonFields(item: Record<string, unknown>) {
  const { block_number: blockNumber, timestamp } = item;
  if (!isWholeNumber(blockNumber) || !isDateText(timestamp)) throw invalidTransaction();
  // A sender is required. A recipient may be missing, as when a contract is created, and becomes
  // an empty text.
  const from = requireText(readHash(item.from));
  return { from, to: readHash(item.to) ?? '', blockNumber: String(blockNumber), timestamp };
}

/** Addresses come as objects with a hash; those that don't apply are missing or null. */
function readHash(value: unknown): string | undefined {
  return isRecord(value) && typeof value.hash === 'string' ? value.hash : undefined;
}

function requireText(value: unknown): string {
  // Refuses the empty text as well as a missing value.
  if (typeof value !== 'string' || !value) throw invalidTransaction();
  return value;
}

function isWholeNumber(value: unknown): value is number {
  // Takes numbers only: a block given as the text '5' is refused, and so is a number too large to
  // be exact.
  return Number.isSafeInteger(value);
}

function invalidTransaction(): Error {
  return new Error('Blockscout history: invalid transaction');
}
