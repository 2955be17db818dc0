/*
 * Runs the price path of the core market from a faked HTTP answer to the quote that the wallet
 * shows. `createSnapshot` builds raw contract words that prove a price, and the tests change one
 * part of them, the clock or the environment. `answers` maps the end of a URL to its data and is
 * reset before each test; `showToken` must come before `refresh`, which prices the tokens in the
 * store.
 */
import { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { BSC_CORE_MARKET as MARKET } from '@/wallet/cache/bscCoreMarket';
import { resolveTokenUsdQuote } from '@/wallet/cache/tokenValuation';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { tokens } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { fetchBscCoreTokenQuote } from './fetchBscCoreTokenQuote';
import { refreshAssetHomeExtraPrices } from './tokenPrices';

const SNAPSHOT = '/app/market/bsc-core-snapshot';
const MARUDO_PRICES = '/marudo/public/prices';

/**
 * Packs each value into a word of 64 hex digits, the width that the decoder cuts by. Values must
 * not be negative, as the minus sign would end up inside the word.
 */
const encode = (...words: (string | number | bigint)[]) =>
  `0x${words.map((word) => BigInt(word).toString(16).padStart(64, '0')).join('')}`;
/**
 * BigInt arithmetic keeps amounts with 18 decimals exact; as a number, 15,000 tokens would be
 * 1.5e22, far above the safe integers.
 */
const whole = (amount: number) => BigInt(amount) * 10n ** 18n;

/** BNB at 600 USD, Qorlx at 60, Marudo and USDT at 1; the pool's own price as asked. */
function createSnapshot(usdtAnswer = 100_000_000) {
  // The prices follow from the reserves: 100 WBNB against 1000 Qorlx is 0.1 BNB, or 60 USD at 600
  // per BNB, and 250 Qorlx against 15,000 Marudo is 250 * 60 / 15,000 = 1 USD. Feed answers have 8
  // decimals, so 60,000,000,000 means 600. The decoder reads the values by position, so their
  // order must not change.
  const now = Math.floor(clock.now() / 1000);
  const round = (answer: number | bigint) => encode(7, answer, now - 20, now - 10, 7);
  return {
    chainId: '0x38',
    block: { number: '0x7b', timestamp: `0x${now.toString(16)}` },
    values: [
      encode(MARKET.marudo),
      encode(MARKET.qorlx),
      encode(whole(15_000), whole(250), now),
      encode(MARKET.factory),
      encode(MARKET.marudoQorlxPair),
      encode(MARKET.qorlx),
      encode(MARKET.wbnb),
      encode(whole(1000), whole(100), now),
      encode(MARKET.factory),
      encode(MARKET.qorlxWbnbPair),
      ...[18, 18, 18, 8].map((decimals) => encode(decimals)),
      round(60_000_000_000),
      ...[18, 8].map((decimals) => encode(decimals)),
      round(usdtAnswer),
      encode(MARKET.usdt),
      encode(MARKET.marudo),
      encode(MARKET.v3Factory),
      encode(MARKET.v3Pool),
      encode(MARKET.v3Fee),
      encode(2n ** 100n),
      encode(2n ** 96n, 0, 0, 0, 0, 0, 1),
    ],
  };
}

let answers: Record<string, unknown>;
const countRequests = (path: string) => httpRequests.filter(({ url }) => url.endsWith(path)).length;

beforeEach(async () => {
  // The quote cache lives in its module and outlasts a test. A minute is longer than the 30
  // seconds it keeps quotes, so each test starts with a fresh request.
  advanceClock(60_000);
  resetHttp();
  answers = { [SNAPSHOT]: createSnapshot() };
  // A path without an entry in `answers` gets a 503, so a test has to add the Marudo prices itself
  // if it wants them to be found.
  setHttpHandler((url) => {
    const path = Object.keys(answers).find((known) => url.endsWith(known));
    return path
      ? Response.json({ success: true, data: answers[path] })
      : new Response('', { status: 503 });
  });
  await resetDatabase();
});

async function showToken(address: string) {
  await db.insert(tokens).values({
    id: 't',
    network: Network.BSC,
    address: address.toUpperCase().replace('0X', '0x'),
    name: 'Token',
    symbol: 'TOK',
    decimals: 18,
    created_at: 1,
    ext: { risky: true },
  });
  useWalletCacheStore.getState().setTokens(await db.select().from(tokens));
}

const refresh = () =>
  refreshAssetHomeExtraPrices(useWalletCacheStore.getState().tokens, Network.BSC, 'bsc-core');
const shownPrice = () => resolveTokenUsdQuote(useWalletCacheStore.getState().tokens[0]);

test('a proven price is shown, kept and expires', async () => {
  await showToken(MARKET.marudo);
  await refresh();
  // With a verified price the market is not asked at all.
  expect(countRequests(MARUDO_PRICES)).toBe(0);
  expect(shownPrice()).toEqual({ priceUsd: '1', reference: false });
  // The quote must have reached the database as well as the store, and must leave other fields of
  // `ext`, such as `risky`, in place.
  const [stored] = await db.select().from(tokens);
  expect(resolveTokenUsdQuote(stored)).toEqual({ priceUsd: '1', reference: false });
  expect(stored?.ext).toMatchObject({ risky: true, bscCoreQuote: { status: 'verified' } });

  // No refresh happens in between: the stored quote stops counting by its age alone.
  advanceClock(130_000);
  expect(shownPrice()).toBeNull();
});

test('without proof the market prices stand in as references', async () => {
  const observedAt = new Date(clock.now()).toISOString();
  // USDT at 1.03 USD is enough to make the evidence untrusted, though the pools have not changed.
  answers[SNAPSHOT] = createSnapshot(103_000_000);
  answers[MARUDO_PRICES] = {
    available: true,
    chainId: 56,
    tokenAddress: MARKET.marudo,
    priceUSD: '0.9',
    priceAt: observedAt,
  };
  await showToken(MARKET.marudo);
  await refresh();
  expect(shownPrice()).toEqual({ priceUsd: '0.9', reference: true });
  expect(await fetchBscCoreTokenQuote(Network.BSC, MARKET.qorlx)).toMatchObject({
    status: 'untrusted',
    priceUSD: null,
    qorlxMarketReference: { priceUSD: '60' },
  });
});

test('one snapshot prices both tokens for half a minute', async () => {
  const ask = (address: string) => fetchBscCoreTokenQuote(Network.BSC, address);
  // Asked at the same time, both tokens wait for one load; the call after that is served from the
  // cache.
  await Promise.all([ask(MARKET.marudo), ask(MARKET.qorlx)]);
  await ask(MARKET.marudo);
  expect(countRequests(SNAPSHOT)).toBe(1);
  // At exactly 30 seconds the quotes are already stale, since their age must be less than the
  // limit.
  advanceClock(30_000);
  await ask(MARKET.marudo);
  expect(countRequests(SNAPSHOT)).toBe(2);
  // A clock set back by an hour also makes the cache stale, because the distance in time counts
  // and not its sign.
  advanceClock(-3_600_000);
  await ask(MARKET.marudo);
  expect(countRequests(SNAPSHOT)).toBe(3);
  expect(await fetchBscCoreTokenQuote(Network.ETHEREUM, MARKET.marudo)).toBeNull();
});

// Each change spoils one rule of the decoding: the chain id must be '0x38', there must be 25
// values, and reserves take three words, not two. 2^200 has 51 hex digits, too many for an
// address, and the last word of value 24 must be exactly 1.
test.each([
  ['another chain', { chainId: '56' }],
  ['a missing answer', { values: createSnapshot().values.slice(1) }],
  ['an answer of the wrong length', { values: createSnapshot().values.with(2, encode(1, 2)) }],
  ['a dirty address', { values: createSnapshot().values.with(0, encode(2n ** 200n)) }],
  [
    'a locked pool',
    { values: createSnapshot().values.with(24, encode(2n ** 96n, 0, 0, 0, 0, 0, 2)) },
  ],
])('%s proves nothing', async (_name, change) => {
  answers[SNAPSHOT] = { ...createSnapshot(), ...change };
  const quote = await fetchBscCoreTokenQuote(Network.BSC, MARKET.marudo);
  expect(quote).toMatchObject({ status: 'unavailable', priceUSD: null });
});

test('an answer of the environment that was left is dropped', async () => {
  // The variable is set only while the modules are loaded anew. These copies have their own cache,
  // override and list of requests, so the handler has to be set on the new `http` too.
  process.env.EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT = 'false';
  jest.resetModules();
  const app: typeof import('./fetchBscCoreTokenQuote') = require('./fetchBscCoreTokenQuote');
  const environment: typeof import('@/config/apiEnvOverride') = require('@/config/apiEnvOverride');
  const http: typeof import('@/platform/http/http.node') = require('@/platform/http/http.node');
  delete process.env.EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT;
  http.setHttpHandler(() => Response.json({ success: true, data: createSnapshot() }));

  const asked = app.fetchBscCoreTokenQuote(Network.BSC, MARKET.marudo);
  // The switch happens while the request is still under way. Its answer is not cached either,
  // which is why the return to production asks a second time.
  environment.setApiEnvOverride('dev');
  expect(await asked).toBeNull();
  environment.setApiEnvOverride('production');
  expect(await app.fetchBscCoreTokenQuote(Network.BSC, MARKET.marudo)).not.toBeNull();
  expect(http.httpRequests.filter(({ url }) => url.endsWith(SNAPSHOT))).toHaveLength(2);
});
