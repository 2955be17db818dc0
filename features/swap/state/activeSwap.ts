/*
 * Puts a swap into the form that the screen shows. Base-unit bigints stay in `details`, and the
 * formatted texts are made from them.
 */
import { formatSwapAmount } from '../rules/formatSwapAmount';

export interface SwapPairToken {
  address: string;
  decimals: number;
  isNative: boolean;
}

/** Amounts are in base units. */
export interface SwapDetails {
  srcToken: SwapPairToken;
  dstToken: SwapPairToken;
  srcAmountUnits: bigint;
  quotedDstUnits: bigint;
  routerAddress?: string;
}

/** What is traded. */
export interface SwapPair {
  /** Symbols. */
  from: string;
  to: string;
  details: SwapDetails;
}

/** The swap that the screen follows. */
export interface ActiveSwap extends SwapPair {
  hash: string;
  /** Amounts to show. */
  srcAmount: string;
  dstAmount: string;
}

/**
 * Without `paid` and `received`, the amount of the pair and its quoted output are shown; a zero is
 * a value and is kept. Each amount is scaled by its own token's decimals.
 */
export function describeSwap(
  hash: string,
  pair: SwapPair,
  paid = pair.details.srcAmountUnits,
  received = pair.details.quotedDstUnits,
): ActiveSwap {
  const { from, to, details } = pair;
  return {
    hash,
    from,
    to,
    details,
    srcAmount: formatSwapAmount(paid, details.srcToken.decimals),
    dstAmount: formatSwapAmount(received, details.dstToken.decimals),
  };
}
