/*
 * Sorts networks into groups that share accounts and decides by them whether an account can be
 * used on a network. An account's group comes from its stored value if that is a known one, else
 * from its network.
 */
import { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import type { WalletAccountRow } from '@/wallet/db/schema';

/** Networks of one namespace share their accounts: one address serves them all. */
const ACCOUNT_NAMESPACES = ['eip155', 'solana', 'bip122', 'stellar', 'tron'] as const;
export type AccountNamespace = (typeof ACCOUNT_NAMESPACES)[number];
export const EVM_ACCOUNT_NAMESPACE: AccountNamespace = 'eip155';

export function getNetworkAccountNamespace(
  network: Network | null | undefined,
): AccountNamespace | null {
  if (!network) return null;
  if (isEvm(network)) return 'eip155';
  if (isSolana(network)) return 'solana';
  if (isPi(network)) return 'stellar';
  if (isTron(network)) return 'tron';
  // Bitcoin is compared directly, and other networks that match no family have no namespace.
  return network === Network.BTC ? 'bip122' : null;
}

export function getAccountNamespace(account: WalletAccountRow): AccountNamespace | null {
  // Searching the list also narrows the type: an unknown stored value counts as none.
  const stored = ACCOUNT_NAMESPACES.find((known) => known === account.ext.accountNamespace);
  return stored ?? getNetworkAccountNamespace(account.network);
}

export function isAccountCompatibleWithNetwork(
  account: WalletAccountRow,
  network: Network | null | undefined,
): boolean {
  // Without a chosen network there is nothing to rule an account out.
  if (!network) return true;
  const namespace = getAccountNamespace(account);
  // Without the null check, an account and a network that both lack a namespace would count as a
  // match.
  return namespace !== null && namespace === getNetworkAccountNamespace(network);
}

/** The preferred network where the account can use it, else the account's own. */
export function chooseAccountNetwork(
  account: WalletAccountRow,
  preferred: Network | undefined,
): Network {
  const canUse = preferred && isAccountCompatibleWithNetwork(account, preferred);
  return canUse ? preferred : account.network;
}
