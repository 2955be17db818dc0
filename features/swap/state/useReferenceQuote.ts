import { useQuery } from '@tanstack/react-query';
import { captureError } from '@/api/log/captureError';
import { delay } from '@/platform/clock/delay';
import { getSwapQuote } from '../service/getSwapQuote';
import type { SwapQuote, SwapQuoteRequest } from '../service/swapRecords';
import type { SwapLegs } from './useSwapForm';

const SETTLE_MS = 300;
const FRESH_MS = 30_000;

/** What one whole token would bring, for the rate line. A null request asks for nothing. */
export function useReferenceQuote(
  request: SwapQuoteRequest | null,
  { src, dst }: SwapLegs,
): SwapQuote | null {
  const { data } = useQuery({
    queryKey: ['swap', 'reference', request],
    queryFn: async ({ signal }) => {
      await delay(SETTLE_MS);
      if (signal.aborted) throw new Error('SWAP_SCOPE_CHANGED');
      try {
        const quote = request && (await getSwapQuote(request, { signal }));
        // Other decimals would make another amount of the one token that was asked about.
        const isOfLegs =
          quote?.srcToken.decimals === src?.decimals && quote?.dstToken.decimals === dst?.decimals;
        if (!isOfLegs) throw new Error('SWAP_INVALID_RESPONSE');
        return quote;
      } catch (error) {
        if (!signal.aborted) captureError(error, { operation: 'native_swap_reference' });
        throw error;
      }
    },
    enabled: request !== null,
    staleTime: FRESH_MS,
    gcTime: FRESH_MS,
    retry: false,
    refetchOnWindowFocus: false,
  });
  return (request && data) ?? null;
}
