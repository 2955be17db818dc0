/*
 * Asks the service for the transaction behind a quote and assembles it from checked parts. The
 * terms are compared with the quote first, then with the caller's own minimum, and only then are
 * the value and data read.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { checkedPreview } from './checkedPreview';
import { isPositiveUint, isUint, requireResponse } from './fieldChecks';
import { SWAP_SERVICE_PATH } from './swapPaths';
import { swapRead } from './swapRead';
import type { BitgetSwapInstruction, SwapQuote, SwapRequestOptions } from './swapRecords';

/** The router transaction that carries out a quote, paying out at least `minDstAmount` if given. */
export async function getBitgetSwapInstruction(
  quote: SwapQuote,
  options: SwapRequestOptions = {},
  minDstAmount?: string,
): Promise<BitgetSwapInstruction> {
  // Refused before anything is sent; zero is no valid minimum either.
  if (minDstAmount !== undefined && !isPositiveUint(minDstAmount)) {
    throw new Error('SWAP_INVALID_INPUT');
  }
  const body = { quoteId: quote.id, ...(minDstAmount !== undefined && { minDstAmount }) };
  // The options are spread first, so they cannot replace the method or the body.
  const request = { ...options, method: 'POST', body, privateBody: true };
  const reply = await swapRead(options, () =>
    authorizedRequest(`${SWAP_SERVICE_PATH}/execution-instruction`, request),
  );
  const preview = checkedPreview(reply, quote);
  // The check before only holds the reply to the quote's minimum; a caller may ask for more.
  if (minDstAmount !== undefined && BigInt(preview.minAmount) < BigInt(minDstAmount)) {
    throw new Error('SWAP_TERMS_CHANGED');
  }
  // `checkedPreview` does not look at these two fields.
  requireResponse(isRecord(reply) && isUint(reply.value) && typeof reply.data === 'string');
  return {
    quote,
    preview,
    transaction: {
      chainId: quote.chainId,
      from: quote.walletAddress,
      to: preview.router,
      value: reply.value,
      data: reply.data,
    },
  };
}
