/*
 * Turns the selected wallet, the selected network and the known rows into one plan for the caller
 * to carry out. The cases are tried in a fixed order: nothing to judge, an account the wallet can
 * make for itself, an account that already exists, and last the need for another wallet. Making
 * comes before searching, so a wallet that lacks its own account gets it even where another wallet
 * already serves the network.
 */
import type { Network } from '@/config/network';
import { WalletType } from '@/config/network';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { getNetworkAccountNamespace } from '@/wallet/vault/accountNamespaces';
import { findMissingHdNamespaceNetworks } from '@/wallet/vault/missingHdAccounts';
import {
  getWalletEcosystemFromExt,
  getWalletEcosystemFromNetwork,
  type WalletEcosystem,
} from '@/wallet/vault/walletEcosystems';
import { resolveCompatibleAccountForNetwork, type SelectionInput } from './resolveSelectedAccount';
import {
  type NextSelection,
  resolveNextSelectionAfterDelete,
  toSelection,
} from './resolveSelectionCorrection';

export interface NetworkAccountInput extends Omit<SelectionInput, 'selectedAccountId'> {
  /**
   * Bounds what may be made: a network outside this list never leads to `createAccount`.
   */
  enabledMainNetworks: readonly Network[];
}

export type NetworkAccountPlan =
  | { kind: 'none' }
  /** The wallet is made for this network's chain and lacks its account there. */
  | { kind: 'createAccount'; walletId: string; network: Network }
  /** Another wallet serves the network. */
  | { kind: 'select'; selection: NextSelection }
  | {
      kind: 'walletNeeded';
      network: Network;
      ecosystem: WalletEcosystem | null;
      /** Where the selected wallet can go on meanwhile. */
      fallback: NextSelection | null;
    };

/** What to do about a selected network that the selected wallet may have no account for. */
export function resolveNetworkAccountPlan(input: NetworkAccountInput): NetworkAccountPlan {
  const { selectedWalletId, selectedNetwork: network, wallets, accounts } = input;
  const wallet = wallets.find(({ id }) => id === selectedWalletId);
  // An empty wallet list ends here too, so nobody is asked for a wallet before the rows are there.
  if (!wallet || !network || !getNetworkAccountNamespace(network)) return { kind: 'none' };
  if (lacksOwnAccount(wallet, network, input)) {
    return { kind: 'createAccount', walletId: wallet.id, network };
  }
  const fitting = resolveCompatibleAccountForNetwork(input);
  if (fitting) {
    // The search prefers the selected wallet, so a hit elsewhere means that this one has nothing
    // fitting. The network is passed on because the row may name another one that shares the
    // account.
    return fitting.wallet_id === wallet.id
      ? { kind: 'none' }
      : { kind: 'select', selection: toSelection(fitting, network) };
  }
  return {
    kind: 'walletNeeded',
    network,
    ecosystem: getWalletEcosystemFromNetwork(network),
    fallback: resolveNextSelectionAfterDelete({ remainingAccounts: ownAccounts(wallet, accounts) }),
  };
}

function lacksOwnAccount(
  wallet: WalletRow,
  network: Network,
  { accounts, enabledMainNetworks }: NetworkAccountInput,
): boolean {
  const ecosystem = getWalletEcosystemFromExt(wallet.ext);
  if (wallet.wallet_type !== WalletType.HD || !ecosystem) return false;
  if (ecosystem !== getWalletEcosystemFromNetwork(network)) return false;
  if (!enabledMainNetworks.includes(network)) return false;
  // Compared by namespace, so a missing entry counts even when it names another network of the
  // same namespace.
  return findMissingHdNamespaceNetworks(wallet.id, accounts, { enabledMainNetworks }).some(
    (missing) => getNetworkAccountNamespace(missing) === getNetworkAccountNamespace(network),
  );
}

function ownAccounts(wallet: WalletRow, accounts: readonly WalletAccountRow[]) {
  return accounts.filter(({ wallet_id }) => wallet_id === wallet.id);
}
