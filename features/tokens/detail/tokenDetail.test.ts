/*
 * Pins down which tokens offer a swap and which have a value to show.
 */
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { tokenRow } from '../testing/openWalletWithTokens';
import { hasTokenDetailQuote, shouldShowTokenDetailSwapEntry } from './tokenDetail';

/**
 * Twenty times two hex digits make the 40 of an EVM address, in mixed case.
 */
const COIN = `0x${'Ab'.repeat(20)}`;
const { marudo, qorlx } = BSC_CORE_MARKET;

// Marudo passes on BSC but not on its testnet, so the network counts as well as the address.
test.each([
  [Network.BSC, COIN, true],
  [Network.BSC, marudo, true],
  [Network.BSC_TESTNET, marudo, false],
  [Network.BSC, qorlx, false],
  [Network.TRON, COIN, false],
])('%s %s can be swapped: %s', (network, address, isSwappable) => {
  expect(shouldShowTokenDetailSwapEntry({ network, address })).toBe(isSwappable);
});

test('only a core token without a verified price has no value', () => {
  expect(hasTokenDetailQuote(tokenRow({ id: 'coin' }))).toBe(true);
  expect(hasTokenDetailQuote(tokenRow({ id: 'q', address: qorlx }))).toBe(false);
});
