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

/** Whether fees are quoted as a maximum and a priority fee per gas instead of one gas price. */
export function supportsEip1559(network: Network): boolean {
  return isEvm(network) && !GAS_PRICE_ONLY.has(network);
}

/** Transactions there owe a fee for the data they leave on Ethereum, beyond gas. */
export function isOpStackNetwork(network: Network): boolean {
  return OP_STACK.has(network);
}
