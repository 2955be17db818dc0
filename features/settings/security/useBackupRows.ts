/*
 * Maps the wallets of the session to settings rows that show the kind of each wallet and whether
 * its backup is still due. One check drives both the text and the warning, so the two can't
 * disagree.
 */
import { router } from 'expo-router';
import Wallet from 'lucide-react-native/icons/wallet';
import { WalletType } from '@/config/network';
import { formatWalletLabel } from '@/ui/format/walletLabels';
import { useT } from '@/ui/i18n/t';
import type { SettingsSectionRow } from '@/ui/page/SettingsSection';
import { useWalletSessionWallets } from '@/wallet/session/cacheReads';
import { getWalletDisplaySuffix, shouldRequireMnemonicBackup } from '@/wallet/vault/walletNames';

/** Each wallet's way to its secret. */
export function useBackupRows(): SettingsSectionRow[] {
  const t = useT();
  const wallets = useWalletSessionWallets();
  return wallets.map((wallet) => {
    const isHd = wallet.wallet_type === WalletType.HD;
    const needsBackup = shouldRequireMnemonicBackup(wallet);
    return {
      key: `backup-${wallet.id}`,
      icon: Wallet,
      title: formatWalletLabel(getWalletDisplaySuffix(wallets, wallet), wallet.name, t),
      subtitle: isHd ? 'HD' : t('wallet.privateKey'),
      value: needsBackup ? t('wallet.notBackedUp') : undefined,
      warning: needsBackup,
      // An HD wallet leads to the backup page, any other type to the private key page. Only the
      // wallet's id goes into the route.
      onPress: () =>
        router.push({
          pathname: isHd ? '/backup-wallet' : '/config/wallet-private-key',
          params: { walletId: wallet.id },
        }),
    };
  });
}
