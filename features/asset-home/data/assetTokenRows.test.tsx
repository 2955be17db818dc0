/*
 * Checks the way from stored rows to the texts of the token list: which tokens are selected, how a
 * price reads, and which rows survive a price change. The first two tests call the plain functions
 * with hand-made rows; the last runs the hooks on the shared wallet cache.
 */
import { act, renderHook } from '@testing-library/react-native';
import { FiatCurrency, Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { indexTokensById } from '@/wallet/cache/tokenIndex';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { AssetTokenRow, TokenRow } from '@/wallet/db/schema';
import { describeDisplayedToken, selectDisplayedTokens } from './displayedTokens';
import { formatAssetTokenRow, useAssetTokenRows } from './useAssetTokenRows';
import { useDisplayAssetTokensQuery } from './useDisplayAssetTokensQuery';

const network = Network.BSC;
const options = { hideBalance: false, fiatCurrency: FiatCurrency.USD };

/**
 * Holds only the columns these tests need; the cast stands in for the rest.
 */
const tokenRow = (id: string, changes: Partial<TokenRow> = {}) =>
  ({ id, network, address: `0x${id}`, name: id, symbol: id, ext: {}, ...changes }) as TokenRow;
const assetRow = (token_id: string, changes: Partial<AssetTokenRow> = {}) =>
  ({ id: token_id, token_id, network, visible: 1, ...changes }) as AssetTokenRow;

// The smaller the price, the more decimals it gets, up to twelve: 0.00012 keeps three significant
// digits, while 0.000000000000001 lies below the last decimal and reads as zeros.
test.each([
  ['0.00012', '≈ $0.000120'],
  ['0.000000000000001', '≈ $0.000000000000'],
  ['0.5', '≈ $0.5000'],
  ['2.5', '≈ $2.50'],
  [null, '--'],
])('a price of %p reads %p', (price_in_usd, priceText) => {
  // A null price makes the change null as well, so the row has no change text; '0' does give one,
  // as no change is still a known value.
  const token = tokenRow('t', { price_in_usd, price_change_24h: price_in_usd && '0' });
  // No holding is passed, so the balance is unknown, and the row reads it as 0.
  const row = formatAssetTokenRow(describeDisplayedToken(token, undefined, new Map()), options);
  expect(row).toMatchObject({ priceText, balanceText: '0' });
  expect(row.changeText).toBe(price_in_usd ? '0.00%' : undefined);
});

// Blanks and letter case don't matter. The last two searches match neither name nor symbol of the
// core token, which is found through what belongs to its address.
test.each([
  ['', ['usdt', 'core']],
  [' USD', ['usdt']],
  ['马鲁多', ['core']],
  ['ar', ['core']],
])('a search for %p finds %p', (search, found) => {
  const tokensById = indexTokensById([
    tokenRow('usdt'),
    tokenRow('core', { address: BSC_CORE_MARKET.marudo }),
    tokenRow('hidden'),
    tokenRow('moved', { network: Network.ETHEREUM }),
  ]);
  // The last three must not appear: one is switched off, one has a token stored under another
  // network, and one has no token at all.
  const assetTokens = [
    assetRow('usdt'),
    assetRow('core'),
    assetRow('hidden', { visible: 0 }),
    assetRow('moved'),
    assetRow('gone'),
  ];
  const tokens = selectDisplayedTokens({ assetTokens, tokensById, network, search });
  expect(tokens.map(({ id }) => id)).toEqual(found);
});

test('a new price changes the row of its token only', () => {
  const cache = useWalletCacheStore.getState();
  cache.setTokens([tokenRow('a'), tokenRow('b')]);
  cache.setAssetTokens([assetRow('a'), assetRow('b')]);
  // Both hooks are run together, since the rows can only stay the same if the query's result
  // doesn't change needlessly either.
  const { result } = renderHook(() => useAssetTokenRows(useDisplayAssetTokensQuery(''), options));
  const [a, b] = result.current;
  act(() => cache.updateTokenPrice('b', '3', '1'));
  // Compared by identity, not by content: an equal but new object would count as a changed row.
  expect(result.current[0]).toBe(a);
  expect(result.current[1]).not.toBe(b);
  expect(result.current[1]?.priceText).toBe('≈ $3.00');
});
