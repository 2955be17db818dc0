import { parseUrl } from '@/config/parseUrl';

/** The site of a web page; null for all that is no web page. */
export function resolveDappOrigin(address: string): string | null {
  const url = parseUrl(address);
  return url?.protocol === 'https:' || url?.protocol === 'http:' ? url.origin : null;
}

/** A site without encryption could be anybody's, so the wallet connects to none. */
export function isDappOriginConnectable(address: string): boolean {
  return parseUrl(address)?.protocol === 'https:';
}
