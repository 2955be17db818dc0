import type { SwapScope } from '../execution/swapScope';
import { getBitgetSwapInstruction } from '../service/getBitgetSwapInstruction';
import { getSwapQuote } from '../service/getSwapQuote';
import type { BitgetSwapInstruction, SwapQuote } from '../service/swapRecords';

/** A fresh instruction for the same trade, which never yields less than the user confirmed. */
export async function renewInstruction(
  { requireCurrent }: SwapScope,
  old: SwapQuote,
  minimum: bigint,
  isMinimumSupported: boolean,
): Promise<BitgetSwapInstruction> {
  const { chainId, walletAddress, srcToken, dstToken, amount, slippageBps } = old;
  const pair = { src: srcToken.address, dst: dstToken.address };
  const request = { chainId, walletAddress, ...pair, amount, slippageBps, fresh: true };
  const quote = await getSwapQuote(request, { requireCurrent });
  const yielded = BigInt(isMinimumSupported ? quote.dstAmount : quote.minDstAmount);
  if (yielded < minimum) throw new Error('SWAP_TERMS_CHANGED');
  const least = isMinimumSupported ? minimum.toString() : undefined;
  return getBitgetSwapInstruction(quote, { requireCurrent }, least);
}
