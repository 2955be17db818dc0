import { Network } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';

const GAS_PRICE_ONLY: ReadonlySet<Network> = new Set([
  Network.BSC,
  Network.BSC_TESTNET,
  Network.BNB_CHAIN,
  Network.BNB_CHAIN_TESTNET,
]);

const OP_STACK: ReadonlySet<Network> = new Set([
  Network.OPTIMISM,
  Network.OPTIMISM_SEPOLIA,
  Network.BASE,
  Network.BASE_SEPOLIA,
]);

/** Gas there also pays for the data left on Ethereum, at a price that keeps moving. */
const DATA_PAID_IN_GAS: ReadonlySet<Network> = new Set([
  Network.ARBITRUM,
  Network.ARBITRUM_SEPOLIA,
  Network.ROBINHOOD,
  Network.ROBINHOOD_TESTNET,
  Network.MANTLE,
  Network.MANTLE_SEPOLIA,
]);

/** Whether fees are quoted as a maximum and a priority fee per gas instead of one gas price. */
export function supportsEip1559(network: Network): boolean {
  return isEvm(network) && !GAS_PRICE_ONLY.has(network);
}

/** Transactions there owe a fee for the data they leave on Ethereum, beyond gas. */
export function isOpStackNetwork(network: Network): boolean {
  return OP_STACK.has(network);
}

/** Whether a gas limit that somebody else chose must be compared with the node's estimate. */
export function requiresEvmGasEstimate(network: Network): boolean {
  return DATA_PAID_IN_GAS.has(network);
}
