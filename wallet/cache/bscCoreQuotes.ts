/*
 * Decides whether a stored price of a core token may still be shown. The exported checks take
 * untyped data, first tie the token to its network and address, then share one test of chain,
 * token, price and age. They are type predicates, so a caller may read the price without a further
 * check after true.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { isSameHex } from '@/wallet/evm/isSameHex';
import {
  BSC_CHAIN_ID,
  BSC_CORE_MARKET,
  isBscCoreIdentity,
  isMarudoIdentity,
  isQorlxIdentity,
} from './bscCoreMarket';
import type { BscCoreQuote, QorlxMarketReference, TokenMarketReference } from './bscCoreTypes';
import { isPositiveInteger, validPositiveUSD } from './usdText';
import { MIN_QUOTE_DEPTH_USD } from './verifyBscCoreMarket';

/**
 * Counted from the observation: a block that was 60 s old when verified leaves 60 s of use.
 */
const MAX_AGE_MS = 120_000;
/**
 * Block time may run ahead of the device clock, so an observation up to 30 s in the future still
 * counts.
 */
const MAX_LEAD_MS = 30_000;

type Text = string | null | undefined;

/** A price that the chain proved, and recently. */
export function isBscCoreQuoteUsable(
  quote: unknown,
  network: Text,
  address: Text,
  nowMs: number = clock.now(),
): quote is BscCoreQuote & { priceUSD: string } {
  // A null `priceUSD` fails the shared price test, which is what lets the predicate narrow it to a
  // string.
  return (
    isRecord(quote) &&
    isBscCoreIdentity(network, address) &&
    quote.status === 'verified' &&
    isCurrentPriceOf(quote, address, nowMs) &&
    typeof quote.sourceBlock === 'string' &&
    /^\d+$/.test(quote.sourceBlock) &&
    (quote.source === 'verified-v2-reference' || quote.source === 'verified-contract-provider')
  );
}

export function isMarudoMarketReferenceUsable(
  reference: unknown,
  network: Text,
  address: Text,
  nowMs: number = clock.now(),
): reference is TokenMarketReference {
  return (
    isRecord(reference) &&
    isMarudoIdentity(network, address) &&
    isCurrentPriceOf(reference, BSC_CORE_MARKET.marudo, nowMs)
  );
}

export function isQorlxMarketReferenceUsable(
  reference: unknown,
  network: Text,
  address: Text,
  nowMs: number = clock.now(),
): reference is QorlxMarketReference {
  return (
    isRecord(reference) &&
    isQorlxIdentity(network, address) &&
    isCurrentPriceOf(reference, BSC_CORE_MARKET.qorlx, nowMs) &&
    isPositiveInteger(reference.sourceBlock) &&
    validPositiveUSD(reference.quoteDepthUSD) &&
    Number(reference.quoteDepthUSD) >= MIN_QUOTE_DEPTH_USD
  );
}

function isCurrentPriceOf(price: Record<string, unknown>, address: Text, nowMs: number): boolean {
  // A missing or unreadable date becomes NaN, which fails both comparisons below and so rejects
  // the price.
  const observedAt = typeof price.observedAt === 'string' ? Date.parse(price.observedAt) : NaN;
  return (
    price.chainId === BSC_CHAIN_ID &&
    isSameHex(price.tokenAddress, address) &&
    validPositiveUSD(price.priceUSD) &&
    observedAt <= nowMs + MAX_LEAD_MS &&
    nowMs - observedAt <= MAX_AGE_MS
  );
}
