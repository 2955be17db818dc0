import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import type { KeptAppFields } from '@/wallet/store/appState';
import { isAccountCompatibleWithNetwork } from '@/wallet/vault/accountNamespaces';
import {
  resolveCanonicalAccount,
  selectVisibleLogicalAccounts,
} from '@/wallet/vault/logicalAccounts';

/** What the store remembers; the rows that it names may be gone, or fit another network. */
export type StoredSelection = Pick<
  KeptAppFields,
  'selectedWalletId' | 'selectedAccountId' | 'selectedNetwork'
>;

export interface SelectionInput extends StoredSelection {
  wallets: readonly WalletRow[];
  accounts: readonly WalletAccountRow[];
}

export interface SelectedAccountResolution {
  selectedWallet?: WalletRow;
  /** Absent when the wallet has no account for the network. */
  selectedAccount?: WalletAccountRow;
  /** Another row than the stored one took its place. */
  fallbackUsed: boolean;
}

/** The stored account where it still fits, else the wallet's first one that does. */
export function resolveSelectedAccount(input: SelectionInput): SelectedAccountResolution {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = input;
  const selectedWallet = input.wallets.find(({ id }) => id === selectedWalletId);
  if (!selectedWallet) return { fallbackUsed: false };

  const own = input.accounts.filter(({ wallet_id }) => wallet_id === selectedWallet.id);
  const fits = (account: WalletAccountRow) =>
    isAccountCompatibleWithNetwork(account, selectedNetwork);
  const stored = resolveCanonicalAccount(own, selectedAccountId);
  return stored && fits(stored)
    ? { selectedWallet, selectedAccount: stored, fallbackUsed: stored.id !== selectedAccountId }
    : {
        selectedWallet,
        selectedAccount: selectVisibleLogicalAccounts(own).find(fits),
        fallbackUsed: true,
      };
}

/** Looks in the selected wallet first, then in all others. */
export function resolveCompatibleAccountForNetwork({
  selectedWalletId,
  selectedNetwork,
  accounts,
}: Omit<SelectionInput, 'wallets' | 'selectedAccountId'>): WalletAccountRow | undefined {
  const fitting = selectVisibleLogicalAccounts(accounts).filter((account) =>
    isAccountCompatibleWithNetwork(account, selectedNetwork),
  );
  return fitting.find(({ wallet_id }) => wallet_id === selectedWalletId) ?? fitting[0];
}

export function resolveDefaultAccountForWallet({
  walletId,
  accounts,
}: {
  walletId: string;
  accounts: readonly WalletAccountRow[];
}): WalletAccountRow | null {
  const own = accounts.filter(({ wallet_id }) => wallet_id === walletId);
  return selectVisibleLogicalAccounts(own)[0] ?? null;
}
