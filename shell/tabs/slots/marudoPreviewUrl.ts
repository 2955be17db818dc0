import { MARUDO_PREVIEW_URL } from '@/config/deployment';
import { parseUrl } from '@/config/parseUrl';

const PORT = '5186';
const PATH = '/marudo';
/** The device itself, and the machine that runs the Android emulator. */
const DEVELOPMENT_HOSTS: readonly string[] = ['127.0.0.1', 'localhost', '10.0.2.2'];

/** The mining service's page as a developer runs it. Null in every build without that setting. */
export function getMarudoPreviewUrl(): string | null {
  return resolveMarudoPreviewUrl(MARUDO_PREVIEW_URL);
}

export function resolveMarudoPreviewUrl(address: string): string | null {
  const url = parseUrl(address);
  if (!url || !isDevelopmentPage(url)) return null;
  url.hash = '';
  url.search = '';
  url.searchParams.set('view', 'trade');
  url.searchParams.set('lang', 'zh');
  url.searchParams.set('embedded', '1');
  return url.href;
}

function isDevelopmentPage(url: URL): boolean {
  return (
    url.protocol === 'http:' &&
    DEVELOPMENT_HOSTS.includes(url.hostname) &&
    url.port === PORT &&
    url.pathname === PATH &&
    url.username === '' &&
    url.password === ''
  );
}
