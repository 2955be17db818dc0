/*
 * Finds the enabled networks on which an account has no balance yet and reads them a few at a
 * time. Coins are priced first, then the cache tells which networks are unread, then holdings are
 * added, and last the balances are fetched into them. That order matters, since the balance read
 * needs the holdings. A map of running reads lets callers for the same account share one promise.
 */
import type { Network } from '@/config/network';
import { getNetworkSelectionSections, NetworkConfigs } from '@/config/networkConfigs';
import { batchRefreshAccountBalances } from '@/wallet/balances/batchRefreshAccountBalances';
import { indexTokensById } from '@/wallet/cache/tokenIndex';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { ensureWalletTokensForAssetTokens } from '@/wallet/db/walletTokens';
import { createWalletTokenLoader } from '@/wallet/session/loadTokenCache';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { useAppStore } from '@/wallet/store/appStore';
import { isAccountCompatibleWithNetwork } from '@/wallet/vault/accountNamespaces';
import { getAccountIdentityMemberIds } from '@/wallet/vault/logicalAccounts';
import { priceNewCoins } from '../prices/tokenPrices';

/**
 * How many loops share the queue in readBalances, and so how many networks are asked at the same
 * time.
 */
const READS_AT_ONCE = 3;

/** By the account's id. */
const reads = new Map<string, Promise<void>>();

/**
 * The total of all networks includes those that the person never opened: each is read once, and its
 * coin gets a price. Rejects when one could not be had; it is left for the next time.
 */
export function readUnreadNetworks(account: WalletAccountRow): Promise<void> {
  const running = reads.get(account.id);
  if (running) return running;
  // Removed after a failure too, so the next call starts a new read instead of getting the old
  // rejection.
  const read = readUnread(account).finally(() => reads.delete(account.id));
  reads.set(account.id, read);
  return read;
}

async function readUnread(account: WalletAccountRow): Promise<void> {
  const networks = listEnabledNetworks(account);
  // Comes before the check for unread networks, so coins are priced even when no balance is
  // missing. Testnets are left out. A rejection here ends the run before any balance is read.
  await priceNewCoins(networks.filter((network) => NetworkConfigs[network].isMainnet));
  const unread = selectUnread(networks, account);
  if (unread.length === 0) return;
  await addHoldings(account, unread);
  await readBalances(account, unread);
}

function listEnabledNetworks(account: WalletAccountRow): Network[] {
  const { mainNets, testNets } = getNetworkSelectionSections(useAppStore.getState());
  return [...mainNets, ...testNets]
    .map(({ network }) => network)
    .filter((network) => isAccountCompatibleWithNetwork(account, network));
}

function selectUnread(networks: readonly Network[], account: WalletAccountRow): Network[] {
  const { walletAccounts, walletTokens, tokens, assetTokens } = getWalletCacheSnapshot();
  // Balances held under any member id of the account's identity count, not just those under its
  // own id.
  const accountIds = getAccountIdentityMemberIds(walletAccounts, account);
  const tokensById = indexTokensById(tokens);
  // One holding with a balance makes its network read, and a zero balance counts, as only null
  // means unread. A holding whose token isn't in the index adds undefined, which matches no
  // network.
  const read = new Set(
    walletTokens
      .filter((held) => held.ui_balance !== null && accountIds.includes(held.wallet_account_id))
      .map((held) => tokensById.get(held.token_id)?.network),
  );
  // A network without a visible asset token is passed over, so its balances aren't fetched here.
  const shown = new Set(assetTokens.filter(({ visible }) => visible).map((asset) => asset.network));
  return networks.filter((network) => shown.has(network) && !read.has(network));
}

/** Balances are stored with holdings, which a network gets when it is opened. */
async function addHoldings({ wallet_id, id }: WalletAccountRow, networks: readonly Network[]) {
  // One network after the other, and the first failure ends the whole read before any balance is
  // asked for.
  for (const network of networks) await ensureWalletTokensForAssetTokens(wallet_id, id, network);
  // Brings the new holdings from the database into the cache before the balances are read.
  await createWalletTokenLoader(getWalletSessionSnapshot())();
}

/** One node that doesn't answer keeps no other from being asked; its error is thrown afterwards. */
async function readBalances(account: WalletAccountRow, networks: readonly Network[]) {
  const { tokens } = getWalletCacheSnapshot();
  const waiting = [...networks];
  const failures: unknown[] = [];
  const readOneByOne = async () => {
    // Taking from the shared queue happens without a pause, so no two loops get the same network.
    // With five networks the loops start on the first three, and whichever ends first takes the
    // fourth. With fewer than three, the spare loops end at once.
    for (let network = waiting.shift(); network; network = waiting.shift()) {
      await batchRefreshAccountBalances(account, tokens, network).catch((error: unknown) =>
        failures.push(error),
      );
    }
  };
  await Promise.all(Array.from({ length: READS_AT_ONCE }, readOneByOne));
  // The error that came first in time is thrown; the others are dropped.
  if (failures.length > 0) throw failures[0];
}
