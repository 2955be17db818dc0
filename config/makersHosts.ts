import { MARUDO_PRODUCTION_HOSTS, MARUDO_TEST_HOST, PRODUCT_DOMAIN } from './deployment';

export function isMarudoStandaloneHost(host: string): boolean {
  return host === MARUDO_TEST_HOST || MARUDO_PRODUCTION_HOSTS.includes(host);
}

/** Whether a host, with its port if it has one, is the maker's own. */
export function isMakersHost(host: string): boolean {
  const name = host.replace(/:\d+$/, '');
  return (
    isMarudoStandaloneHost(host) || name === PRODUCT_DOMAIN || name.endsWith(`.${PRODUCT_DOMAIN}`)
  );
}
