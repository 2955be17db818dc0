import { lookUp } from '@/api/lookUp';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';

/** The service pays out on one chain: this one in production, else its test network. */
export type WithdrawalChainId = '56' | '97';

const NETWORKS: Readonly<Record<string, Network>> = {
  56: Network.BSC,
  97: Network.BSC_TESTNET,
};

export function stockWithdrawalNetwork(chainId: string): Network | undefined {
  return lookUp(NETWORKS, chainId);
}

export function matchesStockWithdrawalNetwork(
  network: Network | null | undefined,
  chainId: string,
): boolean {
  return Boolean(network && isEvm(network) && String(NetworkConfigs[network].chainId) === chainId);
}

/** What the user knows the network as; the service's own word where the app has none. */
export function withdrawalNetworkName({
  chainId,
  blockchain,
}: {
  chainId: string;
  blockchain: string;
}): string {
  const network = stockWithdrawalNetwork(chainId);
  return network ? NetworkConfigs[network].fullName : blockchain;
}
