/*
 * Looks up one token by chain and contract at the swap service. The answer is returned only after
 * its shape has been checked and it has been matched against what was asked.
 */
import { zeroAddress } from 'viem';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isChainId, isContract, requireResponse } from './service/fieldChecks';
import { isSwapToken } from './service/isSwapToken';
import { SWAP_SERVICE_PATH } from './service/swapPaths';
import type { SwapRequestOptions, SwapToken } from './service/swapRecords';

/** A token that the swap provider trades, whether or not the catalog lists it. */
export async function getSwapTokenByContract(
  chainId: number,
  contract: string,
  options: SwapRequestOptions = {},
): Promise<SwapToken> {
  // The zero address is turned away like malformed input, before a request is sent.
  if (!isChainId(chainId) || !isContract(contract) || contract.toLowerCase() === zeroAddress) {
    throw new Error('SWAP_INVALID_INPUT');
  }
  const query = `chainId=${chainId}&contract=${contract.toLowerCase()}`;
  const token = await authorizedRequest(`${SWAP_SERVICE_PATH}/token?${query}`, options);
  requireResponse(isSwapToken(token) && !token.isNative);
  // A well-formed token still fails here if it is for another chain or contract.
  requireResponse(token.chainId === chainId && isSameHex(token.address, contract));
  return token;
}
