/*
 * Checks the raw items of a Routescan listing and reshapes them. Both validators take unknown data
 * and read anything that is not a record as an empty one, so its missing fields fail the checks.
 * An item that does not fit is never dropped silently: it throws `RouteScanHistoryError`. Native
 * transactions leave as `NativeQnTx`, token transfers as plain rows of text.
 */
import { isRecord } from '@/api/isRecord';
import { isDateText, isDigits, isHexAddress, isTransactionHash } from './fieldChecks';
import type { NativeQnTx } from './types';

export class RouteScanHistoryError extends Error {}

/** A transfer as the listing has it; its place among the logs comes from the receipt. */
export interface RouteScanTransfer {
  hash: string;
  from: string;
  to: string;
  blockNumber: string;
  timeStamp: string;
  value: string;
}

export function validateNativeTx(item: unknown): NativeQnTx {
  const { id, from, to, blockNumber, index, timestamp, value, status } = isRecord(item) ? item : {};
  if (
    !isTransactionHash(id) ||
    !isHexAddress(from) ||
    !(to === undefined || to === null || isHexAddress(to)) ||
    !isWholeNumber(blockNumber) ||
    !isWholeNumber(index) ||
    !isDateText(timestamp) ||
    !isDigits(value) ||
    typeof status !== 'boolean'
  ) {
    throw new RouteScanHistoryError('Routescan history: invalid transaction');
  }
  // A block number 12 becomes '12', a missing recipient becomes '', and the boolean status becomes
  // one of the words that `NativeQnTx` expects.
  return {
    source: 'routescan',
    blockTimestamp: timestamp,
    transactionHash: id,
    blockNumber: String(blockNumber),
    transactionIndex: index,
    fromAddress: from,
    toAddress: to ?? '',
    value,
    status: status ? 'success' : 'failed',
  };
}

export function validateTokenTx(item: unknown, contract: string): RouteScanTransfer {
  const row = isRecord(item) ? item : {};
  const { hash, from, to, contractAddress, blockNumber, timeStamp, value } = row;
  // Only the row's side is lowered for the comparison, so `contract` must arrive in lower case or
  // a matching row is refused.
  if (
    !isTransactionHash(hash) ||
    !isHexAddress(from) ||
    !isHexAddress(to) ||
    !isHexAddress(contractAddress) ||
    contractAddress.toLowerCase() !== contract ||
    !isDigits(blockNumber) ||
    !isDigits(timeStamp) ||
    !isWholeNumber(Number(timeStamp)) ||
    !isDigits(value)
  ) {
    throw new RouteScanHistoryError('Routescan history: invalid token transaction');
  }
  return { hash, from, to, blockNumber, timeStamp, value };
}

function isWholeNumber(value: unknown): value is number {
  // Numeric text such as '12' fails here, as do fractions and numbers too large to be exact.
  return Number.isSafeInteger(value);
}
