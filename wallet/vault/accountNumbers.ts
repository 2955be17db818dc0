import type { WalletAccountRow } from '@/wallet/db/schema';
import { EVM_ACCOUNT_NAMESPACE, getAccountNamespace } from './accountNamespaces';
import { getAccountDerivationIndex } from './derivationIndex';
import { isSameAccountIdentity, selectLogicalAccounts } from './logicalAccounts';

/** The number shown for an account, from 1. */
export function getAccountDisplayNumber(
  accounts: readonly WalletAccountRow[],
  account: WalletAccountRow,
): number {
  const index = getAccountDerivationIndex(account);
  if (index !== null) return index + 1;
  const siblings = accounts.filter(({ wallet_id }) => wallet_id === account.wallet_id);
  const position = selectLogicalAccounts(siblings).findIndex((other) =>
    isSameAccountIdentity(other, account),
  );
  return Math.max(position, 0) + 1;
}

export function getNextEvmDerivationIndex(
  accounts: readonly WalletAccountRow[],
  walletId: string,
): number {
  return Math.max(-1, ...listEvmIndices(accounts, walletId)) + 1;
}

/** The EVM indices that a wallet uses, ascending; a wallet without any starts at 0. */
export function collectHdWalletDerivationIndices(
  walletId: string,
  accounts: readonly WalletAccountRow[],
): number[] {
  const indices = listEvmIndices(accounts, walletId);
  return indices.length === 0 ? [0] : [...new Set(indices)].sort((a, b) => a - b);
}

/** Accounts without an index count by their position. */
function listEvmIndices(accounts: readonly WalletAccountRow[], walletId: string): number[] {
  const evmAccounts = accounts.filter(
    (account) =>
      account.wallet_id === walletId && getAccountNamespace(account) === EVM_ACCOUNT_NAMESPACE,
  );
  return selectLogicalAccounts(evmAccounts).map(
    (account, position) => getAccountDerivationIndex(account) ?? position,
  );
}

/** Names that the system gave: screens show a translated account number in their place. */
export function isSystemGeneratedAccountName(name: string | null | undefined): boolean {
  const text = name?.trim() ?? '';
  return text === '' || /^account\s+\d+$/i.test(text) || /^[a-z]?[A-Z0-9_]+\s+Account$/.test(text);
}
