/*
 * Fetches one chain's token list and takes it whole or not at all: a single malformed token, a
 * token of another chain or a repeated address rejects the entire reply.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { isChainId, isListOf, requireResponse } from './fieldChecks';
import { isSwapToken } from './isSwapToken';
import { SWAP_SERVICE_PATH } from './swapPaths';
import type { SwapRequestOptions, SwapToken } from './swapRecords';

const MAX_TOKENS = 10_000;

/** The chain's token catalog, in the service's order. */
export async function getSwapTokens(
  chainId: number,
  options: SwapRequestOptions = {},
): Promise<SwapToken[]> {
  if (!isChainId(chainId)) throw new Error('SWAP_INVALID_CHAIN');
  const reply = await authorizedRequest(`${SWAP_SERVICE_PATH}/tokens?chainId=${chainId}`, options);
  const tokens = isRecord(reply) ? reply.tokens : undefined;
  // The length is checked first, so an oversized list is refused before its entries are walked.
  requireResponse(Array.isArray(tokens) && tokens.length <= MAX_TOKENS);
  requireResponse(isListOf(tokens, isSwapToken));
  requireResponse(tokens.every((token) => token.chainId === chainId));
  // Lower case makes two spellings of one address count as a repeat.
  const addresses = new Set(tokens.map(({ address }) => address.toLowerCase()));
  requireResponse(addresses.size === tokens.length);
  return tokens;
}
