import { BLOCKSCOUT_ORIGINS, EXPLORER_ORIGINS, RPC_URLS, SECOND_RPC_URLS } from './deployment';
import { Network } from './network';

const rpcUrls = addressesByNetwork(RPC_URLS);
const secondRpcUrls = addressesByNetwork(SECOND_RPC_URLS);
const explorerOrigins = addressesByNetwork(EXPLORER_ORIGINS);
const blockscoutOrigins = addressesByNetwork(BLOCKSCOUT_ORIGINS);

/** The node of any chain: EVM JSON-RPC, Tron's HTTP API, a Horizon server, Solana RPC. */
export function getRpcUrl(network: Network): string {
  return rpcUrls.get(network) ?? `https://${hostLabel(network)}.rpc.example`;
}

/** Another EVM node of the network, asked for transactions that the first one doesn't know. */
export function getSecondRpcUrl(network: Network): string | undefined {
  return secondRpcUrls.get(network);
}

const SHARED_EXPLORERS: Partial<Record<Network, Network>> = {
  [Network.BNB_CHAIN]: Network.BSC,
  [Network.BNB_CHAIN_TESTNET]: Network.BSC_TESTNET,
  [Network.PI_TESTNET]: Network.PI,
  [Network.SOLANA_DEVNET]: Network.SOLANA,
};

export function getExplorerOrigin(network: Network): string {
  const owner = SHARED_EXPLORERS[network] ?? network;
  return explorerOrigins.get(owner) ?? `https://${hostLabel(owner)}.explorer.example`;
}

/** A Blockscout explorer, asked for an account's history. */
export function getBlockscoutOrigin(network: Network): string {
  return blockscoutOrigins.get(network) ?? `https://${hostLabel(network)}.blockscout.example`;
}

function addressesByNetwork(text = ''): ReadonlyMap<string, string> {
  const addresses = new Map<string, string>();
  for (const item of text.split(',')) {
    const separator = item.indexOf('=');
    if (separator > 0) {
      addresses.set(item.slice(0, separator).trim(), item.slice(separator + 1).trim());
    }
  }
  return addresses;
}

function hostLabel(network: Network): string {
  return network.toLowerCase().replaceAll('_', '-');
}
