/*
 * Keeps loaded pages of single tokens' histories in memory, in a snapshot store of their own.
 * Reads and writes build the same key from account, network and filter, so a page is found again
 * only under a filter that gives the same key.
 */
import type { Network } from '@/config/network';
import { buildGlobalTxListCacheKey, type TxListAccount } from './globalTxListCache';
import { createTxListSnapshots, type TxListSnapshot } from './txListSnapshots';

/** The history of one token of an account. */

/** Narrows an account's history to one token. */
export interface TokenTxListFilter {
  isNative: boolean;
  /** The zero address stands for a network's own coin. */
  contractAddress: string;
  localTokenId: string;
  assetId?: string;
  tokenSymbol: string;
  tokenDecimals: number;
}

/**
 * Limits the fresh lookup alone; the plain one gives pages up to a day old.
 */
export const TOKEN_TX_LIST_CACHE_TTL_MS = 60_000;

const snapshots = createTxListSnapshots(TOKEN_TX_LIST_CACHE_TTL_MS);

export function buildTokenTxListCacheKey(
  account: TxListAccount,
  network: Network,
  filter: TokenTxListFilter,
): string {
  // Contract 0xAB, token id t, no asset id, 18 decimals and USDT end the key in
  // erc20:0xab:t::18:USDT; the absent id keeps its empty place.
  return [
    buildGlobalTxListCacheKey(account, network),
    filter.isNative ? 'native' : 'erc20',
    filter.contractAddress.toLowerCase(),
    filter.localTokenId,
    filter.assetId ?? '',
    filter.tokenDecimals,
    filter.tokenSymbol,
  ].join(':');
}

export function getCachedTokenTxPage(
  account: TxListAccount,
  network: Network,
  filter: TokenTxListFilter,
): TxListSnapshot | null {
  return snapshots.get(buildTokenTxListCacheKey(account, network, filter));
}

export function getCachedTokenTxListIfFresh(
  account: TxListAccount,
  network: Network,
  filter: TokenTxListFilter,
): TxListSnapshot | null {
  return snapshots.getFresh(buildTokenTxListCacheKey(account, network, filter));
}

/**
 * The page number is not in the key, so a later page replaces the one stored before.
 */
export function setCachedTokenTxPage(
  account: TxListAccount,
  network: Network,
  filter: TokenTxListFilter,
  page: TxListSnapshot,
): void {
  snapshots.set(buildTokenTxListCacheKey(account, network, filter), page);
}

/**
 * Pages stay readable but no longer count as fresh, whereas clearing drops them.
 */
export function invalidateTokenTxListCache(): void {
  snapshots.invalidate();
}

export function clearTokenTxListCache(): void {
  snapshots.clear();
}
