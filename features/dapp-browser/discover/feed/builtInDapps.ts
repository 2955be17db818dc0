import { DISCOVER_SITE_DOMAIN, PANCAKESWAP_DOMAIN } from '@/config/deployment';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { parseUrl } from '@/config/parseUrl';
import { normalizeBrowserUrl } from '../../normalizeBrowserUrl';
import type { DiscoverRecommendation } from '../discoverFeed';

export const DISCOVER_SITE_CODE = DISCOVER_SITE_DOMAIN.replace('.', '-');
export const BSC_EXPLORER_CODE = 'bscscan';
export const BSC_EXPLORER_URL = NetworkConfigs[Network.BSC].explorerUrl;

const bscExplorerHost = parseUrl(BSC_EXPLORER_URL)?.hostname ?? BSC_EXPLORER_URL;

/** Outside dapps that the app always offers. */
export const BUILT_IN_DISCOVER_DAPPS: readonly DiscoverRecommendation[] = [
  outsideDapp(DISCOVER_SITE_CODE, DISCOVER_SITE_DOMAIN, DISCOVER_SITE_DOMAIN),
  outsideDapp('pancakeswap', 'PancakeSwap', PANCAKESWAP_DOMAIN),
  { ...outsideDapp(BSC_EXPLORER_CODE, 'BscScan', bscExplorerHost), launchUrl: BSC_EXPLORER_URL },
];

const codes = new Set(BUILT_IN_DISCOVER_DAPPS.map(({ code }) => code));
const origins = new Set(BUILT_IN_DISCOVER_DAPPS.map(({ launchUrl }) => originOf(launchUrl)));

/** Whether the catalogue repeats one of them: by its code, or with another page of its site. */
export function isBundledDappDuplicate({ code, launchUrl }: DiscoverRecommendation): boolean {
  const origin = originOf(launchUrl);
  return codes.has(code) || (origin !== undefined && origins.has(origin));
}

function outsideDapp(code: string, name: string, domain: string): DiscoverRecommendation {
  return { code, name, description: domain, iconUrl: '', launchUrl: `https://${domain}/` };
}

function originOf(launchUrl: string): string | undefined {
  return parseUrl(normalizeBrowserUrl(launchUrl) ?? '')?.origin;
}
