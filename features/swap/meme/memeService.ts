/*
 * Reads the meme market from the wallet's backend and hands on answers that passed its checks. A
 * reader builds its path, sends it through `authorizedRequest` and puts the reply through
 * `requireResponse`, which throws on a false condition and otherwise narrows the type for the
 * lines after it. Lists are measured before their entries are looked at, and one bad entry refuses
 * the whole list. The functions share no state, so they can be called in any order.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { clock } from '@/platform/clock/clock';
import type { MemeAsset, MemeChain } from '../rules/memeAsset';
import { isListOf, isTime, requireResponse } from '../service/fieldChecks';
import type { SwapRequestOptions } from '../service/swapRecords';
import { isMemeAmount } from './memeAmount';
import { isMemeCandle, isMemeToken, isMemeTrade, isOfAsset, isRising } from './memeChecks';
import type {
  MemeCandle,
  MemeCandlePeriod,
  MemeCapabilities,
  MemeEstimate,
  MemeRankKind,
  MemeSide,
  MemeToken,
  MemeTrade,
  MemeTradeSample,
} from './memeRecords';

const ROOT = '/wallet-app/v1/swap/meme';
const MAX_RANKED = 30;
const MAX_CANDLES = 48;
const MAX_EXTENDED_CANDLES = 240;
const MAX_TRADES = 20;

export async function getMemeCapabilities(
  options: SwapRequestOptions = {},
): Promise<MemeCapabilities> {
  const reply = await authorizedRequest(`${ROOT}/capabilities`, options);
  requireResponse(isRecord(reply) && reply.provider === 'bitget-wallet-x');
  // The default covers a reply without the field. A null is not replaced by it and is refused
  // below.
  const { enabled, liveTrades, extendedCandles = false } = reply;
  requireResponse(typeof enabled === 'boolean' && typeof liveTrades === 'boolean');
  requireResponse(typeof extendedCandles === 'boolean');
  // Both extras are tied to `enabled`, so a caller can go by one flag without looking at the
  // other.
  return {
    enabled,
    liveTrades: enabled && liveTrades,
    extendedCandles: enabled && extendedCandles,
  };
}

export async function getMemeRank(
  chain: MemeChain,
  kind: MemeRankKind,
  options: SwapRequestOptions = {},
): Promise<MemeToken[]> {
  const reply = await authorizedRequest(`${ROOT}/rank?chain=${chain}&rank=${kind}`, options);
  const tokens = readList(reply, MAX_RANKED);
  requireResponse(isListOf(tokens, isMemeToken));
  // An empty list passes this check.
  requireResponse(tokens.every((token) => token.chain === chain));
  return tokens;
}

export async function getMemeToken(
  asset: MemeAsset,
  options: SwapRequestOptions = {},
): Promise<MemeToken> {
  const token = await authorizedRequest(`${ROOT}/token?${assetQuery(asset)}`, options);
  requireResponse(isMemeToken(token) && isOfAsset(token, asset));
  return token;
}

export async function getMemeCandles(
  asset: MemeAsset,
  period: MemeCandlePeriod,
  options: SwapRequestOptions = {},
  isExtended = false,
): Promise<MemeCandle[]> {
  // `isExtended` must steer both the query and the limit below: with the flag sent but the limit
  // of 48 kept, a longer series would be refused.
  const query = `${assetQuery(asset)}&period=${period}${isExtended ? '&extended=1' : ''}`;
  const reply = await authorizedRequest(`${ROOT}/candles?${query}`, options);
  const candles = readList(reply, isExtended ? MAX_EXTENDED_CANDLES : MAX_CANDLES);
  requireResponse(isListOf(candles, isMemeCandle) && isRising(candles));
  return candles;
}

/** What a trade of that amount would bring now. */
export async function getMemeEstimate(
  asset: MemeAsset,
  side: MemeSide,
  amount: string,
  options: SwapRequestOptions = {},
): Promise<MemeEstimate> {
  // Checked first, so that a text such as "1e3" never leaves the phone.
  if (!isMemeAmount(amount)) throw new Error('SWAP_AMOUNT_INVALID');
  const { chain, contract } = asset;
  const body = { chain, contract, side, amount };
  // `options` is spread first, so it cannot replace the method or the body.
  const reply = await authorizedRequest(`${ROOT}/estimate`, { ...options, method: 'POST', body });
  requireResponse(isRecord(reply) && isOfAsset(reply, asset));
  // The reply must repeat the question as text: "0.50" does not answer "0.5".
  requireResponse(reply.side === side && reply.input === amount);
  const { output, expiresAt } = reply;
  requireResponse(isMemeAmount(output));
  // This holds for the moment of arrival. Whoever keeps the estimate has to compare `expiresAt`
  // with the clock again.
  requireResponse(isTime(expiresAt) && Date.parse(expiresAt) > clock.now());
  // Built anew from the question and the two checked fields, so further fields of the reply go no
  // further.
  return { chain, contract, side, input: amount, output, expiresAt };
}

export async function getMemeTrades(
  asset: MemeAsset,
  options: SwapRequestOptions = {},
): Promise<MemeTradeSample> {
  const reply = await authorizedRequest(`${ROOT}/live-trades?${assetQuery(asset)}`, options);
  requireResponse(isRecord(reply));
  const { from, to } = reply;
  // A window of no length is accepted, one that runs backwards is not.
  requireResponse(isTime(from) && isTime(to) && Date.parse(to) >= Date.parse(from));
  const trades = requireList(reply.trades, MAX_TRADES);
  requireResponse(isListOf(trades, (trade): trade is MemeTrade => isMemeTrade(trade, asset)));
  return { from, to, trades };
}

/**
 * Picks out the two fields, so anything else an asset object carries stays out of the query, and
 * escapes their values.
 */
function assetQuery({ chain, contract }: MemeAsset): string {
  return new URLSearchParams({ chain, contract }).toString();
}

/** Some answers are the list itself, others carry it. */
function readList(reply: unknown, maxLength: number): unknown[] {
  // Relies on `isRecord` being false for arrays; otherwise a bare list would be searched for a
  // `list` field and refused.
  return requireList(isRecord(reply) ? reply.list : reply, maxLength);
}

function requireList(list: unknown, maxLength: number): unknown[] {
  requireResponse(Array.isArray(list) && list.length <= maxLength);
  return list;
}
