/*
 * Keeps the bound asset of the selected Pi account up to date and turns the state of its query
 * into one status for the card. Address and network decide whether there is anything to ask; the
 * token and scope derived from them feed the query. It runs only while the screen is focused and
 * signed in, and again when the app becomes active. Unexpected errors are reported once they
 * appear.
 */
import { useQuery } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { captureError } from '@/api/log/captureError';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { getMarudoMiningUrl } from '@/config/activityPages';
import type { Network } from '@/config/network';
import { isPi } from '@/config/networkFamilies';
import { appState } from '@/platform/app-state/appState';
import { useDappBrowserActivityToken } from '@/wallet/signing/useDappBrowserActivityToken';
import {
  isPiMiningAddress,
  MarudoAssetOwnerMismatch,
  MarudoAssetScopeChanged,
  type MarudoBoundAsset,
} from './boundAsset';
import {
  createMarudoAssetScope,
  fetchMarudoBoundAsset,
  marudoAssetQueryKey,
} from './fetchMarudoBoundAsset';

export type MarudoAssetStatus = 'unsigned' | 'unavailable' | 'loading' | 'unbound' | 'ready';

/** What the mining service holds for the selected Pi account. */
export function useMarudoBoundAsset(address: string | undefined, network: Network | undefined) {
  // The scope names the API environment, which can change between two renders with the same props.
  'use no memo';
  const isFocused = useIsFocused();
  const canMine = network !== undefined && isPi(network) && isPiMiningAddress(address ?? '');
  // Hooks can't be skipped, so an unsupported account goes through them with an empty address
  // while the query stays disabled.
  const piAddress = canMine ? (address ?? '') : '';
  const token = useDappBrowserActivityToken(piAddress);
  const scope = createMarudoAssetScope(piAddress, token);
  const { data, error, isFetching, refetch } = useQuery({
    queryKey: marudoAssetQueryKey(scope),
    queryFn: ({ signal }) => fetchMarudoBoundAsset({ token, scope, signal }),
    enabled: isFocused && canMine && token !== '',
    staleTime: 0,
    gcTime: 0,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: true,
  });

  // Being signed out and a scope that changed on the way are part of normal use, so neither is
  // reported.
  useEffect(() => {
    const isExpected = isSignedOut(error) || error instanceof MarudoAssetScopeChanged;
    if (!error || isExpected) return;
    captureError(error, { module: 'asset-home', action: 'marudoRecipientBalance' });
  }, [error]);

  // refetch ignores the query's enabled option, which is why the conditions are repeated. With
  // cancelRefetch off, a call during a running fetch joins it instead of starting another.
  const refresh = async () => {
    if (isFocused && canMine && token) await refetch({ cancelRefetch: false });
  };
  // On a phone the query itself doesn't notice that the app comes back.
  const follow = useEffectEvent((isActive: boolean) => {
    if (isActive) void refresh();
  });
  // Subscribes once per mount; the effect event still sees the current refresh.
  useEffect(() => appState.subscribe((status) => follow(status === 'active')), []);

  // After a failed refetch the query keeps its last data beside the error. Dropping it here
  // prevents an old balance from staying on show.
  const shown = canMine && token && !error ? data : undefined;
  return {
    supported: canMine,
    status: resolveMarudoAssetStatus(token !== '', error, shown),
    data: shown,
    refreshing: isFetching,
    refresh,
    activityUrl: getMarudoMiningUrl(),
  };
}

export function resolveMarudoAssetStatus(
  hasToken: boolean,
  error: unknown,
  data: MarudoBoundAsset | undefined,
): MarudoAssetStatus {
  // The order matters: a sign-in problem is also an error, so it has to be recognised before the
  // general case.
  if (!hasToken || isSignedOut(error)) return 'unsigned';
  if (error) return 'unavailable';
  if (!data) return 'loading';
  if (!data.address) return 'unbound';
  return data.balance === null ? 'unavailable' : 'ready';
}

function isSignedOut(error: unknown): boolean {
  return (
    error instanceof MarudoAssetOwnerMismatch ||
    (error instanceof WalletCoreApiError && error.isAuthError)
  );
}
