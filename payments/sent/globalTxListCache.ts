/*
 * Keeps the first page of an account's history per network in memory, next to the loads that are
 * still fetching one. Snapshots and loads share one key, so a caller can look for a fresh page,
 * then for a load to join, and only then start its own. Dropping the pages also drops the loads.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import type { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { createTxListSnapshots, type TxListSnapshot } from './txListSnapshots';

/** The history of all of an account's assets on a network. */

export type TxListAccount = Pick<WalletAccountRow, 'wallet_id' | 'id' | 'address'>;

/**
 * 45 seconds.
 */
export const GLOBAL_TX_LIST_CACHE_TTL_MS = 45_000;

const snapshots = createTxListSnapshots(GLOBAL_TX_LIST_CACHE_TTL_MS);
const loads = new Map<string, Promise<TxListSnapshot>>();

/** Holds the server's address, so another environment's rows never appear. */
export function buildGlobalTxListCacheKey(account: TxListAccount, network: Network): string {
  const { wallet_id, id, address } = account;
  // An array in JSON keeps the parts apart, whatever characters they hold.
  return JSON.stringify([getAppApiBaseUrl(), wallet_id, id, address.toLowerCase(), network]);
}

export function getCachedGlobalTxList(
  account: TxListAccount,
  network: Network,
): TxListSnapshot | null {
  return snapshots.get(buildGlobalTxListCacheKey(account, network));
}

export function getCachedGlobalTxListIfFresh(
  account: TxListAccount,
  network: Network,
): TxListSnapshot | null {
  return snapshots.getFresh(buildGlobalTxListCacheKey(account, network));
}

export function setCachedGlobalTxList(
  account: TxListAccount,
  network: Network,
  page: Omit<TxListSnapshot, 'fetchedAt'> & { fetchedAt?: number },
): void {
  // A caller that knows when the page was fetched passes that time; otherwise its age counts from
  // now.
  const snapshot = { ...page, fetchedAt: page.fetchedAt ?? clock.now() };
  snapshots.set(buildGlobalTxListCacheKey(account, network), snapshot);
}

/** A first page that is already on its way. */
export function getGlobalTxListInflight(
  account: TxListAccount,
  network: Network,
): Promise<TxListSnapshot> | undefined {
  return loads.get(buildGlobalTxListCacheKey(account, network));
}

export function setGlobalTxListInflight(
  account: TxListAccount,
  network: Network,
  load: Promise<TxListSnapshot>,
): void {
  const key = buildGlobalTxListCacheKey(account, network);
  loads.set(key, load);
  const forget = () => {
    // A load removes only itself. If A is under way, the cache is invalidated and B is registered
    // under the same key, A's end must leave B in place.
    if (loads.get(key) === load) loads.delete(key);
  };
  // Handling both ends keeps this side chain from raising an unhandled rejection; whoever awaits
  // the load itself still gets the error.
  load.then(forget, forget);
}

/** A load that is under way goes on, but nobody joins it any more. */
export function invalidateGlobalTxListCache(): void {
  snapshots.invalidate();
  loads.clear();
}

export function clearGlobalTxListCache(): void {
  snapshots.clear();
  loads.clear();
}
