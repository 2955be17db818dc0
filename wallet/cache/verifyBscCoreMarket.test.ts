/*
 * Checks the market proof against one set of evidence whose pools agree on round prices. Each case
 * patches a few fields of a fresh copy and looks at which of three outcomes follows: both prices,
 * the Qorlx reference alone, or null. The cases sit on or just past the limits, so changing a
 * limit or turning a strict comparison into a loose one shows up here.
 */
import { BSC_CORE_MARKET as MARKET } from './bscCoreMarket';
import type { BscCoreMarketEvidence } from './bscCoreTypes';
import { verifyBscCoreMarketEvidence } from './verifyBscCoreMarket';

const BLOCK_TIME = 1_800_000_000;
/**
 * The device clock is in milliseconds and here stands exactly at the block's time, so the block's
 * age is 0 unless a test passes another clock.
 */
const NOW = BLOCK_TIME * 1000;
/**
 * Raw units with 18 decimals, built with BigInt because such amounts exceed what a number holds
 * exactly.
 */
const whole = (tokens: number) => (BigInt(tokens) * 10n ** 18n).toString();
const round = (answer: string) => ({
  roundId: '7',
  answer,
  startedAt: BLOCK_TIME - 20,
  updatedAt: BLOCK_TIME - 10,
  answeredInRound: '7',
});

/** BNB at 600 USD, Qorlx at 60, Marudo and USDT at 1. */
function createEvidence(): BscCoreMarketEvidence {
  // The pools agree by these numbers: 100 WBNB at 600 USD is 60000 USD, over 1000 Qorlx gives 60.
  // Then 250 Qorlx at 60 is 15000 USD, over 15000 Marudo gives 1. A square root of 2^96 stands for
  // a ratio of 1, so the USDT pool also says 1.
  return {
    chainId: 56,
    blockNumber: '123',
    blockTimestamp: BLOCK_TIME,
    decimals: { marudo: 18, qorlx: 18, wbnb: 18, feed: 8, usdt: 18, usdtFeed: 8 },
    marudoQorlx: {
      address: MARKET.marudoQorlxPair,
      factoryPair: MARKET.marudoQorlxPair,
      factory: MARKET.factory,
      token0: MARKET.marudo,
      token1: MARKET.qorlx,
      reserve0: whole(15_000),
      reserve1: whole(250),
      updatedAt: BLOCK_TIME - 3600,
    },
    qorlxWbnb: {
      address: MARKET.qorlxWbnbPair,
      factoryPair: MARKET.qorlxWbnbPair,
      factory: MARKET.factory,
      token0: MARKET.qorlx,
      token1: MARKET.wbnb,
      reserve0: whole(1000),
      reserve1: whole(100),
      updatedAt: BLOCK_TIME,
    },
    oracle: round('60000000000'),
    usdtOracle: round('100000000'),
    v3: {
      address: MARKET.v3Pool,
      factoryPool: MARKET.v3Pool,
      factory: MARKET.v3Factory,
      token0: MARKET.usdt,
      token1: MARKET.marudo,
      fee: 10000,
      liquidity: (2n ** 128n - 1n).toString(),
      sqrtPriceX96: (2n ** 96n).toString(),
      unlocked: true,
    },
  };
}

/**
 * Lets a case name just the nested fields it changes; the remaining fields keep their agreeing
 * values.
 */
type Patch = { [Key in keyof BscCoreMarketEvidence]?: Partial<BscCoreMarketEvidence[Key]> };

function verifyWith(patch: Patch, nowMs = NOW) {
  const evidence = createEvidence();
  const merged = Object.entries(evidence).map(([key, value]) => {
    const change = patch[key as keyof Patch];
    // `Object.assign` writes into the evidence itself, which is why it is created anew for each
    // call and cases can't affect one another.
    return [key, typeof value === 'object' ? Object.assign(value, change) : (change ?? value)];
  });
  return verifyBscCoreMarketEvidence(Object.fromEntries(merged), nowMs);
}

test('agreeing pools verify both prices, in whichever order a pair keeps its tokens', () => {
  const expected = {
    reference: {
      status: 'verified',
      sourceBlock: '123',
      observedAt: new Date(NOW).toISOString(),
      marudo: '1',
      qorlx: '60',
      deviationBps: '0',
      quoteDepthUSD: '15000',
      crossCheckPriceUSD: '1',
    },
    qorlxMarketReference: {
      chainId: 56,
      tokenAddress: MARKET.qorlx,
      sourceBlock: '123',
      observedAt: new Date(NOW).toISOString(),
      priceUSD: '60',
      quoteDepthUSD: '60000',
    },
  };
  expect(verifyWith({})).toEqual(expected);
  const { marudoQorlx: pair } = createEvidence();
  // Tokens and reserves swap together, so the prices must not move. The upper-case address also
  // shows that letter case is ignored; `replace` restores the prefix that `toUpperCase` turned
  // into "0X".
  const swapped = verifyWith({
    marudoQorlx: {
      token0: pair.token1.toUpperCase().replace('0X', '0x'),
      token1: pair.token0,
      reserve0: pair.reserve1,
      reserve1: pair.reserve0,
    },
  });
  expect(swapped).toEqual(expected);
});

// USDT at 1.02999999 lifts the cross-check 299.9999 bps above the pair's price of 1. At 1.03 the
// deviation is exactly 300, which already counts as too far.
test.each([
  ['102999999', 'verified', '299.9999'],
  ['103000000', 'untrusted', '300'],
])('a cross-check with USDT at %s is %s', (answer, status, deviationBps) => {
  const result = verifyWith({ usdtOracle: { answer } });
  expect(result?.reference).toMatchObject({
    status,
    deviationBps,
    marudo: status === 'verified' ? '1' : null,
    quoteDepthUSD: '15000',
  });
});

// Here the Qorlx price itself fails, so nothing is left to build on. The shallow pool holds 8
// WBNB, worth 4800 USD and below the 5000 needed. The last case puts 10^52 whole Qorlx in the
// pool: the price, 6e-48, is cut to "0" at 24 decimal places.
test.each<[string, Patch]>([
  ['another chain', { chainId: 97 }],
  ['a BNB round that is 121 s old', { oracle: { updatedAt: BLOCK_TIME - 121 } }],
  ['a negative BNB price', { oracle: { answer: '-1' } }],
  ['an answer carried over from an earlier round', { oracle: { answeredInRound: '6' } }],
  ['a shallow pool', { qorlxWbnb: { reserve1: whole(8) } }],
  ['a pair that another factory made', { qorlxWbnb: { factory: MARKET.v3Factory } }],
  ['reserves of a false token', { qorlxWbnb: { token1: MARKET.usdt } }],
  ['a price too small to write down', { qorlxWbnb: { reserve0: `1${'0'.repeat(70)}` } }],
])('%s proves nothing', (_name, patch) => {
  expect(verifyWith(patch)).toBeNull();
});

// These break just the second step, so the Qorlx price of 60 survives. In the shallow pair, 83
// Qorlx at 60 make 4980 USD, under the minimum even though the BNB pool is deep enough. The bounds
// of the pool's price are themselves excluded.
test.each<[string, Patch]>([
  ['a USDT round that is 1801 s old', { usdtOracle: { updatedAt: BLOCK_TIME - 1801 } }],
  ['too much liquidity', { v3: { liquidity: (2n ** 128n).toString() } }],
  ['a locked pool', { v3: { unlocked: false } }],
  ['another fee tier', { v3: { fee: 500 } }],
  ['a price at the bound of the pool', { v3: { sqrtPriceX96: '4295128739' } }],
  ['a shallow pair', { marudoQorlx: { reserve1: whole(83) } }],
  ['old reserves', { marudoQorlx: { updatedAt: BLOCK_TIME - 3601 } }],
])('%s leaves only the market reference of Qorlx', (_name, patch) => {
  expect(verifyWith(patch)).toMatchObject({
    reference: null,
    qorlxMarketReference: { priceUSD: '60' },
  });
});

// A positive number means that the block is old by the device clock, a negative one that it lies
// in the future. Both limits are inclusive.
test.each([
  [60_000, true],
  [60_001, false],
  [-30_000, true],
  [-30_001, false],
])('a device clock that is %s ms ahead of the block: %s', (ahead, isAccepted) => {
  expect(verifyWith({}, NOW + ahead) !== null).toBe(isAccepted);
});
