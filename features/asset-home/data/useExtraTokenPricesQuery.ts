import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { Network } from '@/config/network';
import { appState } from '@/platform/app-state/appState';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { DEFAULT_EXTRA_TOKENS } from '@/wallet/db/defaultExtraTokens';
import type { TokenRow } from '@/wallet/db/schema';
import { useAppStore } from '@/wallet/store/appStore';
import {
  type ExtraPriceKind,
  extraPriceKind,
  findExtraToken,
  refreshAssetHomeExtraPrices,
} from '../prices/tokenPrices';

const CORE_PRICE_PERIOD_MS = 60_000;

let refreshing: Promise<void> | undefined;

/**
 * Keeps the prices of the app's own listed tokens fresh while the screen is in front. Gives the
 * function that renews those of the BSC core market at once.
 */
export function useExtraTokenPricesQuery(): () => Promise<void> {
  const network = useAppStore((state) => state.selectedNetwork);
  const showsBsc = !network || network === Network.BSC;
  const coreTokens = useWalletCacheStore(({ tokens }) =>
    joinTokenIds(tokens, Network.BSC, 'bsc-core'),
  );
  const otherTokens = useWalletCacheStore(({ tokens }) => joinTokenIds(tokens, network, 'other'));

  const refreshCorePrices = useCallback(async () => {
    if (!showsBsc) return;
    refreshing ??= refreshPrices(Network.BSC, 'bsc-core').finally(() => {
      refreshing = undefined;
    });
    await refreshing;
  }, [showsBsc]);

  useFocusEffect(
    useCallback(
      () => (showsBsc && coreTokens ? repeatWhileActive(refreshCorePrices) : undefined),
      [showsBsc, coreTokens, refreshCorePrices],
    ),
  );
  useEffect(() => {
    if (network && otherTokens) void refreshPrices(network, 'other');
  }, [network, otherTokens]);

  return refreshCorePrices;
}

function refreshPrices(network: Network, kind: ExtraPriceKind): Promise<void> {
  return refreshAssetHomeExtraPrices(useWalletCacheStore.getState().tokens, network, kind);
}

/** One text, which changes only when a token comes or goes. */
function joinTokenIds(
  tokens: readonly TokenRow[],
  network: Network | undefined,
  kind: ExtraPriceKind,
) {
  return DEFAULT_EXTRA_TOKENS.filter(
    (entry) => entry.network === network && extraPriceKind(entry) === kind,
  )
    .flatMap((entry) => findExtraToken(tokens, entry)?.id ?? [])
    .join(',');
}

/** At once, then every minute; pauses while the app is not in front. Gives the function that ends it. */
function repeatWhileActive(work: () => Promise<void>): () => void {
  let timer: ReturnType<typeof setInterval> | undefined;
  const follow = () => {
    clearInterval(timer);
    timer = undefined;
    if (appState.current() !== 'active') return;
    void work();
    timer = setInterval(() => void work(), CORE_PRICE_PERIOD_MS);
  };
  const unsubscribe = appState.subscribe(follow);
  follow();
  return () => {
    unsubscribe();
    clearInterval(timer);
  };
}
