import { parseUrl } from '@/config/parseUrl';

/** Null for any address that isn't plain https, without user name, password and port. */
export function parsePlainHttpsUrl(text: string): URL | null {
  const url = parseUrl(text);
  const isPlain = url?.protocol === 'https:' && !url.username && !url.password && !url.port;
  return isPlain ? url : null;
}
