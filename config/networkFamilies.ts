import { Network, NetworkId } from './network';

const CHAIN_IDS: Readonly<Partial<Record<Network, number>>> = NetworkId;

export function isPi(network: Network): boolean {
  return network === Network.PI || network === Network.PI_TESTNET;
}

export function isTron(network: Network): boolean {
  return network === Network.TRON || network === Network.TRON_NILE;
}

export function isSolana(network: Network): boolean {
  return network === Network.SOLANA || network === Network.SOLANA_DEVNET;
}

export function isEvm(network: Network): boolean {
  return networkToNetworkId(network) !== null && !isTron(network);
}

export function networkToNetworkId(network: Network): number | null {
  return CHAIN_IDS[network] ?? null;
}

export function networkToHexChainId(network: Network): string | null {
  const id = networkToNetworkId(network);
  return id === null ? null : `0x${id.toString(16)}`;
}

/** Networks whose transactions no history source lists. */
const WITHOUT_EVM_HISTORY: ReadonlySet<Network> = new Set([
  Network.SEI,
  Network.SEI_TESTNET,
  Network.HYPER_EVM_TESTNET,
  Network.PLASMA_TESTNET,
  Network.MANTLE_SEPOLIA,
]);

/** Whether the wallet-core API takes and lists transactions of this network. */
export function supportsEvmTransactionHistory(network: Network): boolean {
  return isEvm(network) && !WITHOUT_EVM_HISTORY.has(network);
}

export function supportsAccountTransactionHistory(network: Network): boolean {
  return supportsEvmTransactionHistory(network) || isTron(network) || isPi(network);
}
