/*
 * Builds the paths, queries and bodies of requests about chains, wallet activity and submitted
 * transactions, and hands them to authorizedRequest. Results are passed on as unknown, so a caller
 * must check their shape. The two paged lists share pageQuery, and the transfer list adds its
 * token filter to that query.
 */
import { authorizedRequest } from './authorizedRequest';

/** What the backend knows of chains and of a registered wallet's past; its readers parse it. */

const ROOT = '/wallet-app/v1';

interface Page {
  chainId: string;
  cursor?: string;
  limit?: number;
}

/**
 * An empty cursor and a limit of 0 are left out; chain "1" with limit 20 gives
 * "chainId=1&limit=20".
 */
function pageQuery({ chainId, cursor, limit }: Page): URLSearchParams {
  const query = new URLSearchParams({ chainId });
  if (cursor) query.set('cursor', cursor);
  if (limit) query.set('limit', String(limit));
  return query;
}

export function listChains(): Promise<unknown> {
  return authorizedRequest(`${ROOT}/chains`);
}

export function getWalletOverview(id: string, chainId: string): Promise<unknown> {
  const query = `chainId=${encodeURIComponent(chainId)}`;
  return authorizedRequest(`${ROOT}/wallets/${id}/overview?${query}`);
}

export function requestWalletSync(id: string, chainId: string): Promise<unknown> {
  return authorizedRequest(`${ROOT}/wallets/${id}/sync`, { method: 'POST', body: { chainId } });
}

export function submitTransaction(transaction: {
  walletId: string;
  chainId: string;
  txHash: string;
}): Promise<unknown> {
  const options = { method: 'POST', body: transaction };
  return authorizedRequest(`${ROOT}/transactions/submitted`, options);
}

export function listWalletTransactions(id: string, page: Page): Promise<unknown> {
  return authorizedRequest(`${ROOT}/wallets/${id}/transactions?${pageQuery(page)}`);
}

/** Transfers of one token, named by its contract or else by its asset id. */
export async function listWalletTransfers(
  id: string,
  { contractAddress, assetId, ...page }: Page & { contractAddress?: string; assetId?: string },
): Promise<unknown> {
  // The token fields were taken out of page above, so only paging goes in here.
  const query = pageQuery(page);
  const contract = contractAddress?.trim();
  const asset = assetId?.trim();
  // The contract wins when both are given, and a value of blanks counts as missing. With neither,
  // the promise rejects before a request is made.
  if (contract) query.set('contractAddress', contract);
  else if (asset) query.set('assetId', asset);
  else throw new Error('listWalletTransfers requires contractAddress or assetId');
  return authorizedRequest(`${ROOT}/wallets/${id}/transfers?${query}`);
}
