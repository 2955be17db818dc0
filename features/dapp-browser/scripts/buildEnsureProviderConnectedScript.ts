import { literal, pageScript } from './pageScript';

interface ProviderConnection {
  /** The account that the site may see; left out when it is not connected. */
  address?: string;
  chainId?: string | null;
  /** What a trusted page shows as the wallet's address; left out for other pages. */
  zantAppAddress?: string;
  origin?: string;
}

/** Brings the page's provider up to date, and tells the page when its account has changed. */
export function buildEnsureProviderConnectedScript(connection: ProviderConnection): string {
  const { address = '', chainId, zantAppAddress, origin } = connection;
  return pageScript(
    `const address = ${literal(address)};
    const chainId = ${literal(chainId || '')};
    const shownAddress = ${literal(zantAppAddress ?? null)};
    const app = window.zantApp;
    if (app && shownAddress !== null) {
      const isNew = (app.currentAddress || '') !== shownAddress;
      app.currentAddress = shownAddress;
      if (isNew) window.dispatchEvent(new Event('zantApp:account-changed'));
    }

    const provider = window.ethereum;
    if (!provider) return;
    const accounts = address ? [address] : [];
    window._accounts = accounts;
    window._connected = accounts.length > 0;
    provider.selectedAddress = address || null;
    if (chainId) provider.chainId = chainId;
    if (provider.isMetaMask === undefined) provider.isMetaMask = true;
    if (!provider.providers || !provider.providers.length) provider.providers = [provider];

    if (address === (window.__ZANT_LAST_PUSHED_ADDR__ || '')) return;
    window.__ZANT_LAST_PUSHED_ADDR__ = address;
    if (address) provider.emit('connect', { chainId: provider.chainId });
    provider.emit('accountsChanged', accounts);`,
    { origin, label: 'ensureProviderConnected error' },
  );
}
