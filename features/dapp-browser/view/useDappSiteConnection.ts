import { useEffect, useRef, useState } from 'react';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { parseUrl } from '@/config/parseUrl';
import { useT } from '@/ui/i18n/t';
import type { BrowserAlert } from '../links/browserAlert';
import { isDappOriginConnectable } from '../rules/dappOrigin';
import { type DappConnection, useDappStore } from '../stores/dappStore';

interface SiteConnectionInput {
  /** Of the page that is shown. */
  origin: string | null;
  currentAddress: string;
  network?: Network;
  trusted: boolean;
  /** The site is connected without a question. */
  autoConnect: boolean;
  setAlertState: (alert: BrowserAlert) => void;
}

export interface SiteConnection {
  /** Whether the page may see the account. */
  providerConnected: boolean;
  /** False only while a site that needs no question is being connected. */
  autoConnectionReady: boolean;
  isOriginConnected: (origin: string) => boolean;
  grantOrigin: (origin: string, address: string, network: Network) => void;
  disconnectOrigin: (origin: string) => void;
  /** Asks whether the site of an address may see the account. */
  requestOriginConnection: (url: string) => Promise<boolean>;
}

export function useDappSiteConnection(input: SiteConnectionInput): SiteConnection {
  const { origin, currentAddress, network, trusted, autoConnect, setAlertState } = input;
  const t = useT();
  const endPrompt = useRef<(() => void) | null>(null);
  useEffect(() => () => endPrompt.current?.(), []);
  const connections = useDappStore((state) => state.connectionsByOrigin);
  const fits = (connection: DappConnection | undefined) =>
    connection !== undefined &&
    currentAddress !== '' &&
    connection.address.toLowerCase() === currentAddress.toLowerCase() &&
    connection.network === network;
  const isStoredConnection = (site: string, stored: typeof connections) =>
    isDappOriginConnectable(site) && fits(stored[site]);

  const autoKey =
    autoConnect && origin && network ? [origin, currentAddress.toLowerCase(), network].join() : '';
  const [appliedKey, setAppliedKey] = useState('');
  useEffect(() => {
    if (!autoKey || !origin || !network) return;
    grantOrigin(origin, currentAddress, network);
    setAppliedKey(autoKey);
  }, [autoKey, origin, currentAddress, network]);

  return {
    providerConnected: trusted || (origin !== null && isStoredConnection(origin, connections)),
    autoConnectionReady: autoKey === '' || autoKey === appliedKey,
    // The store's own state: a request may come in the moment after a grant.
    isOriginConnected: (site) =>
      (trusted && site === origin) ||
      isStoredConnection(site, useDappStore.getState().connectionsByOrigin),
    grantOrigin,
    disconnectOrigin: (site) => useDappStore.getState().disconnectDapp(site),
    requestOriginConnection: (url) =>
      new Promise((resolve) => {
        endPrompt.current = () => resolve(false);
        setAlertState({
          title: t('browser.connectSiteTitle'),
          message: t('browser.connectSiteMessage', {
            site: parseUrl(url)?.host || url,
            network: network ? NetworkConfigs[network].name : '--',
          }),
          cancelText: t('common.cancel'),
          confirmText: t('browser.connectSite'),
          onConfirm: () => resolve(true),
          onCancel: () => resolve(false),
        });
      }),
  };
}

function grantOrigin(origin: string, address: string, network: Network): void {
  const connectedAt = Date.now();
  useDappStore.getState().connectDapp({ origin, address, network, connectedAt });
}
