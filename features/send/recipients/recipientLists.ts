import type { Network } from '@/config/network';
import { isSameRecipientAddress } from '@/features/address-book/isSameRecipientAddress';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { isAccountCompatibleWithNetwork } from '@/wallet/vault/accountNamespaces';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';

/** Whom the device paid lately on the network, without the sender. */
export function filterRecentRecipientAddresses(
  recentAddresses: Partial<Record<Network, readonly string[]>>,
  network: Network | null,
  sender?: string,
): string[] {
  if (!network) return [];
  const addresses = recentAddresses[network] ?? [];
  return addresses.filter((address) => !isSameRecipientAddress(address, sender, network));
}

/** The user's own accounts that can be paid on the network. */
export function filterWalletAccountsForRecipient(
  accounts: readonly WalletAccountRow[],
  network: Network | null,
): WalletAccountRow[] {
  if (!network) return [];
  return selectVisibleLogicalAccounts(accounts).filter((account) =>
    isAccountCompatibleWithNetwork(account, network),
  );
}
