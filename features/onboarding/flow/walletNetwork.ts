import type { Network } from '@/config/network';
import { getDefaultEnabledNetwork } from '@/config/networkConfigs';
import { isEvm } from '@/config/networkFamilies';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { chooseAccountNetwork } from '@/wallet/vault/accountNamespaces';

/** The network that a new wallet opens on: the usual one where its account can use it. */
export function resolveInitialWalletNetwork(account: WalletAccountRow): Network {
  return chooseAccountNetwork(account, getDefaultEnabledNetwork());
}

/** Any EVM network stands for all of them, so the usual one takes its place. */
export function resolveCreatedWalletNetwork(network: Network): Network {
  const usual = getDefaultEnabledNetwork();
  return isEvm(network) && isEvm(usual) ? usual : network;
}
