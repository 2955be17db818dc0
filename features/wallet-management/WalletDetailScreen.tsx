/*
 * Shows one wallet with its name, how it was created, the entry to its secret and its accounts,
 * and lets the user delete it. Wallet and accounts are looked up in the session by the route's id
 * on each render, so a rename or a new account appears once the session changes. The wallet type
 * decides both the wording and where the secret opens. Deletion is split between the header
 * button, which requests it, and the dialogs at the end of the page, which share its state.
 */
import '@/ui/i18n/messages/walletManagement';
import '@/ui/i18n/messages/walletSession';
import { useRouter } from 'expo-router';
import Import from 'lucide-react-native/icons/import';
import KeyRound from 'lucide-react-native/icons/key-round';
import Wallet from 'lucide-react-native/icons/wallet';
import { WalletType } from '@/config/network';
import { formatAddressForFontScale } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { HeaderTextButton } from '@/ui/rows/HeaderTextButton';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { updateWalletName } from '@/wallet/vault/walletRows';
import { DeleteWalletDialogs } from './detail/DeleteWalletDialogs';
import { useDeleteWallet } from './detail/useDeleteWallet';
import { AccountRow } from './page/AccountRow';
import { EditableName } from './page/EditableName';
import { renameInBackground } from './page/renameInBackground';

/** One wallet: its name, the way to its secret, its accounts, its end. */
export function WalletDetailScreen() {
  const walletId = useRouteText('walletId');
  const t = useT();
  const router = useRouter();
  const fontScale = useFontScale();
  // Undefined while the session has no wallet with this id. The page still draws its header,
  // account count and dialogs then, and leaves out just the name and the settings rows.
  const wallet = useWalletSessionWallets().find(({ id }) => id === walletId);
  // Rows are narrowed to this wallet before they are merged into logical accounts, so another
  // wallet's rows can't take part. The count and the cards both use the result: two rows that
  // stand for one account are not counted twice.
  const accounts = selectVisibleLogicalAccounts(
    useWalletSessionWalletAccounts().filter(({ wallet_id }) => wallet_id === walletId),
  );
  // Created once here and handed to both the button and the dialogs. A second call of the hook
  // would have its own state, and a request from the button would not reach the dialogs.
  const deletion = useDeleteWallet(wallet);
  // Only the id from the route counts here, not whether the wallet was found, so the page isn't
  // left merely because the session has yet to load it.
  useLeaveWithout(walletId);

  // A missing wallet gives false too, which is why `openSecret` checks for the wallet itself
  // before it uses this to choose a route.
  const isHd = wallet?.wallet_type === WalletType.HD;
  const openSecret = () => {
    // A watch wallet holds an address without a key, so pressing the row does nothing for it.
    if (!wallet || wallet.wallet_type === WalletType.WATCH) return;
    // An HD wallet goes to the backup of its mnemonic, any other that gets this far to its private
    // key. Only the id travels in the route; the secret itself is never a parameter.
    router.push({
      pathname: isHd ? '/backup-wallet' : '/config/wallet-private-key',
      params: { walletId: wallet.id },
    });
  };
  return (
    <SecondPageShell
      title={t('wallet.walletConfig')}
      headerRight={() => (
        <HeaderTextButton
          isDanger
          label={t('wallet.deleteWallet')}
          disabled={deletion.isDeleting}
          onPress={deletion.request}
        />
      )}
      contentContainerStyle={{ gap: 16 }}
    >
      {wallet ? (
        <>
          <Box className="items-center gap-[8px]">
            <Box className="h-[70px] w-[70px] items-center justify-center rounded-[22px] bg-brand-action-surface">
              <Icon as={Wallet} size={34} strokeWidth={1.6} className="text-brand-primary-border" />
            </Box>
            <EditableName
              name={wallet.name}
              action={t('wallet.editWalletName')}
              onRename={(name) => renameInBackground(() => updateWalletName(wallet.id, name))}
            />
          </Box>
          <SettingsSection
            rows={[
              {
                key: 'method',
                icon: Import,
                title: t('wallet.creationMethod'),
                value: t(isHd ? 'wallet.importFromMnemonic' : 'wallet.importFromPrivateKey'),
              },
              {
                key: 'secret',
                icon: KeyRound,
                title: t(isHd ? 'wallet.mnemonic' : 'wallet.privateKey'),
                onPress: openSecret,
              },
            ]}
          />
        </>
      ) : null}
      <Text className="text-[14px] font-semibold text-fg-secondary">
        {t('wallet.accountsCount', { count: accounts.length })}
      </Text>
      {accounts.map((account) => (
        <SettingsPageCard key={account.id} style={{ paddingHorizontal: 14 }}>
          <AccountRow
            account={account}
            title={account.name}
            subtitle={formatAddressForFontScale(account.address, fontScale)}
          />
        </SettingsPageCard>
      ))}
      <DeleteWalletDialogs deletion={deletion} />
    </SecondPageShell>
  );
}
