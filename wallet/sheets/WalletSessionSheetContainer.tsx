/*
 * Runs the connection dialog as three sheets, of which at most one is open, chosen by
 * `session.step`. From the details `startSwitch` leads to the accounts or to the providers, and
 * from the providers `goTo` leads on to the accounts. The controller gets this component's props
 * and supplies the selection, accounts and balance.
 */
import { NetworkConfigs } from '@/config/networkConfigs';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { useT } from '@/ui/i18n/t';
import {
  useWalletSessionController,
  type WalletSessionSheetOptions,
} from './useWalletSessionController';
import { WalletSessionDetailSheet } from './WalletSessionDetailSheet';
import { WalletSessionPickerSheet, type WalletSessionProvider } from './WalletSessionPickerSheet';
import { WalletsActionSheet } from './WalletsActionSheet';

/** Shows a trusted page's wallet connection and lets the user change it. The opener closes it. */
export function WalletSessionSheetContainer(props: WalletSessionSheetOptions) {
  const { isOpen, onClose, onDisconnect } = props;
  const t = useT();
  const session = useWalletSessionController(props);
  const { selectedWallet, selectedAccount, selectedNetwork } = session.selection;
  // Reports the disconnect before closing. The call isn't awaited, so closing doesn't wait for
  // work it may start.
  const disconnect = () => {
    onDisconnect();
    onClose();
  };
  // The MetaMask branch leaves the step as it is, so the picker remains open and another choice
  // can be made after the alert.
  const chooseProvider = (id: WalletSessionProvider) => {
    if (id === 'zanthorel') session.goTo('account');
    else {
      showSystemAlert(t('wallet.metaMaskUnavailableTitle'), t('wallet.metaMaskUnavailableMessage'));
    }
  };
  // The wallet name falls back with `||`, not `??`, because a name of spaces trims to an empty
  // string, which should give way to the text as well.
  return (
    <>
      <WalletSessionDetailSheet
        isOpen={isOpen && session.step === 'detail'}
        onClose={onClose}
        onDisconnect={disconnect}
        onSelectAccount={() => session.startSwitch('account')}
        onSelectWallet={() => session.startSwitch('provider')}
        walletName={selectedWallet?.name.trim() || t('wallet.noWalletsAvailable')}
        accountAddress={selectedAccount?.address}
        network={selectedNetwork}
        networkName={selectedNetwork && NetworkConfigs[selectedNetwork].name}
        balance={session.balance}
      />
      <WalletsActionSheet
        isOpen={isOpen && session.step === 'account'}
        onClose={onClose}
        title={t('wallet.selectAccount')}
        accounts={session.accounts}
        selectedAccountId={selectedAccount?.id}
        onSelectAccount={session.chooseAccount}
      />
      <WalletSessionPickerSheet
        isOpen={isOpen && session.step === 'provider'}
        onClose={onClose}
        onSelect={chooseProvider}
      />
    </>
  );
}
