/*
 * Turns the flat lists of wallets and accounts into one group per wallet for a list on screen. The
 * visible accounts become items first; then the wallets are narrowed to the wanted type and each
 * picks its own items by wallet id. It is a pure function of its input.
 */
import { Network, type WalletType } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import {
  buildAccountItems,
  canAddAccount,
  type WalletAccountGroupItem,
} from '@/wallet/sheets/accountItems';
import { getNextEvmDerivationIndex } from '@/wallet/vault/accountNumbers';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { getWalletEcosystemFromExt, type WalletEcosystem } from '@/wallet/vault/walletEcosystems';
import { getWalletDisplaySuffix } from '@/wallet/vault/walletNames';

export interface WalletManagementGroup {
  wallet: WalletRow;
  /** Counts the wallets of every type. */
  walletSuffix: string;
  /** Null for older wallets, which serve several. */
  ecosystem: WalletEcosystem | null;
  canAddAccount: boolean;
  /** Of the account that the wallet would get next. */
  nextDerivationIndex: number;
  /**
   * May be empty: a wallet without a matching item still gets its group.
   */
  accounts: WalletAccountGroupItem[];
}

interface GroupsInput {
  /**
   * Pass all wallets, not only those of the wanted type, as the suffix is worked out from the
   * whole list.
   */
  wallets: readonly WalletRow[];
  /**
   * Hidden accounts belong in here too: the next derivation index is worked out from the
   * unfiltered list.
   */
  accounts: readonly WalletAccountRow[];
  walletType: WalletType;
}

/** The wallets of one type, in the order given, with their accounts. */
export function selectWalletManagementGroups(input: GroupsInput): WalletManagementGroup[] {
  const { wallets, accounts, walletType } = input;
  const shown = selectVisibleLogicalAccounts(accounts);
  const items = buildAccountItems({ shown, accounts, wallets });
  // A Solana wallet drops out while that network is disabled; one with a null ecosystem stays.
  return wallets
    .map((wallet) => ({ wallet, ecosystem: getWalletEcosystemFromExt(wallet.ext) }))
    .filter(({ wallet }) => wallet.wallet_type === walletType)
    .filter(({ ecosystem }) => ecosystem !== 'solana' || isNetworkEnabled(Network.SOLANA))
    .map(({ wallet, ecosystem }) => ({
      wallet,
      walletSuffix: getWalletDisplaySuffix(wallets, wallet),
      ecosystem,
      canAddAccount: canAddAccount(wallet),
      nextDerivationIndex: getNextEvmDerivationIndex(accounts, wallet.id),
      accounts: items.filter(({ wallet_id }) => wallet_id === wallet.id),
    }));
}
