/*
 * Gathers account items into one group for each wallet, labels the groups and sorts both levels. A
 * map keyed by wallet id collects the items in one pass; then the accounts inside each group are
 * sorted, and the groups last. The order of the input shows only between groups whose suffixes are
 * equal.
 */
import { formatWalletLabel } from '@/ui/format/walletLabels';
import type { Translate } from '@/ui/i18n/t';
import type { WalletAccountGroupItem } from './accountItems';

export interface WalletAccountGroup
  extends Pick<WalletAccountGroupItem, 'walletSuffix' | 'canAddAccount' | 'ecosystem'> {
  walletId: string;
  walletLabel: string;
  accounts: WalletAccountGroupItem[];
}

/** One group for each wallet, in the order of their letters. */
export function buildWalletAccountGroups(
  items: readonly WalletAccountGroupItem[],
  t: Translate,
): WalletAccountGroup[] {
  const groups = new Map<string, WalletAccountGroup>();
  for (const item of items) {
    const group = groups.get(item.wallet_id);
    if (group) group.accounts.push(item);
    else groups.set(item.wallet_id, startGroup(item, t));
  }
  // This sorts in place, which leaves the caller's `items` alone because `startGroup` made each of
  // these arrays.
  for (const { accounts } of groups.values()) accounts.sort(compareAccounts);
  return [...groups.values()].sort(compareGroups);
}

function startGroup(item: WalletAccountGroupItem, t: Translate): WalletAccountGroup {
  // The first item of a wallet supplies the fields of the whole group, so items that share a
  // `wallet_id` must agree on them.
  const { wallet_id, walletSuffix, canAddAccount, ecosystem } = item;
  return {
    walletId: wallet_id,
    walletSuffix,
    canAddAccount,
    ecosystem,
    walletLabel: formatWalletLabel(walletSuffix, item.walletName, t),
    accounts: [item],
  };
}

/** "Z" comes before "AA". */
function compareGroups(a: WalletAccountGroup, b: WalletAccountGroup): number {
  // Length decides first, since plain text order would put "AA" ahead of "Z".
  return (
    a.walletSuffix.length - b.walletSuffix.length || compareText(a.walletSuffix, b.walletSuffix)
  );
}

function compareAccounts(a: WalletAccountGroupItem, b: WalletAccountGroupItem): number {
  return a.displayNumber - b.displayNumber || compareText(a.id, b.id);
}

function compareText(a: string, b: string): number {
  // Gives -1, 0 or 1 by code units, so the order doesn't depend on the phone's language.
  return a < b ? -1 : Number(a > b);
}
