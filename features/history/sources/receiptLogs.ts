import { isRecord } from '@/api/isRecord';
import { isHexAddress, isHexNumber, isTransactionHash } from './fieldChecks';
import { RouteScanHistoryError, type RouteScanTransfer } from './routescanItems';

/** The logs of each transaction, by its hash in lower case. */
export type ReceiptLogs = ReadonlyMap<string, readonly unknown[]>;

const TRANSFER_TOPIC = '0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef';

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
  for (const log of logs) {
    const logIndex = readTransferLog(log, transfer, contract);
    if (logIndex !== null && !taken.has(logIndex)) return logIndex;
  }
  throw new RouteScanHistoryError('Routescan history: token receipt mismatch');
}

function readTransferLog(
  log: unknown,
  { from, to, value }: RouteScanTransfer,
  contract: string,
): number | null {
  if (!isRecord(log) || !Array.isArray(log.topics)) return null;
  const { address, data, logIndex, topics } = log;
  const [event, sender, recipient] = topics;
  const fits =
    isHexAddress(address) &&
    address.toLowerCase() === contract &&
    typeof event === 'string' &&
    event.toLowerCase() === TRANSFER_TOPIC &&
    topicAddress(sender) === from.toLowerCase() &&
    topicAddress(recipient) === to.toLowerCase() &&
    isHexNumber(data) &&
    BigInt(data) === BigInt(value);
  return fits && isHexNumber(logIndex) && Number.isSafeInteger(Number(logIndex))
    ? Number(logIndex)
    : null;
}

function topicAddress(topic: unknown): string | null {
  return isTransactionHash(topic) ? `0x${topic.slice(-40).toLowerCase()}` : null;
}
