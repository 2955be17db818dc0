/*
 * Checks the raw transfers of the indexed history and turns them into one uniform shape with
 * lower-case hashes and addresses and decimal numbers. A transfer that doesn't fit throws instead
 * of being skipped, and the caller's contract decides whether native or token rules apply.
 */
import { isRecord } from '@/api/isRecord';
import { isDateText, isDigits, isHexAddress, isHexNumber, isTransactionHash } from './fieldChecks';

export class AlchemyHistoryError extends Error {}

export interface AlchemyTransfer {
  hash: string;
  /**
   * Decimal digits, whichever notation the answer used.
   */
  blockNumber: string;
  timestamp: string;
  from: string;
  /** Empty for a native transfer without a recipient. */
  to: string;
  /**
   * The raw integer amount in decimal digits, not scaled by the token's decimals.
   */
  amount: string;
  /** Token transfers only. */
  logIndex?: number;
}

export function invalidResponse(): AlchemyHistoryError {
  return new AlchemyHistoryError('Alchemy history: invalid response');
}

/** With a contract, only transfers of that token are right; without one, only native transfers. */
export function parseTransfer(item: unknown, contract: string | undefined): AlchemyTransfer {
  if (!isRecord(item) || !isRecord(item.rawContract) || !isRecord(item.metadata)) {
    throw invalidResponse();
  }
  const { hash, from, to, category, blockNum, rawContract, metadata } = item;
  const timestamp = metadata.blockTimestamp;
  if (
    !isTransactionHash(hash) ||
    !isHexAddress(from) ||
    !(to === null || isHexAddress(to)) ||
    !isDateText(timestamp) ||
    category !== (contract ? 'erc20' : 'external')
  ) {
    throw invalidResponse();
  }
  const transfer: AlchemyTransfer = {
    hash: hash.toLowerCase(),
    blockNumber: readNumber(blockNum),
    timestamp,
    from: from.toLowerCase(),
    to: to?.toLowerCase() ?? '',
    amount: readNumber(rawContract.value),
  };
  // Native transfers end here, without a log index.
  if (!contract) return transfer;

  const { address } = rawContract;
  // Only the answer's side is brought to lower case, so the contract must already be.
  if (typeof address !== 'string' || address.toLowerCase() !== contract) {
    throw new AlchemyHistoryError('Alchemy history: token filter mismatch');
  }
  if (to === null) throw invalidResponse();
  return { ...transfer, logIndex: readLogIndex(item.uniqueId, transfer.hash) };
}

function readNumber(value: unknown): string {
  // BigInt reads both accepted notations, so '0x10' and '16' both give '16'. The check keeps out
  // an empty text, which it would read as 0.
  if (!isDigits(value) && !isHexNumber(value)) throw invalidResponse();
  return BigInt(value).toString();
}

/** An id is the transaction's hash, ":log:" and the index. */
function readLogIndex(uniqueId: unknown, hash: string): number {
  const [, idHash, digits] =
    (typeof uniqueId === 'string' && /^(0x[0-9a-f]{64}):log:(\d+)$/i.exec(uniqueId)) || [];
  // Without a match `digits` is undefined and this becomes NaN, which the next check refuses. An
  // index too large to be exact fails there as well.
  const logIndex = Number(digits);
  if (idHash?.toLowerCase() !== hash || !Number.isSafeInteger(logIndex)) throw invalidResponse();
  return logIndex;
}
