/*
 * Serves quotes for the two core tokens out of one shared snapshot. A call takes the cached quotes
 * if they are fresh and of the current base URL; otherwise it joins the running load or starts
 * one. `loadQuotes` reads the evidence, adds market references where nothing is verified and fills
 * the cache. The base URL is compared again after each wait, so that an answer from one
 * environment does not show up in another.
 */
import { captureError } from '@/api/log/captureError';
import { getAppApiBaseUrl } from '@/config/environment';
import type { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { BSC_CHAIN_ID, BSC_CORE_MARKET, isBscCoreIdentity } from '@/wallet/cache/bscCoreMarket';
import type {
  BscCoreQuote,
  BscCoreReference,
  TokenMarketReference,
} from '@/wallet/cache/bscCoreTypes';
import { readBscCoreMarketEvidence } from './bscCoreSnapshot';
import { readMarudoMarketReference } from './marudoMarketReference';

/** By token address: one snapshot of the market prices both tokens. */
type CoreQuotes = ReadonlyMap<string, BscCoreQuote>;

/**
 * Quotes without a verified price or a market reference are kept for a shorter time, so a gap is
 * soon tried again without asking on each call.
 */
const USEFUL_FOR_MS = 30_000;
const USELESS_FOR_MS = 10_000;

let cached: { baseUrl: string; at: number; keepMs: number; quotes: CoreQuotes } | undefined;
let loading: { baseUrl: string; quotes: Promise<CoreQuotes> } | undefined;

/** Null for any token but the core market's own two, and after a change of environment. */
export async function fetchBscCoreTokenQuote(
  network: Network,
  address: string,
): Promise<BscCoreQuote | null> {
  if (!isBscCoreIdentity(network, address)) return null;
  const baseUrl = getAppApiBaseUrl();
  // Quotes read under a wrong clock are useless, and go as soon as it is set right.
  const isFresh = cached?.baseUrl === baseUrl && Math.abs(clock.now() - cached.at) < cached.keepMs;
  const quotes = isFresh && cached ? cached.quotes : await joinLoad(baseUrl);
  // The map's keys are the addresses of `BSC_CORE_MARKET` as written there, so those have to be in
  // lower case for this lookup to succeed.
  return getAppApiBaseUrl() === baseUrl ? (quotes.get(address.toLowerCase()) ?? null) : null;
}

function joinLoad(baseUrl: string): Promise<CoreQuotes> {
  if (loading?.baseUrl === baseUrl) return loading.quotes;
  const load = {
    baseUrl,
    quotes: loadQuotes(baseUrl).finally(() => {
      // A load for another base URL may have taken the place of this one, and must not be cleared
      // by it. A failed load is cleared as well, so the next call starts anew.
      if (loading === load) loading = undefined;
    }),
  };
  loading = load;
  return load.quotes;
}

async function loadQuotes(baseUrl: string): Promise<CoreQuotes> {
  const isMoved = () => getAppApiBaseUrl() !== baseUrl;
  const evidence = await readBscCoreMarketEvidence(baseUrl);
  if (isMoved()) return new Map();

  const reference = evidence?.reference ?? null;
  const isVerified = reference?.status === 'verified';
  // What the market merely shows counts only where the chain proves nothing better.
  const marudoMarketReference = isVerified ? null : await tryMarudoReference(baseUrl);
  const qorlxMarketReference = isVerified ? null : (evidence?.qorlxMarketReference ?? null);
  // No wait follows this check, so the environment cannot change before the cache is written.
  if (isMoved()) return new Map();

  const { marudo, qorlx } = BSC_CORE_MARKET;
  const quotes = new Map([
    [marudo, { ...describeQuote(reference, 'marudo'), marudoMarketReference }],
    [qorlx, { ...describeQuote(reference, 'qorlx'), qorlxMarketReference }],
  ]);
  const isUseful = isVerified || marudoMarketReference || qorlxMarketReference;
  cached = { baseUrl, at: clock.now(), keepMs: isUseful ? USEFUL_FOR_MS : USELESS_FOR_MS, quotes };
  return quotes;
}

async function tryMarudoReference(baseUrl: string): Promise<TokenMarketReference | null> {
  // A failure here is logged and costs only the Marudo reference; the snapshot's quotes for both
  // tokens are still returned.
  try {
    return await readMarudoMarketReference(baseUrl);
  } catch (error) {
    captureError(error, { operation: 'wallet_marudo_display_reference' });
    return null;
  }
}

/**
 * Only verified evidence gives a `priceUSD`. Untrusted evidence still passes its figure on as
 * `referenceUSD`, and without evidence the quote is 'unavailable' and dated now.
 */
function describeQuote(
  reference: BscCoreReference | null,
  token: 'marudo' | 'qorlx',
): BscCoreQuote {
  const identity = { chainId: BSC_CHAIN_ID, tokenAddress: BSC_CORE_MARKET[token] };
  if (!reference) {
    return {
      ...identity,
      priceUSD: null,
      referenceUSD: null,
      sourceBlock: null,
      observedAt: new Date(clock.now()).toISOString(),
      status: 'unavailable',
      source: 'unavailable',
      deviationBps: null,
      quoteDepthUSD: null,
    };
  }
  const { status, sourceBlock, observedAt, deviationBps, quoteDepthUSD } = reference;
  const referenceUSD = reference[token];
  const priceUSD = status === 'verified' ? referenceUSD : null;
  return {
    ...identity,
    priceUSD,
    referenceUSD,
    sourceBlock,
    observedAt,
    status,
    source: priceUSD ? 'verified-v2-reference' : 'untrusted-pool-reference',
    deviationBps,
    quoteDepthUSD,
  };
}
