/*
 * Finds the log index of token transfers that were listed without one. The steps go in order:
 * buildReceiptRequest makes one JSON-RPC batch, readReceipts checks the answer and keys the logs
 * by transaction, and resolveLogIndex picks the log that fits a transfer. When a receipt or a
 * fitting log is missing they throw, so no transfer passes without its index.
 */
import { isRecord } from '@/api/isRecord';
import { type EventLog, readTransferLog } from '@/wallet/evm/tokenEvents';
import { isHexNumber, isTransactionHash } from './fieldChecks';
import { RouteScanHistoryError, type RouteScanTransfer } from './routescanItems';

/** The logs of each transaction, by its hash in lower case. */
export type ReceiptLogs = ReadonlyMap<string, readonly unknown[]>;

/**
 * The ids only number the batch from 1; readReceipts goes by the hash within each receipt. Hashes
 * mustn't repeat, since the answer's length is compared with their count.
 */
export function buildReceiptRequest(hashes: readonly string[]): unknown {
  return hashes.map((hash, index) => ({
    jsonrpc: '2.0',
    id: index + 1,
    method: 'eth_getTransactionReceipt',
    params: [hash],
  }));
}

/** A batch may be answered in any order. */
export function readReceipts(answer: unknown, expected: number): ReceiptLogs {
  if (!Array.isArray(answer) || answer.length !== expected) {
    throw new RouteScanHistoryError('Routescan history: invalid receipt response');
  }
  return new Map(
    answer.map((entry) => {
      const { error, result } = isRecord(entry) ? entry : {};
      const { transactionHash, logs } = isRecord(result) ? result : {};
      // One bad entry fails the whole batch, as its transfers couldn't be given an index.
      if (error || !isTransactionHash(transactionHash) || !Array.isArray(logs)) {
        throw new RouteScanHistoryError('Routescan history: missing transaction receipt');
      }
      return [transactionHash.toLowerCase(), logs];
    }),
  );
}

/** The first log that tells of the transfer and that no other transfer has taken. */
export function resolveLogIndex(
  transfer: RouteScanTransfer,
  contract: string,
  logs: readonly unknown[],
  taken: ReadonlySet<number>,
): number {
  // If one transaction moves 700 twice between the same addresses, in logs 3 and 5, the first
  // transfer gets 3 and the second, with 3 taken, gets 5. The caller keeps `taken` up to date.
  for (const log of logs) {
    const logIndex = readLogIndex(log, transfer, contract);
    if (logIndex !== null && !taken.has(logIndex)) return logIndex;
  }
  throw new RouteScanHistoryError('Routescan history: token receipt mismatch');
}

function readLogIndex(
  log: unknown,
  { from, to, value }: RouteScanTransfer,
  contract: string,
): number | null {
  const told = isEventLog(log) ? readTransferLog(log) : null;
  // The contract is compared as it is given, so it has to come in lower case; both addresses are
  // lowercased here. Amounts are compared as integers, not as text.
  const fits =
    told?.contract === contract &&
    told.from === from.toLowerCase() &&
    told.to === to.toLowerCase() &&
    told.amount === BigInt(value);
  const { logIndex } = isRecord(log) ? log : {};
  // '0x1f' becomes 31. An index that isn't hex or is too large to be exact counts as no match.
  return fits && isHexNumber(logIndex) && Number.isSafeInteger(Number(logIndex))
    ? Number(logIndex)
    : null;
}

function isEventLog(log: unknown): log is EventLog {
  return (
    isRecord(log) &&
    typeof log.address === 'string' &&
    typeof log.data === 'string' &&
    Array.isArray(log.topics) &&
    log.topics.every((topic) => typeof topic === 'string')
  );
}
