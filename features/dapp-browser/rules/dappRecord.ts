import { FAVICON_ORIGIN } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';
import { canonicalMarudoDiscoverUrl } from './marudoDiscoverEntry';

/** One page in the lists of dapps. Two records of the same address are one entry. */
export interface DappRecord {
  name: string;
  url: string;
  icon: string;
  description: string;
}

/** Null for a text that is no address. */
export function buildDappRecord(address: string): DappRecord | null {
  const url = canonicalMarudoDiscoverUrl(address);
  const page = parseUrl(url);
  if (!page) return null;
  // The icon service learns which sites are visited, but not which of their pages.
  const site = encodeURIComponent(page.origin);
  return {
    name: page.hostname,
    url,
    icon: `${FAVICON_ORIGIN}/s2/favicons?sz=128&domain_url=${site}`,
    description: page.hostname,
  };
}
