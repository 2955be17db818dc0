import { useEffect, useRef, useState } from 'react';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { parseUrl } from '@/config/parseUrl';
import { clock } from '@/platform/clock/clock';
import { useT } from '@/ui/i18n/t';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { BrowserAlert } from '../links/browserAlert';
import { isDappOriginConnectable } from '../rules/dappOrigin';
import { type DappConnection, useDappStore } from '../stores/dappStore';
import type { BrowserAlertState } from './useBrowserAlert';

interface SiteConnectionInput {
  /** Of the page that is shown. */
  origin: string | null;
  currentAddress: string;
  network?: Network;
  trusted: boolean;
  /** The site is connected without a question. */
  autoConnect: boolean;
  alert: Pick<BrowserAlertState, 'setAlertState' | 'cancel'>;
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
  const { origin, currentAddress, network, trusted, autoConnect, alert } = input;
  const t = useT();
  const endPrompt = useRef<(() => void) | null>(null);
  // A page that leaves takes its question along.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of site ends it
  useEffect(() => () => endPrompt.current?.(), [origin]);
  const connections = useDappStore((state) => state.connectionsByOrigin);
  const fits = (connection: DappConnection | undefined) =>
    connection !== undefined &&
    currentAddress !== '' &&
    isSameHex(connection.address, currentAddress) &&
    connection.network === network;
  const isStoredConnection = (site: string, stored: typeof connections) =>
    isDappOriginConnectable(site) && fits(stored[site]);

  const autoKey =
    autoConnect && origin && network ? [origin, currentAddress.toLowerCase(), network].join() : '';
  const [appliedKey, setAppliedKey] = useState('');
  useEffect(() => {
    if (!autoKey || autoKey === appliedKey || !origin || !network) return;
    grantOrigin(origin, currentAddress, network);
    setAppliedKey(autoKey);
  }, [autoKey, appliedKey, origin, currentAddress, network]);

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
        const prompt: BrowserAlert = {
          title: t('browser.connectSiteTitle'),
          message: t('browser.connectSiteMessage', {
            site: parseUrl(url)?.host || url,
            network: network ? NetworkConfigs[network].name : '--',
          }),
          cancelText: t('common.cancel'),
          confirmText: t('browser.connectSite'),
          onConfirm: () => resolve(true),
          onCancel: () => resolve(false),
        };
        endPrompt.current = () => alert.cancel(prompt);
        alert.setAlertState(prompt);
      }),
  };
}

function grantOrigin(origin: string, address: string, network: Network): void {
  const connectedAt = clock.now();
  useDappStore.getState().connectDapp({ origin, address, network, connectedAt });
}
