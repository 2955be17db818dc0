/*
 * Joins the action sheet of the open page with two pickers, for the account and for the network.
 * For a trusted page, switching accounts and disconnecting act on the wallet session; for other
 * pages they act on the connection of the page's origin. The sheet only opens a picker, and the
 * choice made there comes back here to become a grant.
 */
import { useState } from 'react';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import { NetworkSelectActionSheetContainer } from '@/features/send/NetworkSelectActionSheetContainer';
import { useT } from '@/ui/i18n/t';
import { BrowserActionSheet } from '@/ui/sheets/BrowserActionSheet';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { WalletsActionSheetContainer } from '@/wallet/sheets/WalletsActionSheetContainer';
import { useDappBrowserContextStore } from '../stores/dappBrowserContextStore';
import { useDappStore } from '../stores/dappStore';
import type { DappBrowser } from './useDappBrowser';

interface SiteMenuProps {
  browser: DappBrowser;
  isOpen: boolean;
  onClose: () => void;
}

/** What the user can do with the open page, and with what it sees of the wallet. */
export function SiteMenu({ browser, isOpen, onClose }: SiteMenuProps) {
  const t = useT();
  // One value for both pickers, so they can't be open together.
  const [picker, setPicker] = useState<'account' | 'network' | null>(null);
  const selectedDapp = useDappBrowserContextStore((state) => state.selectedDapp);
  const addFavoriteDapp = useDappStore((state) => state.addFavoriteDapp);
  const { isTrusted, siteOrigin, wallet, connection, services } = browser;
  const { selectedNetwork, activeAddress, evmAddress } = wallet;
  const closePicker = () => setPicker(null);

  // Without an origin or an address nothing is granted. A network chosen while there is no EVM
  // address therefore changes the wallet's selection but leaves the page's connection as it was.
  const grant = (address: string, network: Network) => {
    if (siteOrigin && address) connection.grantOrigin(siteOrigin, address, network);
  };
  const disconnect = () => {
    if (isTrusted) services.signOut();
    else if (siteOrigin) connection.disconnectOrigin(siteOrigin);
  };
  // For a trusted page the activity token stands for being signed in. Without a token this is
  // empty, and the sheet gets `undefined` as its connected address.
  const signedInAddress = browser.activityToken ? activeAddress : '';
  return (
    <>
      <BrowserActionSheet
        isOpen={isOpen}
        onCancel={onClose}
        onClose={onClose}
        siteOrigin={siteOrigin ?? undefined}
        connectedAddress={(isTrusted ? signedInAddress : browser.providerAddress) || undefined}
        networkName={selectedNetwork && NetworkConfigs[selectedNetwork].name}
        onSelectAccount={isTrusted ? services.session.switchAccount : () => setPicker('account')}
        onSelectNetwork={() => setPicker('network')}
        onDisconnect={disconnect}
        selectedDapp={selectedDapp ?? undefined}
        onFavoriteDapp={addFavoriteDapp}
        webviewRef={browser.webviewRef}
      />
      <WalletsActionSheetContainer
        isOpen={picker === 'account'}
        onClose={closePicker}
        targetNetwork={selectedNetwork}
        title={t('browser.selectConnectedAccount')}
        onAccountSelected={({ address, network }) => grant(address, network)}
      />
      <NetworkSelectActionSheetContainer
        isOpen={picker === 'network'}
        onClose={closePicker}
        title={t('browser.selectConnectedNetwork')}
        defaultNetwork={selectedNetwork}
        networkFilter={isEvm}
        onSelect={(network) => {
          // Changes the selected network of the wallet session, not just that of the page, and the
          // grant then names the same network. The filter offers EVM networks only, which is why
          // the EVM address goes with it.
          getWalletSessionActions().setSelectedNetwork(network);
          grant(evmAddress, network);
        }}
      />
    </>
  );
}
