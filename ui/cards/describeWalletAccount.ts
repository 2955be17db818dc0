import { formatAccountLabel, formatWalletLabel } from '../format/walletLabels';
import type { Translate } from '../i18n/t';

/** How a wallet and its account are told apart: by letter and number, and the names given to them. */
export interface WalletAccountIdentity {
  walletName?: string | null;
  walletSuffix?: string;
  accountName?: string | null;
  accountNumber?: number;
  address: string;
}

export function describeWalletAccount(identity: WalletAccountIdentity, t: Translate): string {
  const { walletSuffix = 'A', walletName, accountNumber = 1, accountName } = identity;
  return t('wallet.walletAccountLabel', {
    wallet: formatWalletLabel(walletSuffix, walletName, t),
    account: formatAccountLabel(accountNumber, accountName, t),
  });
}
