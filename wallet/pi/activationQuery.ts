/*
 * Caches whether an address is opened on Pi's main network, for 30 seconds per trimmed address,
 * and shares key and options between the hook and other users of the query.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { Network } from '@/config/network';
import { isPiAccountActivated } from './balance';

export function getPiMainnetActivationQueryKey(address: string | null | undefined) {
  return ['wallet-session', 'pi-mainnet-activation', address?.trim() ?? ''] as const;
}

/** Whether the address has an account on Pi's main network; asked only while that is selected. */
export function getPiMainnetActivationQueryOptions(
  address: string | null | undefined,
  network: Network,
) {
  const trimmed = address?.trim() ?? '';
  return queryOptions({
    queryKey: getPiMainnetActivationQueryKey(address),
    // Asks the main network whatever `network` says; `enabled` keeps the query from running by
    // itself for another one.
    queryFn: () => isPiAccountActivated({ address: trimmed, network: Network.PI }),
    enabled: network === Network.PI && trimmed !== '',
    staleTime: 30_000,
    retry: 1,
  });
}

export function usePiMainnetActivationQuery(address: string | null | undefined, network: Network) {
  return useQuery(getPiMainnetActivationQueryOptions(address, network));
}
