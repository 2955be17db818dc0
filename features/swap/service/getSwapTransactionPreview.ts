/*
 * Posts the quote's id and hands the reply, together with the quote, to `checkedPreview`, whose
 * result the caller gets.
 */
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { checkedPreview } from './checkedPreview';
import { SWAP_SERVICE_PATH } from './swapPaths';
import type { SwapPreview, SwapQuote, SwapRequestOptions } from './swapRecords';

/** The terms of a quote's transaction, without the transaction. */
export async function getSwapTransactionPreview(
  quote: SwapQuote,
  options: SwapRequestOptions = {},
): Promise<SwapPreview> {
  const body = { quoteId: quote.id };
  // `method` and `body` follow the spread, so nothing in `options` can replace them.
  const request = { ...options, method: 'POST', body };
  const reply = await authorizedRequest(`${SWAP_SERVICE_PATH}/transaction-preview`, request);
  return checkedPreview(reply, quote);
}
