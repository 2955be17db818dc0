import type { MessageKey } from '@/ui/i18n/messages';
import type { Translate } from '@/ui/i18n/t';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { type AccountNamespace, getAccountNamespace } from '@/wallet/vault/accountNamespaces';
import type { WalletEcosystem } from '@/wallet/vault/walletEcosystems';

const NAMESPACE_LABELS: Record<AccountNamespace, MessageKey> = {
  eip155: 'wallet.accountNamespaceEvm',
  solana: 'wallet.accountNamespaceSolana',
  tron: 'wallet.accountNamespaceTron',
  stellar: 'wallet.accountNamespacePi',
  bip122: 'wallet.accountNamespaceBtc',
};

const ECOSYSTEM_TAGS: Record<WalletEcosystem, MessageKey> = {
  evm: 'wallet.ecosystemEvmShort',
  solana: 'wallet.ecosystemSolanaShort',
  tron: 'wallet.ecosystemTronShort',
  pi: 'wallet.ecosystemPiShort',
  bitcoin: 'wallet.ecosystemBitcoinShort',
};

export function getAccountNamespaceLabel(account: WalletAccountRow, t: Translate): string {
  const namespace = getAccountNamespace(account);
  return namespace ? t(NAMESPACE_LABELS[namespace]) : account.network;
}

export function getEcosystemTag(ecosystem: WalletEcosystem | null, t: Translate): string {
  return t(ecosystem ? ECOSYSTEM_TAGS[ecosystem] : 'wallet.ecosystemLegacyShort');
}
