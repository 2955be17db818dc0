import type { Href } from 'expo-router';
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { buildSwapTokenHref, buildTokenMarketHref } from './tokenLinks';

const COIN = `0x${'Ab'.repeat(20)}`;
const MINT = 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v';

test.each([
  [Network.BSC, COIN, { chain: 'bnb', contract: COIN.toLowerCase() }],
  [Network.BSC, BSC_CORE_MARKET.marudo, null],
  [Network.BSC, BSC_CORE_MARKET.qorlx, null],
  [Network.BSC, `0x${'0'.repeat(40)}`, null],
  [Network.ETHEREUM, COIN, null],
  [Network.SOLANA, MINT, { chain: 'sol', contract: MINT }],
])('%s %s has the market %j', (network, address, params) => {
  expect(buildTokenMarketHref(network, address)).toEqual(
    params && { pathname: '/swap/meme', params },
  );
});

test.each<[Network, string, boolean, Href]>([
  [
    Network.BSC,
    COIN,
    false,
    { pathname: '/swap/token', params: { network: 'BSC', tokenAddress: COIN, symbol: 'A&B' } },
  ],
  [
    Network.BSC,
    'NATIVE',
    true,
    { pathname: '/swap/token', params: { network: 'BSC', isNative: '1', symbol: 'A&B' } },
  ],
  [
    Network.SOLANA,
    MINT,
    false,
    { pathname: '/swap/meme', params: { chain: 'sol', contract: MINT } },
  ],
])('%s %s is swapped at its own place', (network, tokenAddress, isNative, href) => {
  expect(buildSwapTokenHref({ network, tokenAddress, isNative, symbol: ' A&B ' })).toEqual(href);
});
