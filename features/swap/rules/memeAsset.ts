import { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { BSC_CHAIN_ID, isBscCoreIdentity } from '@/wallet/cache/bscCoreMarket';

export type MemeChain = 'bnb' | 'sol';

/** One token of the meme market. */
export interface MemeAsset {
  chain: MemeChain;
  /** In lower case on "bnb". */
  contract: string;
}

const EVM_CONTRACT = /^0x[0-9a-f]{40}$/i;
const SOLANA_MINT = /^[1-9A-HJ-NP-Za-km-z]{32,44}$/;
/** Some services write a network's own coin as such a contract. */
const NATIVE_PLACEHOLDER = /^0x(?:0{40}|e{40})$/i;

/** Null for all but a whole contract of a chain that has a market. */
export function parseMemeAsset(chain: unknown, contract: unknown): MemeAsset | null {
  if (typeof contract !== 'string') return null;
  if (chain === 'bnb' && EVM_CONTRACT.test(contract)) {
    return { chain, contract: contract.toLowerCase() };
  }
  return chain === 'sol' && SOLANA_MINT.test(contract) ? { chain, contract } : null;
}

type Optional<Value> = Value | null | undefined;

/** The market entry of a token; null for one without a market. */
export function buildTokenMarketAsset(
  network: Optional<Network>,
  address: Optional<string>,
): MemeAsset | null {
  if (!network || !address || isBscCoreIdentity(network, address)) return null;
  return NATIVE_PLACEHOLDER.test(address) ? null : parseMemeAsset(getMemeChain(network), address);
}

function getMemeChain(network: Network): MemeChain | null {
  if (network === Network.SOLANA) return 'sol';
  return networkToNetworkId(network) === BSC_CHAIN_ID ? 'bnb' : null;
}
