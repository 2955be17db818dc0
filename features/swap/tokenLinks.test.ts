/*
 * Checks which page each token or network leads to, and where there is none. Market links, trade
 * links, swap links and the visibility of the swap entry are covered in turn, mostly by comparing
 * whole paths, so the order and encoding of query parameters count too.
 */
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { buildMemeTradeHref, buildSwapLegMarketHref } from './rules/marketLinks';
import { parseMemeAsset } from './rules/memeAsset';
import {
  buildSwapHomeHref,
  buildSwapTokenHref,
  buildTokenMarketHref,
  isSwapEntryVisibleForNetwork,
  isSwapHomeEntryVisibleForNetwork,
} from './tokenLinks';

/**
 * Mixed case shows which links lowercase an address and which keep it as given.
 */
const COIN = `0x${'Ab'.repeat(20)}`;
const MINT = 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v';
const { marudo, qorlx, wbnb } = BSC_CORE_MARKET;

// Contracts on BSC come back in lower case, while a Solana mint keeps its case, since base58 tells
// the two apart. The last row is invalid because base58 has no digit 0.
test.each([
  [Network.BSC, COIN, { chain: 'bnb', contract: COIN.toLowerCase() }],
  [Network.BSC, marudo, null],
  [Network.BSC, qorlx, null],
  [Network.BSC, `0x${'0'.repeat(40)}`, null],
  [Network.BSC, `0x${'E'.repeat(40)}`, null],
  [Network.ETHEREUM, COIN, null],
  [Network.BSC_TESTNET, COIN, null],
  [Network.SOLANA, MINT, { chain: 'sol', contract: MINT }],
  [Network.SOLANA, `${MINT}0`, null],
])('%s %s has the market %j', (network, address, params) => {
  // A null row passes through the && and so expects null itself, not a link with empty parameters.
  expect(buildTokenMarketHref(network, address)).toEqual(
    params && { pathname: '/swap/meme', params },
  );
});

test("the coin's market is that of its wrapped token, on BSC only", () => {
  // The address is empty because the flag alone marks the coin; the reference parameter records
  // that the coin was meant.
  expect(buildSwapLegMarketHref(Network.BSC, '', true)).toEqual({
    pathname: '/swap/meme',
    params: { chain: 'bnb', contract: wbnb, reference: 'native' },
  });
  expect(buildSwapLegMarketHref(Network.ETHEREUM, '', true)).toBeNull();
  expect(buildSwapLegMarketHref(Network.SOLANA, '', true)).toBeNull();
});

test('only tradable tokens of BSC lead from the market to a trade', () => {
  const asset = parseMemeAsset('bnb', COIN);
  // A failed parse would give null here and fail the comparison, so the && hides nothing.
  expect(asset && buildMemeTradeHref(asset, 'sell')).toEqual({
    pathname: '/swap/token',
    params: { network: Network.BSC, tokenAddress: COIN.toLowerCase(), side: 'sell' },
  });
  expect(buildMemeTradeHref({ chain: 'bnb', contract: qorlx }, 'buy')).toBeNull();
  expect(buildMemeTradeHref({ chain: 'sol', contract: MINT }, 'buy')).toBeNull();
});

// The first row trims the symbol, writes & as %26 and the inner space as +. A blank symbol drops
// out, and the coin flag outweighs the address, even that of marudo.
test.each<[Network, string, boolean, string, string]>([
  [
    Network.BSC,
    COIN,
    false,
    ' A&B c ',
    `/swap/token?network=BSC&tokenAddress=${COIN}&symbol=A%26B+c`,
  ],
  [Network.BSC, COIN, true, ' ', '/swap/token?network=BSC&isNative=1'],
  [Network.BSC, marudo, true, '', '/swap/token?network=BSC&isNative=1'],
  [Network.SOLANA, MINT, false, 'S', `/swap/meme?chain=sol&contract=${MINT}`],
  [Network.SOLANA, MINT, true, 'S', '/swap/meme?chain=sol'],
])(
  '%s %s (coin: %s) is swapped at its own place',
  (network, tokenAddress, isNative, symbol, href) => {
    expect(buildSwapTokenHref({ network, tokenAddress, isNative, symbol })).toBe(href);
  },
);

test('one core token is traded on a page of its own, the other nowhere', () => {
  const network = Network.BSC;
  const token = { network, tokenAddress: marudo, isNative: false, symbol: 'M' };
  const href = buildSwapTokenHref(token);
  // The trade page is wrapped as a parameter of the in-app browser, so the prefix is cut off and
  // the rest decoded before its parts are compared. The host is left out of the comparison.
  const page = new URL(decodeURIComponent(href.replace('/dapp-browser?url=', '')));
  expect([page.protocol, page.pathname, page.search]).toEqual([
    'https:',
    '/marudo',
    `?view=trade&asset=${marudo}`,
  ]);
  // The coin flag doesn't help here: this token is refused before the flag is looked at.
  expect(() => buildSwapTokenHref({ ...token, tokenAddress: qorlx, isNative: true })).toThrow(
    'QORLX does not support exchange',
  );
});

test('the swap page opens for the network that it was asked for', () => {
  expect(buildSwapHomeHref()).toBe('/swap');
  expect(buildSwapHomeHref({ network: Network.BSC })).toBe('/swap?network=BSC');
  expect(buildSwapHomeHref({ network: Network.SOLANA })).toBe('/swap/meme?chain=sol');
  expect(isSwapEntryVisibleForNetwork()).toBe(true);
  // Optimism is not among the swap networks. Solana is, so its false below comes from the network
  // not being enabled.
  expect(isSwapEntryVisibleForNetwork(Network.OPTIMISM)).toBe(false);
  expect(isSwapEntryVisibleForNetwork(Network.SOLANA)).toBe(false);
  expect(isSwapHomeEntryVisibleForNetwork()).toBe(true);
});
