/*
 * Builds one label that tells accounts apart, from the wallet's letter and the account's number,
 * plus the names given to them.
 */
import { isSystemGeneratedAccountName } from '@/wallet/vault/accountNumbers';
import { isSystemGeneratedWalletName } from '@/wallet/vault/walletNames';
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
  const { walletSuffix = 'A', accountNumber: number = 1 } = identity;
  // A missing or null name becomes empty and, like a generated one, leaves just the letter or
  // number. So 'HD Wallet' with 'Account 7' and number 3 gives 'Wallet A · Account 3', while '
  // Savings ' is trimmed and added.
  const walletName = identity.walletName?.trim() ?? '';
  const accountName = identity.accountName?.trim() ?? '';
  const letter = t('wallet.generatedWalletName', { suffix: walletSuffix });
  return t('wallet.walletAccountLabel', {
    wallet: isSystemGeneratedWalletName(walletName)
      ? letter
      : t('wallet.namedWalletLabel', { wallet: letter, name: walletName }),
    account: isSystemGeneratedAccountName(accountName)
      ? t('wallet.derivedAccountName', { number })
      : t('wallet.accountLabelWithName', { number, name: accountName }),
  });
}
