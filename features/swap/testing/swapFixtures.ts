/*
 * Holds fixed addresses and tokens for swap tests, and builds a quote from them with times taken
 * from the app's clock.
 */
import { clock } from '@/platform/clock/clock';
import { SWAP_NATIVE_ADDRESS, type SwapQuote, type SwapToken } from '../service/swapRecords';

export const TEST_WALLET = `0x${'11'.repeat(20)}`;
export const TEST_ROUTER = `0x${'22'.repeat(20)}`;

export const TEST_COIN: SwapToken = {
  chainId: 56,
  address: SWAP_NATIVE_ADDRESS,
  symbol: 'BNB',
  name: 'BNB',
  decimals: 18,
  isNative: true,
};

/**
 * The address mixes letter cases, so it equals a lowercased copy only where case is ignored.
 */
export const TEST_TOKEN: SwapToken = {
  chainId: 56,
  address: `0x${'Ab'.repeat(20)}`,
  symbol: 'TKN',
  name: 'Token',
  decimals: 6,
  isNative: false,
};

/** One coin for 1000 units, good for half a minute. */
export function createTestQuote(changes: Partial<SwapQuote> = {}): SwapQuote {
  // The changes come last and win, but nothing is recalculated: a new dstAmount leaves
  // minDstAmount at 990, which is 1000 less 1%.
  return {
    id: 'q1',
    provider: 'bitget-wallet-x',
    chainId: 56,
    walletAddress: TEST_WALLET,
    srcToken: TEST_COIN,
    dstToken: TEST_TOKEN,
    amount: (10n ** 18n).toString(),
    dstAmount: '1000',
    minDstAmount: '990',
    slippageBps: 100,
    quotedAt: new Date(clock.now()).toISOString(),
    expiresAt: new Date(clock.now() + 30_000).toISOString(),
    gasEstimate: null,
    platformFeeBps: 0,
    priceImpactBps: null,
    warnings: [],
    ...changes,
  };
}
