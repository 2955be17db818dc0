/*
 * Turns a service's instruction into the terms that the user confirms, after comparing it with the
 * chain. The intent is checked first, then price, allowance, gas, balance and decimals are read
 * together and the fee limits worked out from them. Each finished review is remembered with its
 * instruction and its scope, so execution can later fetch the instruction by the review alone. The
 * same reading can run again under earlier limits.
 */
import type { Address } from 'viem';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import { PartialAllowance } from '../rules/PartialAllowance';
import { publicSwapError } from '../rules/publicSwapError';
import type { SwapTerms } from '../rules/swapTerms';
import type { BitgetSwapInstruction } from '../service/swapRecords';
import { bitgetGasBudget } from './bitgetGasBudget';
import { bitgetRead } from './bitgetRead';
import { requireRouter } from './bitgetRouter';
import type { BitgetSwapReview } from './bitgetSwapReview';
import { checkedIntent } from './requireBitgetIntent';
import { requireTokenDecimals } from './requireTokenDecimals';
import { bitgetAllowance, simulateBitgetSwap, toCall } from './simulateBitgetSwap';
import { requireChain } from './swapClient';
import * as journal from './swapJournal';
import type { SwapScope } from './swapScope';

const REVIEW_TIMEOUT_MS = 4_000;

/** A gas price that was read a moment ago, if there is one. */
export type GasPriceSource = () => Promise<bigint | null>;

interface IssuedReview {
  /** The journal key of the scope that asked. */
  owner: string;
  instruction: BitgetSwapInstruction;
}

/**
 * Keyed by the object itself: a copy with equal fields is not recognised. An entry disappears once
 * nothing else holds its review.
 */
const issued = new WeakMap<BitgetSwapReview, IssuedReview>();

/** Checks an instruction against the chain and gives the terms that the user confirms. */
export async function reviewBitgetSwap(
  scope: SwapScope,
  instruction: BitgetSwapInstruction,
  gasPriceSource?: GasPriceSource,
): Promise<BitgetSwapReview> {
  try {
    const terms = await readBitgetReview(scope, instruction, { gasPriceSource });
    // Both levels are frozen because freezing the outer object leaves the inner one open. The
    // terms can't change between being shown and being executed.
    const review = Object.freeze({ quoteId: instruction.quote.id, terms: Object.freeze(terms) });
    issued.set(review, { owner: journal.key(scope), instruction });
    return review;
  } catch (error) {
    throw publicSwapError(error);
  }
}

/** The instruction behind a review, which only the scope that asked for it may execute. */
export function requireIssuedReview(
  scope: SwapScope,
  review: BitgetSwapReview,
): BitgetSwapInstruction {
  const known = issued.get(review);
  // An unknown review has no owner, so it fails here in the same way as one from another scope.
  if (known?.owner !== journal.key(scope)) throw new Error('SWAP_SCOPE_CHANGED');
  return known.instruction;
}

export async function preloadBitgetGasPrice(scope: SwapScope): Promise<bigint> {
  scope.requireCurrent();
  const client = await createEvmClient(scope.network, { timeoutMs: REVIEW_TIMEOUT_MS });
  const price = await client.getGasPrice();
  scope.requireCurrent();
  return price;
}

/**
 * The first review passes no limits. Given limits cap the fees and also tell whether an approval
 * was part of the terms.
 */
interface ReviewOptions {
  /** What was confirmed before: nothing may cost more. */
  limits?: Pick<SwapTerms, 'feeLimit' | 'approvalFeeLimit'>;
  gasPriceSource?: GasPriceSource;
}

export function readBitgetReview(
  scope: SwapScope,
  instruction: BitgetSwapInstruction,
  options: ReviewOptions,
): Promise<SwapTerms> {
  return bitgetRead('review', () => readTerms(scope, instruction, options), scope.requireCurrent);
}

async function readTerms(
  scope: SwapScope,
  instruction: BitgetSwapInstruction,
  { limits, gasPriceSource }: ReviewOptions,
): Promise<SwapTerms> {
  scope.requireCurrent();
  const { quote, preview } = instruction;
  // Comes before the client is made, so an instruction with bad calldata fails without a single
  // request.
  const swap = checkedIntent(scope, instruction, 'swap');
  const client = await createEvmClient(scope.network, {
    timeoutMs: REVIEW_TIMEOUT_MS,
    batch: true,
  });
  // One failed read rejects them all. The last three give nothing back and are here for their
  // errors.
  const [nodePrice, route, funds] = await Promise.all([
    readGasPrice(client, gasPriceSource),
    readRoute(client, scope, instruction, limits),
    client.getBalance({ address: swap.from }),
    requireChain(client, scope),
    requireTokenDecimals(client, quote.srcToken),
    requireTokenDecimals(client, quote.dstToken),
  ]);
  // The fee at the budgeted gas and price, which becomes the limit that the user confirms.
  const costOf = (gasEstimate: bigint, limit?: bigint) => {
    const { gas, gasPrice } = bitgetGasBudget(gasEstimate, nodePrice, limit);
    return gas * gasPrice;
  };
  const { approvalRequired } = route;
  const feeLimit = costOf(route.swapGas, limits?.feeLimit);
  const approvalFeeLimit = approvalRequired
    ? costOf(route.approvalGas, limits?.approvalFeeLimit)
    : 0n;
  // All steps are paid from the same coins. A value of 1,000,000, a swap fee of 500,000 and an
  // approval fee of 100,000 need 1,600,000, even though the steps are sent one after the other.
  if (funds < swap.value + feeLimit + approvalFeeLimit) throw new Error('SWAP_GAS_INSUFFICIENT');
  scope.requireCurrent();

  const router = requireRouter();
  return {
    chainId: swap.chainId,
    wallet: swap.from,
    recipient: swap.from,
    source: quote.srcToken.address as Address,
    destination: quote.dstToken.address as Address,
    spender: router,
    router,
    amount: BigInt(quote.amount),
    minimum: BigInt(preview.minAmount),
    feeLimit,
    partnerFee: null,
    expiresAt: swap.expiresAt,
    approvalRequired,
    approvalFeeLimit,
    fingerprint: swap.fingerprint,
  };
}

async function readGasPrice(client: EvmClient, source?: GasPriceSource): Promise<bigint> {
  // Null, or no source at all, leads to asking the node. An error from the source is not caught
  // and ends the review.
  return (await source?.()) ?? client.getGasPrice();
}

async function readRoute(
  client: EvmClient,
  scope: SwapScope,
  instruction: BitgetSwapInstruction,
  limits: ReviewOptions['limits'],
) {
  const swap = checkedIntent(scope, instruction, 'swap');
  const { amount, srcToken } = instruction.quote;
  // A coin needs no allowance. Taking the full amount as given leads straight into the branch
  // without an approval.
  const allowance = srcToken.isNative
    ? BigInt(amount)
    : await bitgetAllowance(client, instruction, scope);
  scope.requireCurrent();
  if (allowance >= BigInt(amount)) {
    return { approvalRequired: false, swapGas: await client.estimateGas(toCall(swap)) } as const;
  }
  // For an amount of 1,000,000 an allowance of 1,000,000 is enough, 0 leads to an approval, and
  // 400,000 stops here with the 400,000 in the error.
  if (allowance > 0n) throw new PartialAllowance(allowance);
  // A limit of zero means that the earlier terms had no approval in them. One that is needed now
  // was never confirmed.
  if (limits?.approvalFeeLimit === 0n) throw new Error('SWAP_ALLOWANCE_CHANGED');
  const approval = checkedIntent(scope, instruction, 'approve');
  // The router can't take the tokens yet, so the swap's gas comes from a simulation that is also
  // given the approval. The approval itself can be estimated directly.
  const [swapGas, approvalGas] = await Promise.all([
    simulateBitgetSwap(client, instruction, approval, swap),
    client.estimateGas(toCall(approval)),
  ]);
  return { approvalRequired: true, swapGas, approvalGas } as const;
}
