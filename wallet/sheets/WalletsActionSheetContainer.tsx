/*
 * Turns the cached wallets and accounts into the list of the wallet switcher and carries out what
 * the user picks there. A chosen account goes into the shared session first, then to the opener,
 * and the sheet closes last. The actions that add an account or a wallet close the sheet and move
 * to another route. A `targetNetwork` cuts the list down to the accounts that fit it, and a Pi
 * target also changes the route and the label for adding a wallet.
 */
import { router } from 'expo-router';
import type { Network } from '@/config/network';
import { isPi } from '@/config/networkFamilies';
import { useT } from '@/ui/i18n/t';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletSessionActions } from '@/wallet/session/useWalletSession';
import {
  chooseAccountNetwork,
  isAccountCompatibleWithNetwork,
} from '@/wallet/vault/accountNamespaces';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { buildAccountItems } from './accountItems';
import { WalletsActionSheet } from './WalletsActionSheet';

export interface ChosenAccount {
  walletId: string;
  accountId: string;
  address: string;
  network: Network;
}

interface WalletsActionSheetContainerProps {
  isOpen: boolean;
  onClose: () => void;
  /** Lists the accounts that fit it, and selects it with the chosen one. */
  targetNetwork?: Network;
  title?: string;
  description?: string;
  /** The page to come back to once a wallet has been made. */
  returnToUrl?: string;
  /** Called before `onClose`. */
  onAccountSelected?: (account: ChosenAccount) => void;
}

/** The wallet switcher: changes the account that the whole app works with. */
export function WalletsActionSheetContainer(props: WalletsActionSheetContainerProps) {
  // The content is mounted only while the sheet is open, so a closed switcher runs none of the
  // session and cache hooks below.
  return props.isOpen ? <WalletsActionSheetContent {...props} /> : null;
}

function WalletsActionSheetContent(props: WalletsActionSheetContainerProps) {
  const { onClose, targetNetwork, returnToUrl, onAccountSelected } = props;
  const t = useT();
  const wallets = useWalletSessionWallets();
  const accounts = useWalletSessionWalletAccounts();
  const { selectedAccount, selectedNetwork } = useSelectedAccount();
  const { setSelectedAccount } = useWalletSessionActions();
  const shown = selectVisibleLogicalAccounts(accounts).filter((account) =>
    isAccountCompatibleWithNetwork(account, targetNetwork),
  );
  const needsPiWallet = targetNetwork !== undefined && isPi(targetNetwork);

  const chooseAccount = (walletId: string, accountId: string, address: string) => {
    // The search runs over `shown`, not `accounts`, so an id that the filter has dropped selects
    // nothing and leaves the sheet open.
    const account = shown.find(({ id }) => id === accountId);
    if (!account) return;
    // A page's network wins over the current one. Without it the account decides: with BSC
    // selected, an account that fits BSC keeps it, while a Pi account gives PI.
    const network = targetNetwork ?? chooseAccountNetwork(account, selectedNetwork);
    // The session changes before the opener is told, so a callback that reads the session finds
    // the new account. `onClose` has to stay last: a page that waits for a switch would take an
    // earlier close as a refusal.
    setSelectedAccount(walletId, accountId, network);
    onAccountSelected?.({ walletId, accountId, address, network });
    onClose();
  };
  const addAccount = (addAccountWalletId: string) => {
    onClose();
    router.push({ pathname: '/config/wallet-management', params: { addAccountWalletId } });
  };
  const addWallet = () => {
    onClose();
    if (needsPiWallet) {
      // A missing or empty `returnToUrl` leaves the `returnTo` key out altogether instead of
      // sending it with no value.
      const returnTo = returnToUrl ? { returnTo: returnToUrl } : {};
      router.push({ pathname: '/create-or-import', params: { ecosystem: 'pi', ...returnTo } });
    } else {
      router.push({ pathname: '/config/wallet-management', params: { addWallet: '1' } });
    }
  };
  return (
    <WalletsActionSheet
      isOpen
      onClose={onClose}
      title={props.title}
      description={props.description}
      addWalletLabel={needsPiWallet ? t('wallet.createOrImportPiWallet') : undefined}
      accounts={buildAccountItems({ shown, accounts, wallets })}
      selectedAccountId={selectedAccount?.id}
      onSelectAccount={chooseAccount}
      onAddAccount={addAccount}
      onAddWallet={addWallet}
    />
  );
}
