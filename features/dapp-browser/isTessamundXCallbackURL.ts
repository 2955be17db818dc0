import { parseUrl } from '@/config/parseUrl';

const APP_LINK_SCHEMES = ['zant-wallet:', 'zant-wallet-dev:', 'zant-wallet-preview:'];

/** The sign-in answer of the sibling service, which the browser's waiting sign-in takes itself. */
export function isTessamundXCallbackURL(text: string): boolean {
  const url = parseUrl(text);
  return (
    url !== null &&
    APP_LINK_SCHEMES.includes(url.protocol) &&
    url.hostname === 'tessamund' &&
    url.pathname === '/x-callback' &&
    !url.username &&
    !url.password &&
    !url.port &&
    !url.hash
  );
}
