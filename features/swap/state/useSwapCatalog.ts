import { useQuery } from '@tanstack/react-query';
import { captureError } from '@/api/log/captureError';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getSwapTokenByContract } from '../getSwapTokenByContract';
import { isNativeSwapAssetAllowed } from '../rules/isNativeSwapAssetAllowed';
import { getSwapCapabilities } from '../service/getSwapCapabilities';
import { getSwapTokens } from '../service/getSwapTokens';
import type { SwapCapabilities, SwapToken } from '../service/swapRecords';
import { swapErrorKey } from './swapErrorKey';
import type { SwapMessageKey } from './swapMessageKeys';

export interface SwapCatalog {
  capabilities?: SwapCapabilities;
  /** With the requested token, wherever it was found. Empty where nothing can be swapped. */
  tokens: readonly SwapToken[];
  /** The token that the page was opened for. */
  requestedToken?: SwapToken;
  error: SwapMessageKey | null;
  loading: boolean;
  refresh: () => void;
}

const ONCE = { retry: false, refetchOnWindowFocus: false, refetchOnReconnect: false } as const;
const NO_TOKENS: readonly SwapToken[] = [];

/** What the service offers on a chain. A requested contract that it doesn't list is looked up. */
export function useSwapCatalog(chainId: number | null, requestedAddress: string): SwapCatalog {
  const catalog = useQuery({
    queryKey: ['swap', 'catalog', chainId],
    queryFn: ({ signal }) => reported(() => loadCatalog(chainId ?? 0, signal), signal),
    enabled: chainId !== null,
    ...ONCE,
  });
  const { capabilities, tokens = NO_TOKENS } = catalog.data ?? {};
  const listed = tokens.find(({ address }) => address.toLowerCase() === requestedAddress);
  const canLookUp =
    !listed && tokens.length > 0 && canLookUpToken(capabilities, chainId, requestedAddress);
  const lookup = useQuery({
    queryKey: ['swap', 'requested-token', chainId, requestedAddress],
    queryFn: ({ signal }) =>
      reported(() => getSwapTokenByContract(chainId ?? 0, requestedAddress, { signal }), signal),
    enabled: canLookUp,
    ...ONCE,
  });
  const error = catalog.error ?? (canLookUp ? lookup.error : null);
  const found = canLookUp ? lookup.data : undefined;
  return {
    capabilities,
    tokens: found ? [...tokens, found] : tokens,
    requestedToken: listed ?? found,
    error: error && swapErrorKey(error),
    loading: (catalog.isFetching && !catalog.data) || (lookup.isFetching && !lookup.data),
    refresh: () => {
      void catalog.refetch();
      if (lookup.error) void lookup.refetch();
    },
  };
}

export function canLookUpToken(
  capabilities: SwapCapabilities | undefined,
  chainId: number | null,
  address: string,
): boolean {
  return (
    chainId !== null &&
    capabilities?.tokenLookupChainIds.includes(chainId) === true &&
    /^0x[\da-f]{40}$/.test(address) &&
    isNativeSwapAssetAllowed(chainId, address)
  );
}

async function loadCatalog(chainId: number, signal: AbortSignal) {
  await ensureWalletCoreSessionScope();
  const capabilities = await getSwapCapabilities({ signal });
  if (!capabilities.enabled || !capabilities.chainIds.includes(chainId)) {
    return { capabilities, tokens: NO_TOKENS };
  }
  const tokens = await getSwapTokens(chainId, { signal });
  const allowed = tokens.filter(({ address }) => isNativeSwapAssetAllowed(chainId, address));
  return { capabilities, tokens: allowed };
}

async function reported<Result>(load: () => Promise<Result>, signal: AbortSignal): Promise<Result> {
  try {
    return await load();
  } catch (error) {
    if (!signal.aborted) captureError(error, { operation: 'native_swap_catalog' });
    throw error;
  }
}
