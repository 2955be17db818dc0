/*
 * Registers the addresses of a new wallet with the wallet API and asks for a sync of each one.
 * listAccounts reduces the rows to one per address, readRegisteredIds finds the ids that exist
 * already, and register makes those that are missing. The addresses are handled one after the
 * other. An error while reading or registering ends the whole run with a log entry, while a failed
 * sync is logged by itself and the next address still gets its turn.
 */
import { devErrorBrief, devLog } from '@/api/log/developmentLog';
import { requestWalletSync } from '@/api/wallet-core/walletHistory';
import {
  listWallets,
  registerWallet,
  type WalletRegistration,
} from '@/api/wallet-core/walletRegistry';
import { Network } from '@/config/network';
import { isWalletCoreApiEnabled } from '@/config/walletCoreFlag';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { isAccountCompatibleWithNetwork } from '@/wallet/vault/accountNamespaces';
import { selectVisibleLogicalAccounts } from '@/wallet/vault/logicalAccounts';

/**
 * A network without an entry has no chain id, and the warm-up then returns before any request is
 * made.
 */
const CHAIN_IDS: Partial<Record<Network, string>> = {
  [Network.ETHEREUM]: '1',
  [Network.ETHEREUM_SEPOLIA]: '11155111',
};

interface NewWallet {
  walletId: string;
  accounts: readonly WalletAccountRow[];
  network: Network;
  source: WalletRegistration['source'];
}

/** Lets the backend gather a new wallet's history while the user still reads. Never fails. */
export async function warmupWalletCoreAfterCreation(wallet: NewWallet): Promise<void> {
  const chainId = isWalletCoreApiEnabled() ? CHAIN_IDS[wallet.network] : undefined;
  const accounts = listAccounts(wallet);
  if (!chainId || accounts.size === 0) return;
  try {
    const registered = await readRegisteredIds();
    for (const [address, account] of accounts) {
      // A known address keeps its id, so a repeated run doesn't register it twice.
      const id = registered.get(address) ?? (await register(account, wallet.source));
      await sync(id, chainId, address);
    }
  } catch (error) {
    devLog('[walletCoreWarmup] skipped', devErrorBrief(error));
  }
}

/** By address in lower case, which the backend knows only once. */
function listAccounts({ walletId, accounts, network }: NewWallet) {
  const byAddress = new Map<string, WalletAccountRow>();
  for (const account of selectVisibleLogicalAccounts(accounts)) {
    // The same lower case is used for the keys of readRegisteredIds; without it a mixed-case
    // address would look unregistered. The request itself sends the address as the row has it.
    const address = account.address.trim().toLowerCase();
    const fits = account.wallet_id === walletId && isAccountCompatibleWithNetwork(account, network);
    // The first row wins where two share an address, and a blank address is dropped.
    if (fits && address && !byAddress.has(address)) byAddress.set(address, account);
  }
  return byAddress;
}

async function readRegisteredIds(): Promise<Map<string, string>> {
  const active = (await listWallets()).filter(({ status }) => status === 'active');
  // A wallet with three addresses gives three entries with the same id. If two active wallets list
  // one address, the later one in the list wins.
  return new Map(
    active.flatMap(({ id, addresses }) =>
      addresses.map(({ address }): [string, string] => [address.toLowerCase(), id]),
    ),
  );
}

async function register(account: WalletAccountRow, source: NewWallet['source']): Promise<string> {
  const { name, address } = account;
  return (await registerWallet({ name: name || 'Wallet', source, address })).id;
}

async function sync(id: string, chainId: string, address: string): Promise<void> {
  try {
    await requestWalletSync(id, chainId);
  } catch (error) {
    const details = { address, chainId, error: devErrorBrief(error) };
    devLog('[walletCoreWarmup] sync request failed', details);
  }
}
