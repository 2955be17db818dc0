/*
 * Builds the address of a token's picture at the icon service from the network's folder and the
 * normalized contract address.
 */
import { TOKEN_ICON_CDN_BASE } from '@/config/deployment';
import { Network } from '@/config/network';
import { isNativeTokenAddress, normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';

/**
 * Both names of the BNB network share one folder. Networks left out, test networks among them, get
 * no address.
 */
const NETWORK_CDN_PATH_MAP: Partial<Record<Network, string>> = {
  [Network.ETHEREUM]: 'ethereum',
  [Network.BASE]: 'base',
  [Network.ARBITRUM]: 'arbitrum',
  [Network.OPTIMISM]: 'optimism',
  [Network.BSC]: 'bsc',
  [Network.BNB_CHAIN]: 'bsc',
  [Network.SOLANA]: 'solana',
  [Network.POLYGON]: 'polygon',
  [Network.BTC]: 'bitcoin',
};

/** Nothing for a network whose icons are not kept. */
export function buildTokenIconUrl(
  network: Network | undefined,
  address: string | null | undefined,
): string | undefined {
  const folder = network && NETWORK_CDN_PATH_MAP[network];
  const normalized = normalizeTokenContractAddress(address);
  if (!folder || !normalized) return undefined;
  // The native token has no contract folder. Escaping keeps an odd address in one segment:
  // "../../other" becomes "..%2F..%2Fother".
  return isNativeTokenAddress(normalized)
    ? `${TOKEN_ICON_CDN_BASE}/${folder}/info/logo.png`
    : `${TOKEN_ICON_CDN_BASE}/${folder}/assets/${encodeURIComponent(normalized)}/logo.png`;
}
