import { isMarudoStandaloneHost } from '@/config/makersHosts';
import { parseUrl } from '@/config/parseUrl';
import { clock } from '@/platform/clock/clock';
import { inBrowser } from '@/ui/navigation/inBrowser';

const VALID_MS = 30 * 60_000;

let remembered: { url: string; expires: number } | null = null;

/** Remembers the mining page that sent the user here to get a wallet; anything else is forgotten. */
export function setMarudoWalletReturn(address?: string, now = clock.now()): void {
  const url = parseUrl(address ?? '');
  const isMiningPage =
    url?.protocol === 'https:' &&
    isMarudoStandaloneHost(url.hostname) &&
    url.pathname === '/marudo' &&
    !url.username &&
    !url.password &&
    !url.port;
  remembered = isMiningPage ? { url: url.href, expires: now + VALID_MS } : null;
}

/** Where the user goes on once they have a wallet. The page opens once. */
export function takeMarudoWalletReturn(now = clock.now()): string | undefined {
  const page = remembered;
  remembered = null;
  return page && now <= page.expires ? inBrowser(page.url) : undefined;
}
