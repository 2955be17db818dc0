import { pageScript } from '../scripts/pageScript';

/** Tells the pages of a site that the wallet is gone. */
export function buildRevokeScript(origin: string): string {
  return pageScript(
    `const provider = window.ethereum;
    if (!provider) return;
    window._connected = false;
    window._accounts = [];
    window.__ZANT_LAST_PUSHED_ADDR__ = '';
    provider.selectedAddress = null;
    if (!provider.emit) return;
    provider.emit('accountsChanged', []);
    provider.emit('disconnect', { code: 4900, message: 'Permissions revoked' });`,
    { origin, label: 'revoke error' },
  );
}
