import {
  MARUDO_PRODUCTION_HOST,
  MARUDO_PRODUCTION_HOSTS,
  MARUDO_TEST_HOST,
  PRODUCT_DOMAIN,
} from './deployment';
import { isBrowserDestinationAllowed } from './deploymentSwitches';
import { getEffectiveApiEnv, getEffectiveApiEnvConfig } from './environment';
import { parseUrl } from './parseUrl';

export function getSwapBaseUrl(): string {
  return getEffectiveApiEnvConfig().zantSwapBaseUrl;
}

/** The mining service's page. */
export function getMarudoMiningUrl(): string {
  const isProduction = getEffectiveApiEnv() === 'production';
  return `https://${isProduction ? MARUDO_PRODUCTION_HOST : MARUDO_TEST_HOST}/marudo`;
}

export function isMarudoStandaloneHost(host: string): boolean {
  return host === MARUDO_TEST_HOST || MARUDO_PRODUCTION_HOSTS.includes(host);
}

export function isMarudoStandaloneOrigin(origin: string): boolean {
  const url = parseUrl(origin);
  return url?.protocol === 'https:' && isMarudoStandaloneHost(url.host);
}

/** Whether a page is the maker's own and may use the native methods kept for such pages. */
export function isTrustedActivityOrigin(address: string): boolean {
  const url = parseUrl(address);
  if (url?.protocol !== 'https:' || !isBrowserDestinationAllowed(url.origin)) return false;
  return (
    isMarudoStandaloneOrigin(url.origin) ||
    url.hostname === PRODUCT_DOMAIN ||
    url.hostname.endsWith(`.${PRODUCT_DOMAIN}`)
  );
}
