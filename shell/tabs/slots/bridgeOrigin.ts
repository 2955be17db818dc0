import { parseUrl } from '@/config/parseUrl';

/**
 * The one page origin that may use the app's native methods. A page without encryption could be
 * anybody's, so only a developer's own choice may lack it.
 */
export function resolveBridgeOrigin(address: string, isDeveloperPage: boolean): string | undefined {
  const url = parseUrl(address);
  const isTrusted = url?.protocol === 'https:' || (isDeveloperPage && url?.protocol === 'http:');
  return isTrusted ? url.origin : undefined;
}
