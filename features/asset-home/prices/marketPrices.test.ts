/*
 * Covers market prices from the raw quote up to the store and the database: which figures count as
 * a price, which answer belongs to which token, which tokens are asked for and what a failure
 * leaves behind. `addTokens` fills the database and copies it to the store, and `answerQuotes`
 * sets the reply. Until a test calls `answerQuotes`, requests fail, and some tests rely on that.
 */
import { Network } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { assetTokens, tokens } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { fetchContractTokenPrices } from './marketPrices';
import { toQuote } from './priceQuote';
import { refreshBscCustomTokenPrices } from './refreshBscCustomTokenPrices';
import { refreshGasTokenPrice } from './tokenPrices';

interface Asset {
  chainId?: string;
  tokenAddress?: string;
  symbol?: string;
}

/**
 * Small numbers make valid addresses: 10 becomes 0x, 39 zeros and an a.
 */
const addressOf = (n: number) => `0x${n.toString(16).padStart(40, '0')}`;
/**
 * One entry for each request, so the outer length counts requests and the inner one the assets in
 * them.
 */
const sentAssets = () =>
  httpRequests.map(({ init }): Asset[] => JSON.parse(String(init.body)).assets);

/** Answers each asset with the same price. */
function answerQuotes(quote: object, change: (items: unknown[]) => unknown[] = (items) => items) {
  // The reply repeats each asset asked for, so it matches by chain and address. `change` can
  // replace the whole list to test answers that do not.
  setHttpHandler((_url, init) => {
    const { assets }: { assets: Asset[] } = JSON.parse(String(init.body));
    const items = assets.map((asset) => ({
      success: true,
      data: { assetType: 'token', ...asset, ...quote },
    }));
    return Response.json({ success: true, data: { items: change(items) } });
  });
}

beforeEach(async () => {
  resetHttp();
  await resetDatabase();
});

/**
 * Row i gets the id `t` + i and the address i + 1, unless the row brings an address of its own. A
 * token counts as added by the user unless `source` says otherwise.
 */
async function addTokens(rows: (Partial<typeof tokens.$inferInsert> & { source?: 'default' })[]) {
  for (const [i, { source, ...row }] of rows.entries()) {
    const id = `t${i}`;
    const network = row.network ?? Network.BSC;
    const fields = { name: id, symbol: id, decimals: 18, address: addressOf(i + 1), created_at: 1 };
    await db.insert(tokens).values({ ...fields, ...row, id, network });
    await db.insert(assetTokens).values({
      id,
      token_id: id,
      network,
      source: source ?? 'user_added',
      created_at: 1,
    });
  }
  // The store is filled from the database, so both hold the same rows before a refresh starts.
  const cache = useWalletCacheStore.getState();
  cache.setTokens(await db.select().from(tokens).orderBy(tokens.created_at));
  cache.setAssetTokens(await db.select().from(assetTokens));
}

// A tiny price stays in plain notation, where `String` would give '1e-7'. Zero, negative, empty
// and non-numeric prices are no quote at all, but a missing change only leaves an empty text.
test.each([
  [0.0000001, 2.5, { price: '0.0000001', change: '2.5' }],
  ['1.25', '-3', { price: '1.25', change: '-3' }],
  ['1.25', undefined, { price: '1.25', change: '' }],
  [0, 1, null],
  ['-1', 1, null],
  ['', 1, null],
  ['1 USD', 1, null],
])('a price of %p that changed by %p', (price, change, quote) => {
  expect(toQuote(price, change)).toEqual(quote);
});

test('an answer counts for the token that it names', async () => {
  const [a, b] = [addressOf(0xa), addressOf(0xb)];
  const item = (data: object) => ({ success: true, data: { assetType: 'token', ...data } });
  answerQuotes({}, () => [
    item({ chainId: '1', tokenAddress: a, usdPrice: 9 }),
    item({ chainId: '56', tokenAddress: addressOf(0xc), usdPrice: 9 }),
    item({ chainId: '56', tokenAddress: b.toUpperCase().replace('0X', '0x'), usdPrice: 2 }),
    item({ chainId: '56', tokenAddress: b, usdPrice: 3 }),
  ]);
  // `a` is asked for in two spellings and sent once, hence two assets. It gets no price because
  // its only answer is for chain 1. 0xc was not asked for, and of the two answers for `b` the
  // first one, 2, wins.
  const prices = await fetchContractTokenPrices('56', [a.toUpperCase().replace('0X', '0x'), a, b]);
  expect([...prices]).toEqual([[b, { price: '2', change: '' }]]);
  expect(sentAssets()[0]).toHaveLength(2);
});

test('the tokens that the user added on BSC are priced a hundred at a time', async () => {
  // The first five rows each break one condition: native, stable, not added by the user, on
  // another network, or priced by the core market. That leaves 130 of the 135.
  await addTokens([
    { is_native: 1 },
    { is_stable_coin: 1 },
    { source: 'default' },
    { network: Network.ETHEREUM },
    { address: BSC_CORE_MARKET.qorlx },
    ...Array.from({ length: 130 }, () => ({})),
  ]);
  // Offline, the first request ends the run.
  await refreshBscCustomTokenPrices();
  answerQuotes({ usdPrice: 2, usdChange24h: -1 });
  const running = refreshBscCustomTokenPrices();
  // A call during a run gets the same promise, so nothing is requested twice.
  expect(refreshBscCustomTokenPrices()).toBe(running);
  await running;
  // The first 100 belong to the failed run, which did not go on to its second batch; the full run
  // then sent 100 and 30.
  expect(sentAssets().map(({ length }) => length)).toEqual([100, 100, 30]);

  const priced = useWalletCacheStore.getState().tokens.filter((token) => token.price_in_usd);
  expect(priced).toHaveLength(130);
  expect(priced[0]).toMatchObject({ id: 't5', price_in_usd: '2', price_change_24h: '-1' });
  expect((await db.select().from(tokens)).filter((token) => token.price_in_usd)).toHaveLength(130);

  // The same prices again must leave the very same array in the store, so nothing that watches it
  // is told of a change.
  const before = useWalletCacheStore.getState().tokens;
  await refreshBscCustomTokenPrices();
  expect(useWalletCacheStore.getState().tokens).toBe(before);
});

test('nothing to price, nothing asked', async () => {
  await addTokens([{ source: 'default' }]);
  await refreshBscCustomTokenPrices();
  expect(httpRequests).toEqual([]);
});

test('a failed quote keeps the last price of a coin', async () => {
  await addTokens([{ is_native: 1, symbol: 'BNB', price_in_usd: '600' }]);
  // No handler is set yet, so this request fails; the next one is answered, but with a price of 0,
  // which is no quote. Neither may overwrite the 600.
  await refreshGasTokenPrice(Network.BSC);
  answerQuotes({ usdPrice: 0 });
  await refreshGasTokenPrice(Network.BSC);
  expect(useWalletCacheStore.getState().tokens[0]?.price_in_usd).toBe('600');
  answerQuotes({ usdPrice: '612.5' });
  await refreshGasTokenPrice(Network.BSC);
  expect(useWalletCacheStore.getState().tokens[0]?.price_in_usd).toBe('612.5');
});
