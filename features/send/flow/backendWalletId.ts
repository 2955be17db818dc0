/*
 * Maps a local account to the id under which the wallet-core API knows its address, and a network
 * to the chain number for that API. A lookup goes from the remembered ids to the registry's list
 * and then to a registration: of all local accounts if the registry is empty, else of this one
 * alone. The ids live in module state for one server at a time, and a failed registration adds
 * none, so a later call starts over.
 */
import { devErrorBrief, devLog } from '@/api/log/developmentLog';
import {
  listWallets,
  registerWallet,
  registerWalletsBatch,
  type WalletRegistration,
} from '@/api/wallet-core/walletRegistry';
import { getAppApiBaseUrl } from '@/config/environment';
import type { Network } from '@/config/network';
import { networkToNetworkId, supportsEvmTransactionHistory } from '@/config/networkFamilies';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { WalletAccountRow } from '@/wallet/db/schema';

type RegisteredAccount = Pick<WalletAccountRow, 'address' | 'wallet_id' | 'name'>;

/** By lower-case address, as one server knows them; another one has ids of its own. */
let known = { baseUrl: '', ids: new Map<string, string>() };

/** The chain's number as the wallet-core API takes it. */
export function resolveChainId(network: Network): string {
  const id = supportsEvmTransactionHistory(network) ? networkToNetworkId(network) : null;
  if (id === null) throw new Error(`SYNC_TX_UNSUPPORTED_NETWORK:${network}`);
  return String(id);
}

/** The id under which the wallet-core API knows the account, which is registered if need be. */
export async function resolveBackendWalletId(account: RegisteredAccount): Promise<string> {
  // Held across the awaits below. A change of server puts a new map in place instead of emptying
  // this one, so a late answer can't mix with the new server's ids.
  const ids = idsOfCurrentServer();
  const address = account.address.toLowerCase();
  const knownId = ids.get(address);
  if (knownId !== undefined) return knownId;

  const registered = await listWallets();
  if (registered.length === 0) {
    await registerAllAccounts(ids);
    // The batch swallows its errors and may come back without this address, so the map is what
    // tells whether it worked.
    const id = ids.get(address);
    if (id === undefined) throw new Error(`SYNC_TX_WALLET_REGISTER_FAILED:${address}`);
    return id;
  }
  const wallet =
    registered.find(({ addresses }) =>
      addresses.some((entry) => entry.address.toLowerCase() === address),
    ) ?? (await registerWallet(describeRegistration(account)));
  ids.set(address, wallet.id);
  return wallet.id;
}

function idsOfCurrentServer(): Map<string, string> {
  const baseUrl = getAppApiBaseUrl();
  if (known.baseUrl !== baseUrl) known = { baseUrl, ids: new Map() };
  return known.ids;
}

async function registerAllAccounts(ids: Map<string, string>): Promise<void> {
  const byAddress = new Map<string, RegisteredAccount>();
  for (const account of useWalletCacheStore.getState().walletAccounts) {
    const address = account.address.toLowerCase();
    // Accounts whose addresses differ only in case count as one, and the first of them supplies
    // the name and source.
    if (!ids.has(address) && !byAddress.has(address)) byAddress.set(address, account);
  }
  if (byAddress.size === 0) return;
  try {
    devLog('[backend-tx-helper] batch registering wallets', { count: byAddress.size });
    const wallets = await registerWalletsBatch([...byAddress.values()].map(describeRegistration));
    for (const { id, addresses } of wallets) {
      // Each registration carries one address, so the first entry identifies it, whatever the
      // order of the answer. A wallet without addresses is passed over.
      const address = addresses[0]?.address.toLowerCase();
      if (address) ids.set(address, id);
    }
    devLog('[backend-tx-helper] batch register done', { registered: wallets.length });
  } catch (error) {
    devLog('[backend-tx-helper] batch register failed', devErrorBrief(error));
  }
}

function describeRegistration({ address, wallet_id, name }: RegisteredAccount): WalletRegistration {
  const wallet = useWalletCacheStore.getState().wallets.find(({ id }) => id === wallet_id);
  // A wallet that isn't in the cache counts as imported, like one without the "create" mark.
  const isCreated = wallet?.ext.onboardingSource === 'create';
  return { name: name || 'Wallet', source: isCreated ? 'created' : 'imported', address };
}
