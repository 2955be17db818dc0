/*
 * Decides whether unknown values count as tokens, candles or trades of the meme market. The guards
 * first make sure of a record and then test its fields. A trade is also matched to its asset
 * inside its guard, whereas isMemeToken leaves that to a separate call of isOfAsset.
 */
import { isRecord } from '@/api/isRecord';
import { type MemeAsset, type MemeChain, parseMemeAsset } from '../rules/memeAsset';
import { isMemeAmount } from './memeAmount';
import type { MemeCandle, MemeToken, MemeTrade } from './memeRecords';

/** The last second of the year 9999. */
const LATEST_CANDLE = 253_402_300_799;

const TRANSACTION_HASH: Record<MemeChain, RegExp> = {
  bnb: /^0x[0-9a-f]{64}$/i,
  sol: /^[1-9A-HJ-NP-Za-km-z]{64,88}$/,
};

function isNumber(value: unknown): value is number {
  // Number.isFinite converts nothing, so the string "1" fails, as do NaN and the infinities.
  return Number.isFinite(value);
}

function isNumberOrNull(value: unknown): value is number | null {
  return value === null || isNumber(value);
}

export function isMemeToken(value: unknown): value is MemeToken {
  if (!isRecord(value)) return false;
  const { symbol, name, price, change_24h, turnover_24h, market_cap, liquidity } = value;
  // A figure may be null but not missing, since undefined fails isNumberOrNull. The name may be
  // empty, the symbol may not.
  return (
    parseMemeAsset(value.chain, value.contract) !== null &&
    typeof symbol === 'string' &&
    symbol !== '' &&
    typeof name === 'string' &&
    [price, change_24h, turnover_24h, market_cap, liquidity].every(isNumberOrNull)
  );
}

/** Whether a record is about the very asset that was asked for. */
export function isOfAsset(value: Record<string, unknown> | MemeToken, asset: MemeAsset): boolean {
  return value.chain === asset.chain && value.contract === asset.contract;
}

export function isMemeCandle(value: unknown): value is MemeCandle {
  if (!isRecord(value)) return false;
  const { ts, open, high, low, close, turnover = null } = value;
  // With low above zero and at most open and close, and high at least as large as both, all four
  // prices are positive.
  return (
    Number.isSafeInteger(ts) &&
    isNumber(ts) &&
    ts > 0 &&
    ts <= LATEST_CANDLE &&
    isNumber(open) &&
    isNumber(high) &&
    isNumber(low) &&
    isNumber(close) &&
    low > 0 &&
    low <= Math.min(open, close) &&
    high >= Math.max(open, close) &&
    isNumberOrNull(turnover) &&
    (turnover ?? 0) >= 0
  );
}

export function isRising(candles: readonly MemeCandle[]): boolean {
  // Equal times fail as well as falling ones. The first candle is compared with 0, and an empty
  // series passes.
  return candles.every(({ ts }, i) => ts > (candles[i - 1]?.ts ?? 0));
}

export function isMemeTrade(value: unknown, asset: MemeAsset): value is MemeTrade {
  if (!isRecord(value) || !isOfAsset(value, asset)) return false;
  const { side, amount, price, txHash, index, timestamp } = value;
  return (
    (side === 'buy' || side === 'sell') &&
    isMemeAmount(amount) &&
    isMemeAmount(price) &&
    typeof txHash === 'string' &&
    TRANSACTION_HASH[asset.chain].test(txHash) &&
    Number.isSafeInteger(index) &&
    Number(index) >= 0 &&
    Number.isSafeInteger(timestamp) &&
    Number(timestamp) > 0
  );
}
