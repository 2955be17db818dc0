/*
 * Turns an account's namespace and a wallet's ecosystem into translated text. Both functions get
 * the translator passed in and keep no state, so they do not have to run inside a component.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { Translate } from '@/ui/i18n/t';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { ECOSYSTEM_BADGES } from '@/wallet/sheets/ecosystemBadges';
import { type AccountNamespace, getAccountNamespace } from '@/wallet/vault/accountNamespaces';
import type { WalletEcosystem } from '@/wallet/vault/walletEcosystems';

const NAMESPACE_LABELS: Record<AccountNamespace, MessageKey> = {
  eip155: 'wallet.accountNamespaceEvm',
  solana: 'wallet.accountNamespaceSolana',
  tron: 'wallet.accountNamespaceTron',
  stellar: 'wallet.accountNamespacePi',
  bip122: 'wallet.accountNamespaceBtc',
};

export function getAccountNamespaceLabel(account: WalletAccountRow, t: Translate): string {
  const namespace = getAccountNamespace(account);
  // An account whose namespace is not known shows its raw network value, untranslated.
  return namespace ? t(NAMESPACE_LABELS[namespace]) : account.network;
}

export function getEcosystemTag(ecosystem: WalletEcosystem | null, t: Translate): string {
  // Null gets the legacy text, since there is no badge to name.
  return t(ecosystem ? ECOSYSTEM_BADGES[ecosystem].name : 'wallet.ecosystemLegacyShort');
}
