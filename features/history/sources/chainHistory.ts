import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';

interface ChainHistoryQuery {
  address: string;
  page: number;
  perPage: number;
  kind: 'native' | 'token';
  contract?: string;
  /** With it the answer lists one direction's transfers, else whole transactions. */
  direction?: 'fromAddress' | 'toAddress';
  /** Where the direction's page before ended. */
  cursor?: string;
}

/** The wallet-core API's own history of a chain; its readers parse the answer. */
export function requestChainHistory(network: Network, query: ChainHistoryQuery): Promise<unknown> {
  return authorizedRequest('/wallet-app/v1/chain/history-page', {
    method: 'POST',
    body: { ...query, chainId: String(NetworkConfigs[network].chainId) },
  });
}
