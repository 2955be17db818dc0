/*
 * Turns a trade request into a quote that has been matched against it. The request is checked
 * before anything is sent, and the POST goes through `swapRead`, so a passing failure gets one
 * more try. The reply must then have the right shape, repeat the terms that were asked for and
 * still have time left. The reply object itself is returned, so fields that these checks don't
 * know stay on it.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { clock } from '@/platform/clock/clock';
import { BSC_CHAIN_ID } from '@/wallet/cache/bscCoreMarket';
import { isSameHex } from '@/wallet/evm/isSameHex';
import {
  isChainId,
  isContract,
  isListOf,
  isPositiveUint,
  isSlippage,
  isTime,
  isUint,
  requireResponse,
} from './fieldChecks';
import { isSwapToken } from './isSwapToken';
import { SWAP_SERVICE_PATH } from './swapPaths';
import { swapRead } from './swapRead';
import type { SwapQuote, SwapQuoteRequest, SwapRequestOptions, SwapToken } from './swapRecords';

/**
 * One whole in basis points, a bigint because base-unit amounts can exceed the safe integer range.
 */
const FULL_BPS = 10_000n;

/** What the provider would pay out now. */
export async function getSwapQuote(
  request: SwapQuoteRequest,
  options: SwapRequestOptions = {},
): Promise<SwapQuote> {
  if (!isValidRequest(request)) throw new Error('SWAP_INVALID_INPUT');
  const reply = await swapRead(options, () =>
    authorizedRequest(`${SWAP_SERVICE_PATH}/quote`, { ...options, method: 'POST', body: request }),
  );
  // The shape comes first: `answers` reads token addresses that exist only once `isSwapQuote` has
  // passed.
  requireResponse(isSwapQuote(reply) && answers(reply, request));
  // An end equal to the present moment already counts as expired.
  if (Date.parse(reply.expiresAt) <= clock.now()) throw new Error('SWAP_QUOTE_EXPIRED');
  return reply;
}

function isValidRequest(request: SwapQuoteRequest): boolean {
  const { chainId, walletAddress, src, dst, amount, slippageBps, fresh } = request;
  return (
    isChainId(chainId) &&
    [walletAddress, src, dst].every(isContract) &&
    !isSameHex(src, dst) &&
    isPositiveUint(amount) &&
    isSlippage(slippageBps) &&
    (fresh === undefined || typeof fresh === 'boolean')
  );
}

function isSwapQuote(reply: unknown): reply is SwapQuote {
  if (!isRecord(reply)) return false;
  const { id, provider, chainId, srcToken, dstToken, platformFeeBps, slippageBps } = reply;
  const { quotedAt, expiresAt, gasEstimate, priceImpactBps } = reply;
  // The order carries weight: `isTokenOf` needs a checked chain id, and `lessSlippage` needs a
  // checked tolerance and amount, since `BigInt` throws on text or fractions that it can't read.
  return (
    typeof id === 'string' &&
    id !== '' &&
    provider === 'bitget-wallet-x' &&
    isChainId(chainId) &&
    isContract(reply.walletAddress) &&
    isTokenOf(srcToken, chainId) &&
    isTokenOf(dstToken, chainId) &&
    isSlippage(slippageBps) &&
    [reply.amount, reply.dstAmount, reply.minDstAmount].every(isPositiveUint) &&
    reply.minDstAmount === lessSlippage(String(reply.dstAmount), slippageBps) &&
    isTime(quotedAt) &&
    isTime(expiresAt) &&
    Date.parse(expiresAt) > Date.parse(quotedAt) &&
    (gasEstimate === null || isUint(gasEstimate)) &&
    (platformFeeBps === 0 || (platformFeeBps === 50 && chainId === BSC_CHAIN_ID)) &&
    (priceImpactBps === null || Number.isSafeInteger(priceImpactBps)) &&
    isListOf(reply.warnings, (warning): warning is string => typeof warning === 'string')
  );
}

function isTokenOf(value: unknown, chainId: number): value is SwapToken {
  return isSwapToken(value) && value.chainId === chainId;
}

/**
 * Bigint division cuts the remainder: 999 at 1 basis point is 999 * 9999 / 10000 = 998.9001, so
 * "998". A quote whose minimum is rounded otherwise is refused.
 */
function lessSlippage(amount: string, slippageBps: number): string {
  return ((BigInt(amount) * (FULL_BPS - BigInt(slippageBps))) / FULL_BPS).toString();
}

/** Whether the quote is for the very trade that was asked about. */
function answers(quote: SwapQuote, request: SwapQuoteRequest): boolean {
  // Addresses may differ in letter case, but amounts are compared as plain text, which works
  // because spellings such as "01" were refused in the request.
  return (
    quote.chainId === request.chainId &&
    isSameHex(quote.walletAddress, request.walletAddress) &&
    isSameHex(quote.srcToken.address, request.src) &&
    isSameHex(quote.dstToken.address, request.dst) &&
    quote.amount === request.amount &&
    quote.slippageBps === request.slippageBps
  );
}
