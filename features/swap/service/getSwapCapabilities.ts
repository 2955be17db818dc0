/*
 * Asks the service what it offers and builds a fresh record from the reply once its parts have
 * passed their checks. `requireResponse` throws on a part that fails, so a caller gets a whole
 * record or a rejection. The chain lists nest: execution and native preview chains must lie within
 * the transaction preview chains, which must themselves lie within `chainIds`.
 */
import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { isChainId, isListOf, requireResponse } from './fieldChecks';
import { SWAP_SERVICE_PATH } from './swapPaths';
import type { SwapCapabilities, SwapRequestOptions } from './swapRecords';

/** What the swap service offers, and on which chains. */
export async function getSwapCapabilities(
  options: SwapRequestOptions = {},
): Promise<SwapCapabilities> {
  const reply = await authorizedRequest(`${SWAP_SERVICE_PATH}/capabilities`, options);
  requireResponse(isRecord(reply));
  const { provider, mode, enabled, reasonCode, quoteTtlSeconds, platformFeeBps } = reply;
  requireResponse(provider === 'bitget-wallet-x' && mode === 'instruction');
  requireResponse(typeof enabled === 'boolean');
  requireResponse(reasonCode === null || typeof reasonCode === 'string');
  // `isInteger` takes any value and doesn't narrow its type, hence the cast here and in the
  // returned record.
  requireResponse(Number.isInteger(quoteTtlSeconds) && (quoteTtlSeconds as number) > 0);
  requireResponse(platformFeeBps === 0);

  const chainIds = readChainIds(reply.chainIds);
  // Read before the record is built because two other lists are held against it: with preview
  // chains [1], execution chains [56] are refused even when `chainIds` has 56.
  const transactionPreviewChainIds = previewChains(reply.transactionPreviewChainIds, chainIds);
  return {
    provider,
    mode,
    enabled,
    reasonCode,
    chainIds,
    tokenLookupChainIds: previewChains(reply.tokenLookupChainIds, chainIds),
    transactionPreviewChainIds,
    executionChainIds: previewChains(reply.executionChainIds, transactionPreviewChainIds),
    nativePreviewChainIds: previewChains(reply.nativePreviewChainIds, transactionPreviewChainIds),
    executionMinAmountSupported: reply.executionMinAmountSupported === true,
    quoteTtlSeconds: quoteTtlSeconds as number,
    platformFeeBps,
  };
}

function readChainIds(list: unknown): number[] {
  // A set drops repeats, so [56, 56] gives size 1 against length 2 and is refused.
  requireResponse(isListOf(list, isChainId) && new Set(list).size === list.length);
  return list;
}

/** A list that older services leave out; it may name no chain beyond the allowed ones. */
function previewChains(list: unknown, allowed: readonly number[]): number[] {
  if (list === undefined) return [];
  const chainIds = readChainIds(list);
  requireResponse(chainIds.every((chainId) => allowed.includes(chainId)));
  return chainIds;
}
