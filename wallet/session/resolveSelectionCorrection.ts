/*
 * Works out what to select when the stored choice no longer holds, and returns it as a value for
 * the caller to apply. It first keeps the network and swaps the account, then tries the same
 * wallet on another network, then all wallets, and clears only when no account is left to select.
 */
import type { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';
import { resolveSelectedAccount, type SelectionInput } from './resolveSelectedAccount';

export interface NextSelection {
  walletId: string;
  accountId: string;
  network: Network;
}

export type SelectionCorrection =
  { kind: 'noop' } | { kind: 'clear' } | ({ kind: 'setSelectedAccount' } & NextSelection);

/** Skips accounts of networks that are switched off in this build: nobody can select those. */
export function resolveNextSelectionAfterDelete({
  remainingAccounts,
}: {
  remainingAccounts: readonly WalletAccountRow[];
}): NextSelection | null {
  const first = selectVisibleLogicalAccounts(remainingAccounts).find(({ network }) =>
    isNetworkEnabled(network),
  );
  return first ? toSelection(first) : null;
}

/** How to mend a stored selection whose rows are gone or don't fit together. */
export function resolveSelectionCorrection(input: SelectionInput): SelectionCorrection {
  if (!input.selectedWalletId) return { kind: 'noop' };
  const { selectedWallet, selectedAccount, fallbackUsed } = resolveSelectedAccount(input);
  if (selectedAccount && !fallbackUsed) return { kind: 'noop' };

  const { accounts, selectedNetwork } = input;
  // The stored network wins over the row's: `on-eth` can be selected on BSC. If none is stored,
  // the undefined argument makes `toSelection` fall back to the account's network.
  if (selectedAccount) return select(toSelection(selectedAccount, selectedNetwork));
  // For a deleted wallet this list is empty, so the search goes on to the accounts of all wallets.
  const own = accounts.filter(({ wallet_id }) => wallet_id === selectedWallet?.id);
  return select(
    resolveNextSelectionAfterDelete({ remainingAccounts: own }) ??
      resolveNextSelectionAfterDelete({ remainingAccounts: accounts }),
  );
}

export function toSelection(
  account: WalletAccountRow,
  network: Network = account.network,
): NextSelection {
  return { walletId: account.wallet_id, accountId: account.id, network };
}

function select(selection: NextSelection | null): SelectionCorrection {
  return selection ? { kind: 'setSelectedAccount', ...selection } : { kind: 'clear' };
}
