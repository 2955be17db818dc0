/*
 * Holds a service reply against the quote that it answers, and returns its terms only if every
 * check passes. Type checks go first, because the comparisons after them parse the texts as
 * numbers and dates.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { isContract, isTime, isUint, requireResponse } from './fieldChecks';
import type { SwapPreview, SwapProviderFee, SwapQuote } from './swapRecords';

const FEE_RATE = /^0(?:\.\d{1,18})?$/;
const FEE_AMOUNT = /^(?:0|[1-9]\d{0,17})(?:\.\d{1,18})?$/;
/**
 * Trailing zeros are allowed: "0.005" and "0.00500" both match.
 */
const HALF_PERCENT = /^0\.0050*$/;

/** The terms in an answer about a quote: they may be better than the quote's, but never worse. */
export function checkedPreview(reply: unknown, quote: SwapQuote): SwapPreview {
  requireResponse(isRecord(reply) && !('transaction' in reply) && !('calldata' in reply));
  // A missing platform fee counts as 0, so it passes only for a quote without one.
  const { quoteId, chainId, platformFeeBps = 0, router, minAmount, outAmount, expiresAt } = reply;
  requireResponse(quoteId === quote.id && chainId === quote.chainId);
  requireResponse(platformFeeBps === quote.platformFeeBps);
  requireResponse(isContract(router) && isUint(minAmount) && isUint(outAmount));
  // With a quoted minimum of 1980, a reply of 1990 passes and 1970 is refused. BigInt is needed,
  // as texts would compare digit by digit.
  requireResponse(BigInt(minAmount) >= BigInt(quote.minDstAmount));
  requireResponse(BigInt(outAmount) >= BigInt(minAmount));
  requireResponse(isTime(expiresAt) && Date.parse(expiresAt) <= Date.parse(quote.expiresAt));
  const providerFee = readProviderFee(reply.providerFee, quote.platformFeeBps);
  // Comes last and has its own error: the reply is well formed, merely too late. Expiry at this
  // very moment counts as expired.
  if (Date.parse(expiresAt) <= clock.now()) throw new Error('SWAP_QUOTE_EXPIRED');
  return {
    quoteId: quote.id,
    chainId: quote.chainId,
    platformFeeBps: quote.platformFeeBps,
    router,
    outAmount,
    minAmount,
    providerFee,
    expiresAt,
  };
}

function readProviderFee(fee: unknown, platformFeeBps: number): SwapProviderFee {
  requireResponse(isRecord(fee));
  const { feeSymbol, feeRate, feeDueAmount } = fee;
  requireResponse(typeof feeSymbol === 'string' && feeSymbol !== '' && feeSymbol.length <= 64);
  requireResponse(typeof feeRate === 'string' && FEE_RATE.test(feeRate));
  requireResponse(typeof feeDueAmount === 'string' && FEE_AMOUNT.test(feeDueAmount));
  // 50 basis points are a rate of 0.005, so exactly that rate and an amount above zero are
  // required. Other platform fees add no condition here.
  requireResponse(
    platformFeeBps !== 50 || (HALF_PERCENT.test(feeRate) && /[1-9]/.test(feeDueAmount)),
  );
  return { feeSymbol, feeRate, feeDueAmount };
}
