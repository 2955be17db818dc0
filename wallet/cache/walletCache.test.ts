/*
 * Exercises the wallet cache store together with the valuation behind it. The store tests fill
 * tokens and holdings, then check row identity after updates and the totals by account. The
 * remaining tests value rows directly, without the store, and move the clock to let a core price
 * expire. Store tests set both lists themselves, so they do not depend on what an earlier one
 * left.
 */
import { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { BSC_CORE_MARKET as MARKET } from './bscCoreMarket';
import { estimateTokenAmountInUsd, resolveTokenUsdQuote } from './tokenValuation';
import { getWalletCacheSnapshot, useWalletCacheStore } from './walletCacheStore';

/**
 * A price of 2 on BSC by default, so expected values are twice the balance unless a test says
 * otherwise. The address is not a core one, so the row's price needs no proof.
 */
const token = (id: string, changes: Partial<TokenRow> = {}): TokenRow => ({
  id,
  network: Network.BSC,
  name: id,
  symbol: id,
  address: `0x${id}`,
  asset_id: null,
  decimals: 18,
  is_native: 0,
  is_stable_coin: 0,
  icon: null,
  sort: 100,
  price_in_usd: '2',
  price_change_24h: null,
  price_updated_at: null,
  created_at: 1,
  ext: {},
  ...changes,
});

const holding = (account: string, tokenId: string, balance: string | null): WalletTokenRow => ({
  id: `${account}:${tokenId}`,
  wallet_id: 'w',
  wallet_account_id: account,
  token_id: tokenId,
  ui_balance: balance,
  balance_updated_at: null,
  sort: 100,
  created_at: 1,
  ext: {},
});

/**
 * A function, so that the state is read anew at each use and not held from before an update.
 */
const cache = () => useWalletCacheStore.getState();

test('an update copies the rows it changes and leaves the others as they are', () => {
  cache().setTokens([token('t1'), token('t2')]);
  cache().setWalletTokens([holding('a', 't1', '1'), holding('b', 't1', '1')]);
  const before = getWalletCacheSnapshot();

  cache().updateTokenPrice('t2', '3', '-1.5', 77);
  cache().updateBalance('b', 't1', '9', 0);
  const after = getWalletCacheSnapshot();
  // `toBe` compares identity: an untouched row must be the same object, so that whoever compares
  // rows by reference sees no change.
  expect(after.tokens[0]).toBe(before.tokens[0]);
  expect(after.tokens[1]).toMatchObject({ price_in_usd: '3', price_updated_at: 77 });
  expect(after.walletTokens[0]).toBe(before.walletTokens[0]);
  expect(after.walletTokens[1]?.ui_balance).toBe('9');
  // The second of leeway covers a clock tick between the update and this line.
  expect(after.walletTokens[1]?.balance_updated_at).toBeGreaterThanOrEqual(nowTimestamp() - 1);
  // The earlier snapshot must keep its old balance, which fails if an update writes into the row
  // in place.
  expect(before.walletTokens[1]?.ui_balance).toBe('1');
  // This holding is not in the store; its balance of 2 meets the new price of 3.
  expect(cache().calcWalletTokenInUSD(holding('a', 't2', '2'))).toBe(6);
});

test('a total counts a token once, as the first listed account holds it', () => {
  cache().setTokens([
    token('t1'),
    token('pi', { network: Network.PI, price_in_usd: '10' }),
    token('free', { price_in_usd: null }),
  ]);
  cache().setWalletTokens([
    holding('b', 't1', '100'),
    holding('a', 't1', '1.5'),
    holding('a', 'pi', '1'),
    holding('a', 'free', '5'),
    holding('a', 'unknown', '5'),
    holding('c', 't1', '1000'),
  ]);
  // Account a comes first, so its 1.5 of t1 counts and b's 100 does not, though b's row is stored
  // earlier: 1.5 × 2 + 1 × 10 = 13. The token without a price and the one without a row add 0, and
  // c was not asked for.
  expect(cache().calcAccountTotalInUSD(['a', 'b'])).toBe(13);
  expect(cache().calcAccountTotalInUSD('b')).toBe(200);
  // The network filter drops the holding on PI and leaves 1.5 × 2 = 3.
  expect(cache().calcAccountTotalInUSD(['a'], Network.BSC)).toBe(3);
  expect(cache().calcAccountTotalInUSD([])).toBe(0);
});

test('a thousand tokens are valued without a visible pause', () => {
  const ids = Array.from({ length: 1000 }, (_, index) => `t${index}`);
  cache().setTokens(ids.map((id) => token(id)));
  cache().setWalletTokens(ids.map((id) => holding('a', id, '1')));
  const started = clock.monotonicNow();
  // Each call looks up its token through the index kept for the list. Building an index per row
  // instead would mean a thousand times a thousand insertions.
  for (const row of cache().walletTokens) cache().calcWalletTokenInUSD(row);
  expect(cache().calcAccountTotalInUSD('a')).toBe(2000);
  expect(clock.monotonicNow() - started).toBeLessThan(100);
});

// The first amount has more digits than a floating-point number can hold, so its product comes out
// exact only if it never passes through one.
test.each([
  ['1234567890.123456789012345678', '2469135780.246913578024691356'],
  ['0', '0'],
  ['-1', undefined],
  ['abc', undefined],
])('an amount of %s is worth %s', (amount, value) => {
  // Null becomes undefined through `?.`, which is why refused amounts expect undefined.
  expect(estimateTokenAmountInUsd(amount, token('t'))?.toFixed()).toBe(value);
});

test('a core token is priced by fresh proof, then by the market, then not at all', () => {
  const observedAt = new Date(clock.now()).toISOString();
  // The depth sits exactly on the minimum of 5000, which is still accepted.
  const reference = {
    chainId: 56,
    tokenAddress: MARKET.qorlx,
    priceUSD: '59',
    sourceBlock: '5',
    quoteDepthUSD: '5000',
  };
  const verified = {
    ...reference,
    status: 'verified',
    source: 'verified-v2-reference',
    priceUSD: '60',
    observedAt,
  };
  const qorlx = (bscCoreQuote: unknown) =>
    token('q', {
      address: MARKET.qorlx.toUpperCase().replace('0X', '0x'),
      price_in_usd: '60',
      ext: { bscCoreQuote },
    });
  // The market reference is dated 20 s after the proof, so it outlives it by that much. At first
  // it lies in the future, within the 30 s that are allowed.
  const later = new Date(clock.now() + 20_000).toISOString();
  const withBoth = qorlx({
    ...verified,
    qorlxMarketReference: { ...reference, observedAt: later },
  });

  expect(resolveTokenUsdQuote(qorlx(undefined))).toBeNull();
  expect(resolveTokenUsdQuote(qorlx({ ...verified, status: 'untrusted' }))).toBeNull();
  expect(resolveTokenUsdQuote(withBoth)).toEqual({ priceUsd: '60', reference: false });
  // The proof is now 121 s old and has expired, while the reference is 101 s old and takes over
  // with its own price of 59.
  advanceClock(121_000);
  expect(resolveTokenUsdQuote(withBoth)).toEqual({ priceUsd: '59', reference: true });
  // Now the reference is 121 s old as well. The row still says 60, but a core token without a
  // fresh quote gets no price.
  advanceClock(20_000);
  expect(resolveTokenUsdQuote(withBoth)).toBeNull();
  // An ordinary token keeps its stored price however far the clock has moved.
  expect(resolveTokenUsdQuote(token('t'))).toEqual({ priceUsd: '2', reference: false });
});
