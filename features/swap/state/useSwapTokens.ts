import {
  useWalletSessionAssetTokens,
  useWalletSessionTokens,
  useWalletSessionWalletTokens,
} from '@/wallet/session/cacheReads';
import { type SelectedAccount, useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { findSigner } from '@/wallet/signing/authorizationScope';
import { getSwapTokenByContract } from '../getSwapTokenByContract';
import { buildSwapPickerTokens } from '../rules/buildSwapPickerTokens';
import { findUnavailability, getSwapChainId } from './swapAvailability';
import { canLookUpToken, type SwapCatalog, useSwapCatalog } from './useSwapCatalog';
import type { SwapLegs } from './useSwapForm';
import { type SwapRoute, useSwapRoute } from './useSwapRoute';

/** What can be swapped for the selected account, and what the page starts with. */
export function useSwapTokens(kind: 'home' | 'token') {
  const route = useSwapRoute(kind);
  const selection = useSelectedAccount();
  const network = selection.selectedNetwork ?? null;
  const chainId = getSwapChainId(network);
  const catalog = useSwapCatalog(chainId, route.tokenAddress);
  const { capabilities } = catalog;
  const picker = usePickerTokens(selection, chainId, catalog);
  const lookupToken = async (address: string, signal: AbortSignal) => {
    if (!canLookUpToken(capabilities, chainId, address)) throw new Error('SWAP_TOKEN_UNSUPPORTED');
    return getSwapTokenByContract(chainId ?? 0, address, { signal });
  };
  return {
    selection,
    network,
    chainId,
    catalog,
    ...picker,
    unavailable: findUnavailability(chainId, capabilities, findSigner(selection) !== undefined),
    scopeKey: JSON.stringify([network, selection.selectedAccountIds, route]),
    start: findStartingLegs(catalog, route),
    lookupToken: capabilities?.tokenLookupChainIds.includes(chainId ?? 0) ? lookupToken : undefined,
  };
}

function usePickerTokens(
  { selectedNetwork, selectedAccountIds }: SelectedAccount,
  chainId: number | null,
  { tokens: catalog }: SwapCatalog,
) {
  const assets = useWalletSessionAssetTokens();
  const walletTokens = useWalletSessionWalletTokens();
  const tokens = useWalletSessionTokens();
  if (!selectedNetwork || chainId === null || catalog.length === 0) {
    return { tokens: [], assetAddresses: new Set<string>() };
  }
  return buildSwapPickerTokens({
    catalog,
    network: selectedNetwork,
    chainId,
    accountIds: selectedAccountIds,
    assets,
    walletTokens,
    tokens,
  });
}

/** A token that the page was opened for is traded against the network's coin. */
function findStartingLegs({ tokens, requestedToken }: SwapCatalog, route: SwapRoute): SwapLegs {
  const coin = tokens.find(({ isNative }) => isNative) ?? null;
  const start = route.tokenAddress === '' ? coin : (requestedToken ?? null);
  if (!route.side || !coin || !start || start.isNative) return { src: start, dst: null };
  return route.side === 'buy' ? { src: coin, dst: start } : { src: start, dst: coin };
}
