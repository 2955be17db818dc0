/*
 * Gathers the dialogs and sheets that open over the browser. All of them draw on the one `browser`
 * object, so nothing is kept in state here. The network sheet and the alert render nothing until
 * there is something to ask, and their answers go back through the callbacks that came with the
 * state.
 */
import { NetworkConfigs } from '@/config/networkConfigs';
import { parseUrl } from '@/config/parseUrl';
import { EvmSendRecoveryDialogs } from '@/payments/guard/EvmSendRecoveryDialogs';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { WalletSessionSheetContainer } from '@/wallet/sheets/WalletSessionSheetContainer';
import { WalletsActionSheetContainer } from '@/wallet/sheets/WalletsActionSheetContainer';
import { DappConfirmation } from '../confirmation/DappConfirmation';
import type { BrowserAlertState } from './useBrowserAlert';
import type { DappBrowser } from './useDappBrowser';

/** What the page's requests ask of the user. */
export function BrowserDialogs({ browser }: { browser: DappBrowser }) {
  const { services, wallet } = browser;
  return (
    <>
      <DappConfirmation
        confirmation={services.confirmation}
        signingAccount={describeSigningAccount(wallet)}
      />
      <EvmSendRecoveryDialogs controller={services.recovery} />
      <NetworkSwitchSheet browser={browser} />
      <WalletSessionSheetContainer {...services.session.sheet} />
      <PageAlert {...browser.alert} />
    </>
  );
}

function NetworkSwitchSheet({ browser }: { browser: DappBrowser }) {
  const t = useT();
  const { pickerNetwork, chooseAccount, closePicker } = browser.services.networkSwitch;
  const { siteOrigin, providerAddress, isTrusted, connection } = browser;
  const { shownUrl } = browser.address;
  if (!pickerNetwork) return null;
  // A trusted page doesn't count as connected, so choosing an account for it writes no grant.
  const isConnected = siteOrigin !== null && providerAddress !== '' && !isTrusted;
  return (
    <WalletsActionSheetContainer
      isOpen
      onClose={closePicker}
      targetNetwork={pickerNetwork}
      returnToUrl={shownUrl}
      title={t('browser.switchNetworkTitle')}
      description={t('browser.switchNetworkMessage', {
        site: parseUrl(shownUrl)?.hostname ?? shownUrl,
        network: NetworkConfigs[pickerNetwork].fullName,
      })}
      onAccountSelected={(account) => {
        // With the selection: a moment later the page would have heard that it lost its account.
        if (isConnected) connection.grantOrigin(siteOrigin, account.address, account.network);
        // Runs for every page; only the grant above depends on a connection.
        chooseAccount(account);
      }}
    />
  );
}

function PageAlert({ alert, confirm, cancel }: BrowserAlertState) {
  if (!alert) return null;
  // Takes the alert's own callbacks out of what is spread into the modal. Its buttons go through
  // `confirm` and `cancel` instead, which are given the very alert that was on screen.
  const { onConfirm, onCancel, ...texts } = alert;
  return (
    <AlertModal {...texts} isOpen onConfirm={() => confirm(alert)} onClose={() => cancel(alert)} />
  );
}

/**
 * Names the signer for the confirmation, or gives null without a selected account. The EVM address
 * comes first; `||` lets an empty one fall back to the account's own address.
 */
function describeSigningAccount({
  selectedWallet,
  selectedWalletSuffix,
  selectedAccount,
  selectedAccountNumber,
  evmAddress,
}: DappBrowser['wallet']) {
  if (!selectedAccount) return null;
  return {
    walletName: selectedWallet?.name,
    walletSuffix: selectedWalletSuffix,
    accountName: selectedAccount.name,
    accountNumber: selectedAccountNumber,
    address: evmAddress || selectedAccount.address,
  };
}
