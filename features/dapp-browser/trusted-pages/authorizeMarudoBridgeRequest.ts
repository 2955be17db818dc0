import { isTrustedActivityOrigin } from '@/config/activityPages';
import { isMarudoStandaloneHost } from '@/config/makersHosts';
import { createBridgeError } from '../scripts/bridgeError';
import { parsePlainHttpsUrl } from './parsePlainHttpsUrl';

export type MarudoCapability = 'mining' | 'profile' | 'qr-image';

/** Besides the mining page itself, which may do everything. */
const PAGES: Readonly<Record<MarudoCapability, RegExp | null>> = {
  mining: null,
  profile: /^(\/marudo)?\/(me|community|tasks|invites|records|market)$/,
  'qr-image': /^(\/marudo)?\/invites$/,
};

interface MarudoBridgeRequest {
  trusted: boolean;
  currentUrl: string;
  /** On the phone an origin alone, which passes for the mining page. */
  sourceUrl: string;
  capability?: MarudoCapability;
}

/** Throws unless both the page that is shown and the one that asks may have the capability. */
export function authorizeMarudoBridgeRequest({
  trusted,
  currentUrl,
  sourceUrl,
  capability = 'mining',
}: MarudoBridgeRequest): void {
  const current = parsePlainHttpsUrl(currentUrl);
  const source = parsePlainHttpsUrl(sourceUrl);
  const isAuthorized =
    trusted &&
    current !== null &&
    current.origin === source?.origin &&
    isTrustedActivityOrigin(current.origin) &&
    hasCapability(current, capability) &&
    hasCapability(source, capability);
  if (isAuthorized) return;
  throw createBridgeError('MARUDO bridge is only available on its trusted activity page', 4100);
}

function hasCapability({ host, pathname }: URL, capability: MarudoCapability): boolean {
  const isMiningPage = pathname === '/' || pathname === '/marudo';
  return isMarudoStandaloneHost(host) && (isMiningPage || !!PAGES[capability]?.test(pathname));
}
