/*
 * Flattens the wallet groups into a single list of rows, keeping the order of groups and accounts.
 * Each wallet gives a header, followed while it is expanded by its accounts and, where allowed, by
 * a row for adding another.
 */
import type { WalletAccountGroup } from './accountGroups';
import type { WalletAccountGroupItem } from './accountItems';

/** What the grouped list draws, from top to bottom. */
export type AccountListRow =
  | {
      kind: 'wallet';
      key: string;
      group: WalletAccountGroup;
      isExpanded: boolean;
      isFirst: boolean;
    }
  | { kind: 'account'; key: string; account: WalletAccountGroupItem }
  | { kind: 'addAccount'; key: string; walletId: string };

interface AccountListRowsInput {
  groups: readonly WalletAccountGroup[];
  isExpanded: (walletId: string) => boolean;
  /**
   * Applies to the whole list; a wallet's add row also needs `canAddAccount` of its own group.
   */
  canAddAccounts: boolean;
}

export function buildAccountListRows(input: AccountListRowsInput): AccountListRow[] {
  const { groups, canAddAccounts } = input;
  return groups.flatMap((group, index): AccountListRow[] => {
    const { walletId, accounts } = group;
    const isExpanded = input.isExpanded(walletId);
    const header = {
      kind: 'wallet',
      key: `wallet-${walletId}`,
      group,
      isExpanded,
      isFirst: index === 0,
    } as const;
    // Collapsing hides the add row together with the accounts. A wallet with two accounts that can
    // take another gives four rows when expanded and one when collapsed.
    if (!isExpanded) return [header];
    return [
      header,
      ...accounts.map((account) => ({ kind: 'account', key: account.id, account }) as const),
      ...(canAddAccounts && group.canAddAccount
        ? [{ kind: 'addAccount', key: `add-${walletId}`, walletId } as const]
        : []),
    ];
  });
}
