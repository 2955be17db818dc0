/*
 * Adds to account rows what a grouped list shows beside them: a display number, the wallet's name
 * and letters, its ecosystem and whether it can take another account. `buildAccountItems`
 * describes each wallet once and copies the result onto the accounts that belong to it.
 * `buildEvmAccountItems` first narrows accounts and wallets to the EVM ones and then goes through
 * the same function, which is why its letters can differ from those of the full list.
 */
import { WalletType } from '@/config/network';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { EVM_ACCOUNT_NAMESPACE, getAccountNamespace } from '@/wallet/vault/accountNamespaces';
import { getAccountDisplayNumber } from '@/wallet/vault/accountNumbers';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { getWalletEcosystemFromExt, type WalletEcosystem } from '@/wallet/vault/walletEcosystems';
import { getWalletDisplaySuffix } from '@/wallet/vault/walletNames';

/** An account with all that the grouped list shows of it. */
export interface WalletAccountGroupItem extends WalletAccountRow {
  displayNumber: number;
  walletName: string;
  walletSuffix: string;
  /** The wallet can derive another account. */
  canAddAccount: boolean;
  ecosystem: WalletEcosystem | null;
}

interface AccountItemsInput {
  /**
   * May be a filtered part of `accounts`. Numbers are still worked out among all of `accounts`, so
   * a filter doesn't renumber what is left.
   */
  shown: readonly WalletAccountRow[];
  /** Accounts are numbered among these, wallets lettered among those. */
  accounts: readonly WalletAccountRow[];
  wallets: readonly WalletRow[];
}

export function buildAccountItems(input: AccountItemsInput): WalletAccountGroupItem[] {
  const { shown, accounts, wallets } = input;
  const walletFields = new Map(wallets.map((row) => [row.id, describeWallet(row, wallets)]));
  return shown.map((account) => ({
    ...account,
    displayNumber: getAccountDisplayNumber(accounts, account),
    ...(walletFields.get(account.wallet_id) ?? UNKNOWN_WALLET),
  }));
}

/** The EVM accounts alone, as if there were no other wallets. */
export function buildEvmAccountItems(
  wallets: readonly WalletRow[],
  accounts: readonly WalletAccountRow[],
): WalletAccountGroupItem[] {
  const evmAccounts = selectVisibleLogicalAccounts(accounts).filter(
    (account) => getAccountNamespace(account) === EVM_ACCOUNT_NAMESPACE,
  );
  // Wallets without an EVM account have to go before the letters are given out. With wallets "pi",
  // "hd" and "key", where "pi" holds just a Pi account, "hd" becomes A and "key" B; the full list
  // calls them B and C.
  const evmWallets = wallets.filter(({ id }) =>
    evmAccounts.some(({ wallet_id }) => wallet_id === id),
  );
  // The ecosystem is overwritten on each item, so a wallet whose own ecosystem is null is marked
  // "evm" here too.
  return buildAccountItems({
    shown: evmAccounts,
    accounts: evmAccounts,
    wallets: evmWallets,
  }).map((item) => ({ ...item, ecosystem: 'evm' }));
}

/**
 * A wallet with a null ecosystem counts like an EVM one. A private key wallet gives false whatever
 * its ecosystem, and so does an HD wallet made for Pi.
 */
export function canAddAccount({ wallet_type, ext }: WalletRow): boolean {
  const ecosystem = getWalletEcosystemFromExt(ext);
  return wallet_type === WalletType.HD && (ecosystem === null || ecosystem === 'evm');
}

type WalletFields = Omit<WalletAccountGroupItem, keyof WalletAccountRow | 'displayNumber'>;

/**
 * Used for an account whose wallet is not in the list, so that the account still appears. Its "A"
 * may equal the suffix of a real wallet; the two groups stay apart because groups are keyed by
 * wallet id.
 */
const UNKNOWN_WALLET: WalletFields = {
  walletName: '',
  walletSuffix: 'A',
  canAddAccount: false,
  ecosystem: null,
};

function describeWallet(wallet: WalletRow, wallets: readonly WalletRow[]): WalletFields {
  const ecosystem = getWalletEcosystemFromExt(wallet.ext);
  return {
    walletName: wallet.name,
    walletSuffix: getWalletDisplaySuffix(wallets, wallet),
    canAddAccount: canAddAccount(wallet),
    ecosystem,
  };
}
