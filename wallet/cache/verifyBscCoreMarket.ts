/*
 * Proves the prices of the two core tokens from contract answers read at one block. First the BNB
 * feed and the Qorlx/BNB pool give a price for Qorlx; that bridge then prices Marudo through its
 * pair with Qorlx, and the USDT pool gives a second opinion. Failure in the first step yields
 * null, while failure in the second leaves the Qorlx reference standing. Block age is measured by
 * the device clock, ages of rounds and reserves by the block's time.
 */
import type BigNumber from 'bignumber.js';
import { clock } from '@/platform/clock/clock';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { BSC_CHAIN_ID, BSC_CORE_MARKET } from './bscCoreMarket';
import type {
  BscCoreMarketEvidence,
  BscCoreMarketVerification,
  BscCoreReference,
  FeedRound,
  PairEvidence,
  PoolEvidence,
  QorlxMarketReference,
} from './bscCoreTypes';
import {
  ExactDecimal,
  isPositiveInteger,
  priceDeviationBps,
  toPriceText,
  validPositiveUSD,
} from './usdText';

/**
 * Also applied when a stored Qorlx reference is read back, so raising it makes shallower stored
 * references unusable too.
 */
export const MIN_QUOTE_DEPTH_USD = 5000;
const MAX_BLOCK_AGE_SECONDS = 60;
const MAX_BLOCK_LEAD_SECONDS = 30;
const MAX_RESERVES_AGE_SECONDS = 3600;
const MAX_BNB_ROUND_AGE_SECONDS = 120;
const MAX_USDT_ROUND_AGE_SECONDS = 1800;
const MAX_DEVIATION_BPS = 300;
const TOKEN_DECIMALS = 18;
const FEED_DECIMALS = 8;
const TOKEN_UNIT = new ExactDecimal(10).pow(TOKEN_DECIMALS);
const FEED_UNIT = new ExactDecimal(10).pow(FEED_DECIMALS);

/**
 * The largest unsigned 128-bit number, the width in which the pool contract keeps its liquidity.
 */
const MAX_POOL_LIQUIDITY = 2n ** 128n - 1n;
/** The bounds that the pool contract itself sets. */
const MIN_SQRT_PRICE = 4295128739n;
const MAX_SQRT_PRICE = 1461446703485210103287273052203988822378723970342n;

/**
 * `price` and `depth` stay at full precision for the second step; `reference` holds the same
 * values cut to text.
 */
interface QorlxBridge {
  reference: QorlxMarketReference;
  price: BigNumber;
  depth: BigNumber;
}

/**
 * Prices Qorlx by the pool it shares with BNB, and Marudo by its pool with Qorlx, checked against
 * its pool with USDT. Gives null when even the price of Qorlx can't be relied on.
 */
export function verifyBscCoreMarketEvidence(
  evidence: BscCoreMarketEvidence,
  nowMs: number = clock.now(),
): BscCoreMarketVerification | null {
  const bridge = readQorlxBridge(evidence, nowMs);
  return (
    bridge && {
      reference: verifyCombinedReference(evidence, bridge),
      qorlxMarketReference: bridge.reference,
    }
  );
}

function readQorlxBridge(evidence: BscCoreMarketEvidence, nowMs: number): QorlxBridge | null {
  const { chainId, blockNumber, blockTimestamp, decimals } = evidence;
  // Negative when the block is ahead of the device clock, which is tolerated up to 30 s.
  const age = nowMs / 1000 - blockTimestamp;
  if (
    chainId !== BSC_CHAIN_ID ||
    !isPositiveInteger(blockNumber) ||
    !isTime(blockTimestamp) ||
    age > MAX_BLOCK_AGE_SECONDS ||
    age < -MAX_BLOCK_LEAD_SECONDS ||
    decimals.qorlx !== TOKEN_DECIMALS ||
    decimals.wbnb !== TOKEN_DECIMALS ||
    decimals.feed !== FEED_DECIMALS
  ) {
    return null;
  }
  const bnbPrice = oracleUSD(evidence.oracle, blockTimestamp, MAX_BNB_ROUND_AGE_SECONDS);
  const reserves = orderedReserves(
    evidence.qorlxWbnb,
    BSC_CORE_MARKET.qorlxWbnbPair,
    BSC_CORE_MARKET.qorlx,
    BSC_CORE_MARKET.wbnb,
    blockTimestamp,
  );
  if (!bnbPrice || !reserves) return null;

  // Depth is the value of the BNB side alone: 100 WBNB at 600 USD make 60000. Divided by 1000
  // Qorlx on the other side, that gives the price of 60. The divisor can't be zero, since empty
  // reserves were refused above.
  const depth = reserves.quote.times(bnbPrice);
  const price = depth.div(reserves.base);
  const priceUSD = toPriceText(price);
  // The text is checked, not the number, because a tiny positive price becomes "0" once cut to 24
  // places.
  if (depth.lt(MIN_QUOTE_DEPTH_USD) || !validPositiveUSD(priceUSD)) return null;
  return {
    price,
    depth,
    reference: {
      chainId: BSC_CHAIN_ID,
      tokenAddress: BSC_CORE_MARKET.qorlx,
      sourceBlock: blockNumber,
      observedAt: new Date(blockTimestamp * 1000).toISOString(),
      priceUSD,
      quoteDepthUSD: toPriceText(depth),
    },
  };
}

/**
 * Null means that the evidence can't be judged; "untrusted" means that it was judged and the two
 * prices of Marudo disagree. Qorlx and BNB decimals are not checked again, as a bridge exists only
 * after that check.
 */
function verifyCombinedReference(
  evidence: BscCoreMarketEvidence,
  bridge: QorlxBridge,
): BscCoreReference | null {
  const { blockTimestamp, decimals, v3 } = evidence;
  if (
    decimals.marudo !== TOKEN_DECIMALS ||
    decimals.usdt !== TOKEN_DECIMALS ||
    decimals.usdtFeed !== FEED_DECIMALS ||
    !isExpectedPool(v3)
  ) {
    return null;
  }
  const usdtPrice = oracleUSD(evidence.usdtOracle, blockTimestamp, MAX_USDT_ROUND_AGE_SECONDS);
  const reserves = orderedReserves(
    evidence.marudoQorlx,
    BSC_CORE_MARKET.marudoQorlxPair,
    BSC_CORE_MARKET.marudo,
    BSC_CORE_MARKET.qorlx,
    blockTimestamp,
  );
  if (!usdtPrice || !reserves) return null;

  // The pair is valued through the bridge: 250 Qorlx at 60 USD make 15000 USD, over 15000 Marudo
  // gives 1.
  const qorlxSide = reserves.quote.times(bridge.price);
  // The Marudo price rests on both pools, so the shallower one limits it: of 60000 and 15000, the
  // result is 15000.
  const depth = ExactDecimal.min(bridge.depth, qorlxSide);
  const pairPrice = toPriceText(qorlxSide.div(reserves.base));
  // The squared root over 2^192 is Marudo per USDT, so the USDT price is divided by it. With USDT
  // at 1 USD, a root of 2^96 gives 1, and 2^97 means 4 Marudo per USDT and gives 0.25. No decimals
  // correction is needed because both tokens were required to have 18. Multiplying before dividing
  // leaves a single rounding.
  const crossCheckPrice = toPriceText(
    usdtPrice.times(new ExactDecimal(2).pow(192)).div(new ExactDecimal(v3.sqrtPriceX96).pow(2)),
  );
  if (
    depth.lt(MIN_QUOTE_DEPTH_USD) ||
    !validPositiveUSD(pairPrice) ||
    !validPositiveUSD(crossCheckPrice)
  ) {
    return null;
  }
  // Measured against the pair's price: 1.03 against 1 is 300 bps, which is not below the limit, so
  // both prices are withheld while the figures are still reported.
  const deviation = priceDeviationBps(crossCheckPrice, pairPrice);
  const isVerified = deviation.lt(MAX_DEVIATION_BPS);
  return {
    status: isVerified ? 'verified' : 'untrusted',
    sourceBlock: bridge.reference.sourceBlock,
    observedAt: bridge.reference.observedAt,
    marudo: isVerified ? pairPrice : null,
    qorlx: isVerified ? bridge.reference.priceUSD : null,
    deviationBps: toPriceText(deviation),
    quoteDepthUSD: toPriceText(depth),
    crossCheckPriceUSD: crossCheckPrice,
  };
}

function isExpectedPool(pool: PoolEvidence): boolean {
  // Must come before the conversions below: `BigInt` throws on text that is not a number. It also
  // refuses a pool with no liquidity.
  if (!isPositiveInteger(pool.sqrtPriceX96) || !isPositiveInteger(pool.liquidity)) return false;
  const sqrtPrice = BigInt(pool.sqrtPriceX96);
  return (
    BigInt(pool.liquidity) <= MAX_POOL_LIQUIDITY &&
    sqrtPrice > MIN_SQRT_PRICE &&
    sqrtPrice < MAX_SQRT_PRICE &&
    isSameHex(pool.address, BSC_CORE_MARKET.v3Pool) &&
    isSameHex(pool.factoryPool, BSC_CORE_MARKET.v3Pool) &&
    isSameHex(pool.factory, BSC_CORE_MARKET.v3Factory) &&
    isSameHex(pool.token0, BSC_CORE_MARKET.usdt) &&
    isSameHex(pool.token1, BSC_CORE_MARKET.marudo) &&
    pool.fee === BSC_CORE_MARKET.v3Fee &&
    pool.unlocked
  );
}

/**
 * Refuses NaN, fractions and zero, so later subtractions work on exact whole seconds.
 */
function isTime(seconds: number): boolean {
  return Number.isSafeInteger(seconds) && seconds > 0;
}

/**
 * A time after the block is refused as well, since state read at that block can't be newer than
 * it.
 */
function isFresh(seconds: number, blockTimestamp: number, limit: number): boolean {
  return isTime(seconds) && seconds <= blockTimestamp && blockTimestamp - seconds <= limit;
}

function oracleUSD(round: FeedRound, blockTimestamp: number, limit: number): BigNumber | null {
  const { answer, roundId, answeredInRound, startedAt, updatedAt } = round;
  // The digit checks come first because `BigInt` throws on other text; they also turn away a
  // negative answer. An `answeredInRound` below `roundId` marks an answer carried over from an
  // earlier round.
  const isUsable =
    isPositiveInteger(answer) &&
    isPositiveInteger(roundId) &&
    isPositiveInteger(answeredInRound) &&
    BigInt(answeredInRound) >= BigInt(roundId) &&
    isFresh(updatedAt, blockTimestamp, limit) &&
    isTime(startedAt) &&
    startedAt <= updatedAt;
  return isUsable ? new ExactDecimal(answer).div(FEED_UNIT) : null;
}

/** The pair's reserves in whole tokens, whichever of the two tokens comes first in it. */
function orderedReserves(
  pair: PairEvidence,
  expectedPair: string,
  baseToken: string,
  quoteToken: string,
  blockTimestamp: number,
): { base: BigNumber; quote: BigNumber } | null {
  // The address must agree with the factory's own listing as well as with the expected pair, so
  // neither answer is enough alone.
  if (
    !isSameHex(pair.address, expectedPair) ||
    !isSameHex(pair.factoryPair, expectedPair) ||
    !isSameHex(pair.factory, BSC_CORE_MARKET.factory) ||
    !isFresh(pair.updatedAt, blockTimestamp, MAX_RESERVES_AGE_SECONDS) ||
    !isPositiveInteger(pair.reserve0) ||
    !isPositiveInteger(pair.reserve1)
  ) {
    return null;
  }
  // Dividing by 10^18 is right only for tokens with 18 decimals, which both callers establish
  // before they come here.
  const first = new ExactDecimal(pair.reserve0).div(TOKEN_UNIT);
  const second = new ExactDecimal(pair.reserve1).div(TOKEN_UNIT);
  // Both tokens must match in one order or the other. A pair with a single expected token falls
  // through to null instead of being priced by the wrong reserve.
  if (isSameHex(pair.token0, baseToken) && isSameHex(pair.token1, quoteToken)) {
    return { base: first, quote: second };
  }
  if (isSameHex(pair.token0, quoteToken) && isSameHex(pair.token1, baseToken)) {
    return { base: second, quote: first };
  }
  return null;
}
