import { TOKEN_ICON_HOSTS } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';

const MAX_LENGTH = 2048;

/** An icon address that a token record may carry, when it lies on the swap provider's image hosts. */
export function bitgetTokenIcon(value: unknown): string | undefined {
  if (typeof value !== 'string' || value.length > MAX_LENGTH) return undefined;
  const url = parseUrl(value);
  if (url?.protocol !== 'https:' || url.username || url.password || url.port) {
    return undefined;
  }
  return TOKEN_ICON_HOSTS.includes(url.hostname) && url.pathname !== '/' ? url.href : undefined;
}
