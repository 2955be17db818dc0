/*
 * Fetches a snapshot of raw contract answers and decodes it into evidence, which
 * `verifyBscCoreMarketEvidence` then judges. Values are found by position alone, so the indexes
 * here must match the order in which the backend lists its calls. A malformed value throws inside
 * `readSnapshot`, and `decodeBscCoreMarketEvidence` turns that into null; a failed request is not
 * caught here and reaches the caller.
 */
import { isRecord } from '@/api/isRecord';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { BSC_CHAIN_ID, BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import type {
  BscCoreMarketEvidence,
  BscCoreMarketVerification,
  FeedRound,
  PairEvidence,
  PoolEvidence,
} from '@/wallet/cache/bscCoreTypes';
import { verifyBscCoreMarketEvidence } from '@/wallet/cache/verifyBscCoreMarket';

/** Calls whose raw answers the snapshot lists, in this order. */
const CALL_COUNT = 25;
const WORD_DIGITS = 64;

/** What the backend's view of the chain proves, or null; the server itself is not believed. */
export async function readBscCoreMarketEvidence(
  baseUrl: string,
): Promise<BscCoreMarketVerification | null> {
  const snapshot = await walletCoreRequest('/app/market/bsc-core-snapshot', { baseUrl });
  return decodeBscCoreMarketEvidence(snapshot);
}

export function decodeBscCoreMarketEvidence(snapshot: unknown): BscCoreMarketVerification | null {
  try {
    return verifyBscCoreMarketEvidence(readSnapshot(snapshot));
  } catch {
    return null;
  }
}

function readSnapshot(snapshot: unknown): BscCoreMarketEvidence {
  const { chainId, block, values } = isRecord(snapshot) ? snapshot : {};
  if (chainId !== '0x38' || !isRecord(block) || !Array.isArray(values)) throw invalid();
  if (values.length !== CALL_COUNT) throw invalid();

  // `readWords` gives exactly `count` words or throws, so the zero defaults below satisfy the type
  // checker and do not hide missing data.
  const words = (index: number, count: number) => readWords(values[index], count);
  const word = (index: number) => words(index, 1)[0] ?? 0n;
  const address = (index: number) => toAddress(word(index));
  const count = (index: number) => Number(word(index));

  // A pair takes five values from `first` on: two tokens, the reserves, its factory and the pair
  // which that factory names. `pairAddress` is our own constant, so the verifier can compare it
  // with `factoryPair`. Reserves stay texts because they can exceed what a number holds exactly.
  const pair = (first: number, pairAddress: string): PairEvidence => {
    const [reserve0 = 0n, reserve1 = 0n, updatedAt = 0n] = words(first + 2, 3);
    return {
      address: pairAddress,
      token0: address(first),
      token1: address(first + 1),
      reserve0: String(reserve0),
      reserve1: String(reserve1),
      updatedAt: Number(updatedAt),
      factory: address(first + 3),
      factoryPair: address(first + 4),
    };
  };
  const round = (index: number): FeedRound => {
    const [roundId = 0n, answer = 0n, startedAt, updatedAt, answeredIn = 0n] = words(index, 5);
    return {
      roundId: String(roundId),
      answer: String(BigInt.asIntN(256, answer)),
      startedAt: Number(startedAt),
      updatedAt: Number(updatedAt),
      answeredInRound: String(answeredIn),
    };
  };
  const pool = (): PoolEvidence => {
    // Only the first and the last of the seven words are used. Any last word but 1 counts as
    // locked.
    const [sqrtPrice = 0n, , , , , , unlocked] = words(24, 7);
    return {
      address: BSC_CORE_MARKET.v3Pool,
      token0: address(18),
      token1: address(19),
      factory: address(20),
      factoryPool: address(21),
      fee: count(22),
      liquidity: String(word(23)),
      sqrtPriceX96: String(sqrtPrice),
      unlocked: unlocked === 1n,
    };
  };

  return {
    chainId: BSC_CHAIN_ID,
    blockNumber: String(readQuantity(block.number)),
    blockTimestamp: Number(readQuantity(block.timestamp)),
    marudoQorlx: pair(0, BSC_CORE_MARKET.marudoQorlxPair),
    qorlxWbnb: pair(5, BSC_CORE_MARKET.qorlxWbnbPair),
    decimals: {
      marudo: count(10),
      qorlx: count(11),
      wbnb: count(12),
      feed: count(13),
      usdt: count(15),
      usdtFeed: count(16),
    },
    oracle: round(14),
    usdtOracle: round(17),
    v3: pool(),
  };
}

function readWords(value: unknown, count: number): bigint[] {
  const isData = typeof value === 'string' && /^0x[0-9a-f]+$/i.test(value);
  // Three words need 2 + 64 * 3 = 194 characters. Both a shorter and a longer answer are refused,
  // so no word is cut short or silently dropped.
  if (!isData || value.length !== 2 + WORD_DIGITS * count) throw invalid();
  return Array.from({ length: count }, (_, i) => {
    const start = 2 + i * WORD_DIGITS;
    return BigInt(`0x${value.slice(start, start + WORD_DIGITS)}`);
  });
}

function readQuantity(value: unknown): bigint {
  // Demands the 0x prefix, as `BigInt` would also take a decimal text: '0x7b' is 123, while '123'
  // is refused.
  if (typeof value !== 'string' || !/^0x[0-9a-f]+$/i.test(value)) throw invalid();
  return BigInt(value);
}

/** A word with more than an address in it gives a longer text, which no check accepts. */
function toAddress(word: bigint): string {
  // Leading zeros of an address are lost in the number and padded back to 40 digits; the letters
  // come out in lower case.
  return `0x${word.toString(16).padStart(40, '0')}`;
}

function invalid(): Error {
  return new Error('Invalid BSC valuation contract response');
}
