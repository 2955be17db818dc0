import { formatWalletLabel } from '@/ui/format/walletLabels';
import { useT } from '@/ui/i18n/t';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { PendingMigrationWallet } from '@/wallet/vault/securityUpgrade';
import { getWalletDisplaySuffix } from '@/wallet/vault/walletNames';

/** Old wallets often share one name, and each has its own password: the letter tells them apart. */
export function useWalletLabel() {
  const t = useT();
  const wallets = useWalletCacheStore((state) => state.wallets);
  return ({ walletId, name }: PendingMigrationWallet): string => {
    const wallet = wallets.find(({ id }) => id === walletId);
    if (!wallet) return name;
    return formatWalletLabel(getWalletDisplaySuffix(wallets, wallet), name, t);
  };
}
