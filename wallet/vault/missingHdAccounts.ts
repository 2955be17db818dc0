/*
 * Finds the chains beside EVM for which an HD wallet should have a first account but has none. The
 * chain list is narrowed to enabled main networks and then compared with the wallet's rows by
 * namespace. The result names what to derive; nothing is created here.
 */
import type { Network } from '@/config/network';
import { isNetworkEnabled, NetworkConfigs } from '@/config/networkConfigs';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { getAccountNamespace, getNetworkAccountNamespace } from './accountNamespaces';
import { HD_CHAINS_BESIDE_EVM } from './derivation/hdChains';
import { getAccountDerivationIndex } from './derivationIndex';

export interface MissingHdDerivation {
  network: Network;
  derivationIndex: number;
}

/** The chains beside EVM on which an HD wallet still lacks its first account. */
export function findMissingHdNamespaceDerivations(
  walletId: string,
  accounts: readonly WalletAccountRow[],
  { enabledMainNetworks }: { enabledMainNetworks?: readonly Network[] } = {},
): MissingHdDerivation[] {
  // An account whose index cannot be read counts as the first, so none is derived beside it. One
  // with index 1 does not, and index 0 is still reported.
  const hasFirstAccount = (network: Network) =>
    accounts.some(
      (account) =>
        account.wallet_id === walletId &&
        getAccountNamespace(account) === getNetworkAccountNamespace(network) &&
        (getAccountDerivationIndex(account) ?? 0) === 0,
    );
  // Without enabledMainNetworks the first filter lets every chain through; an empty list lets none
  // through.
  return HD_CHAINS_BESIDE_EVM.map(({ network }) => network)
    .filter((network) => enabledMainNetworks?.includes(network) ?? true)
    .filter((network) => isNetworkEnabled(network) && NetworkConfigs[network].isMainnet)
    .filter((network) => !hasFirstAccount(network))
    .map((network) => ({ network, derivationIndex: 0 }));
}

export function findMissingHdNamespaceNetworks(
  ...input: Parameters<typeof findMissingHdNamespaceDerivations>
): Network[] {
  return findMissingHdNamespaceDerivations(...input).map(({ network }) => network);
}
