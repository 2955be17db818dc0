/*
 * Builds the labels of wallets and accounts from translated texts: a name that the system
 * generated gives way to the translated standard label, and another name is trimmed and added to
 * it.
 */
import { isSystemGeneratedAccountName } from '@/wallet/vault/accountNumbers';
import { isSystemGeneratedWalletName } from '@/wallet/vault/walletNames';
import type { Translate } from '../i18n/t';

type Name = string | null | undefined;

/** Wallets are told apart by their letter; the name that their owner gave follows it. */
export function formatWalletLabel(suffix: string, name: Name, t: Translate): string {
  const wallet = t('wallet.generatedWalletName', { suffix });
  return isSystemGeneratedWalletName(name)
    ? wallet
    : t('wallet.namedWalletLabel', { wallet, name: name?.trim() ?? '' });
}

/**
 * The number stays in both labels, so two accounts with the same given name can still be told
 * apart.
 */
export function formatAccountLabel(number: number, name: Name, t: Translate): string {
  return isSystemGeneratedAccountName(name)
    ? t('wallet.derivedAccountName', { number })
    : t('wallet.accountLabelWithName', { number, name: name?.trim() ?? '' });
}
