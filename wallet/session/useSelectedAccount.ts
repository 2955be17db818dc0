import type { Network } from '@/config/network';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { getAccountDisplayNumber } from '@/wallet/vault/accountNumbers';
import { getAccountIdentityMemberIds } from '@/wallet/vault/logicalAccounts';
import { getWalletDisplaySuffix } from '@/wallet/vault/walletNames';
import { useWalletSessionWalletAccounts, useWalletSessionWallets } from './cacheReads';
import { resolveSelectedAccount } from './resolveSelectedAccount';
import { useWalletSession } from './useWalletSession';

export interface SelectedAccount {
  /** Absent until the wallets are loaded. */
  selectedWallet?: WalletRow;
  /** Absent when the wallet has no account for the network. */
  selectedAccount?: WalletAccountRow;
  /** Every row that stands for the account, its own first: holdings may belong to any of them. */
  selectedAccountIds: string[];
  selectedAccountNumber?: number;
  selectedWalletSuffix?: string;
  selectedNetwork?: Network;
}

/** The wallet, account and network that the whole app works with. */
export function useSelectedAccount(): SelectedAccount {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = useWalletSession();
  const wallets = useWalletSessionWallets();
  const accounts = useWalletSessionWalletAccounts();
  return describeSelection(selectedWalletId, selectedAccountId, selectedNetwork, wallets, accounts);
}

/** One result for all screens. It stays the same record until the selection changes: effects depend on it. */
const describeSelection = rememberLast(
  (
    selectedWalletId: string | undefined,
    selectedAccountId: string | undefined,
    selectedNetwork: Network | undefined,
    wallets: readonly WalletRow[],
    accounts: readonly WalletAccountRow[],
  ): SelectedAccount => {
    const { selectedWallet, selectedAccount } = resolveSelectedAccount({
      selectedWalletId,
      selectedAccountId,
      selectedNetwork,
      wallets,
      accounts,
    });
    return {
      selectedWallet,
      selectedAccount,
      selectedAccountIds: selectedAccount
        ? getAccountIdentityMemberIds(accounts, selectedAccount)
        : [],
      selectedAccountNumber: selectedAccount && getAccountDisplayNumber(accounts, selectedAccount),
      selectedWalletSuffix: selectedWallet && getWalletDisplaySuffix(wallets, selectedWallet),
      selectedNetwork,
    };
  },
);

function rememberLast<Args extends readonly unknown[], Result>(compute: (...args: Args) => Result) {
  let last: { args: Args; result: Result } | undefined;
  return (...args: Args): Result => {
    const known = last;
    if (known && args.every((arg, index) => arg === known.args[index])) return known.result;
    const result = compute(...args);
    last = { args, result };
    return result;
  };
}
