import { pageScript } from '../scripts/pageScript';

/** Tells a page that the wallet is gone, once: some answer by giving their permission back again. */
export function buildRevokeScript(origin: string): string {
  return pageScript(
    `const provider = window.ethereum;
    if (!provider || !window._connected) return;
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
