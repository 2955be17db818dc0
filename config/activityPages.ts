import { MARUDO_PRODUCTION_HOST, MARUDO_TEST_HOST } from './deployment';
import { isBrowserDestinationAllowed } from './deploymentSwitches';
import { getEffectiveApiEnv, getEffectiveApiEnvConfig } from './environment';
import { isMakersHost, isMarudoStandaloneHost } from './makersHosts';
import { parseUrl } from './parseUrl';

export function getSwapBaseUrl(): string {
  return getEffectiveApiEnvConfig().zantSwapBaseUrl;
}

/** The mining service's page. */
export function getMarudoMiningUrl(): string {
  const isProduction = getEffectiveApiEnv() === 'production';
  return `https://${isProduction ? MARUDO_PRODUCTION_HOST : MARUDO_TEST_HOST}/marudo`;
}

export function isMarudoStandaloneOrigin(origin: string): boolean {
  const url = parseUrl(origin);
  return url?.protocol === 'https:' && isMarudoStandaloneHost(url.host);
}

/** Whether a page is the maker's own and may use the native methods kept for such pages. */
export function isTrustedActivityOrigin(address: string): boolean {
  const url = parseUrl(address);
  return (
    url?.protocol === 'https:' && isBrowserDestinationAllowed(url.origin) && isMakersHost(url.host)
  );
}
