/*
 * Reads an address's native transactions and token transfers from Routescan, one page a call.
 * Native lists page by cursor: `sessions` keeps the cursors, so page 1 has to come first and the
 * others in order. Token lists page by number and need no session, but a second request, to the
 * network's own RPC, fetches the receipts from which each transfer gets its log index. Both kinds
 * check the request before anything is sent and describe their result by the same rule.
 */
import { isRecord } from '@/api/isRecord';
import { ROUTESCAN_API_ROOT } from '@/config/deployment';
import type { Network } from '@/config/network';
import { httpFetch } from '@/platform/http/http';
import { getConfiguredEvmRpcUrl } from '@/wallet/evm/chain';
import { isHexAddress } from './fieldChecks';
import { isPageRequest } from './historyPaging';
import { ROUTESCAN_HISTORY_NETWORKS } from './historyRoutes';
import { PagingSessions, storeNextPage } from './pagingSessions';
import {
  buildReceiptRequest,
  type ReceiptLogs,
  readReceipts,
  resolveLogIndex,
} from './receiptLogs';
import {
  RouteScanHistoryError,
  type RouteScanTransfer,
  validateNativeTx,
  validateTokenTx,
} from './routescanItems';
import type { HistoryProviderPage, NativeQnTx, TokenQnTx } from './types';

const MAX_PER_PAGE = 100;
const TIMEOUT_MS = 15_000;
/**
 * Ten minutes, counted from the start of the list or the last page stored in it, so a reader who
 * keeps going doesn't lose the list.
 */
const SESSION_LIFETIME_MS = 600_000;
/**
 * A constant because isEndOfRouteScanHistory recognizes the error by this very text.
 */
const NO_ADDITIONAL_PAGE = 'Routescan history has no additional page';

/** Holds each page's token: none for the first page, null behind the last one. */
const sessions = new PagingSessions<string | null>(SESSION_LIFETIME_MS);

/** Whether a list failed only because it was asked for more than it has. */
export function isEndOfRouteScanHistory(error: unknown): boolean {
  return error instanceof RouteScanHistoryError && error.message === NO_ADDITIONAL_PAGE;
}

export async function fetchRouteScanTransactions(
  network: Network,
  address: string,
  page: number,
  perPage: number,
): Promise<HistoryProviderPage<NativeQnTx>> {
  // Comes before the session, so that an invalid request can't replace a list that is being read.
  validateRequest(address, page, perPage);
  const root = routeScanRootFor(network);
  // The page size belongs to the key, as the pages of two sizes begin at different places. The
  // address is lowercased so that both spellings continue one list.
  const key = [network, address.toLowerCase(), 'native', perPage].join(':');
  const session = page === 1 ? sessions.start(key, null) : sessions.find(key);
  // Undefined means that nothing leads to this page: it was skipped, or dropped since. Once page 3
  // has been read only 3 and 4 are left, so asking for page 2 then counts as expired.
  const next = session?.pages.get(page);
  if (!session || next === undefined) {
    throw new RouteScanHistoryError('Routescan history pagination expired; refresh the list');
  }
  // Null is also what page 1 starts with, where it only means that there is no cursor to send;
  // hence the check of the page number.
  if (page > 1 && next === null) {
    // Whoever goes on, as an account's token lists may, is told the same for every later page.
    storeNextPage(session, page, null);
    throw new RouteScanHistoryError(NO_ADDITIONAL_PAGE);
  }

  const query = new URLSearchParams({ limit: String(perPage), sort: 'desc' });
  if (next) query.set('next', next);
  const path = `/address/${encodeURIComponent(address)}/transactions`;
  const body = await requestJson(`${root}${path}?${query}`);
  if (!isRecord(body) || !Array.isArray(body.items) || !isRecord(body.link)) {
    throw new RouteScanHistoryError('Routescan history: invalid response');
  }
  const items = body.items.map(validateNativeTx);
  const { nextToken } = body.link;
  // A missing token marks the last page. An empty one, null or another type is refused, so that a
  // malformed answer isn't taken for the end of the list.
  if (nextToken !== undefined && (typeof nextToken !== 'string' || !nextToken)) {
    throw new RouteScanHistoryError('Routescan history: invalid cursor');
  }
  // Stored only once the whole answer has passed. If something fails before, the session still
  // holds this page's cursor and the page can be asked for again.
  storeNextPage(session, page, nextToken ?? null);
  return describePage(items, page, perPage, nextToken !== undefined);
}

export async function fetchRouteScanTokenTransactions(
  network: Network,
  address: string,
  tokenContract: string,
  page: number,
  perPage: number,
): Promise<HistoryProviderPage<TokenQnTx>> {
  // Lowercased once here, because the rows, the logs and the fallback are all matched against this
  // form.
  const contract = tokenContract.toLowerCase();
  validateRequest(address, page, perPage, contract);
  const query = new URLSearchParams({
    module: 'account',
    action: 'tokentx',
    address,
    contractaddress: contract,
    page: String(page),
    offset: String(perPage),
    sort: 'desc',
  });
  const body = await requestJson(`${routeScanRootFor(network)}/etherscan/api?${query}`);
  const transfers = readTokenRows(body).map((row) => validateTokenTx(row, contract));
  const logs = await fetchReceiptLogs(network, transfers);
  const items = addLogIndexes(transfers, contract, logs);
  // The answer is read without a total, so a full page is taken to have a successor. That one may
  // turn out empty, which ends the list.
  const found = describePage(items, page, perPage, transfers.length === perPage);
  return { ...found, fallbackContract: contract };
}

function validateRequest(address: string, page: number, perPage: number, contract?: string): void {
  const addresses = contract === undefined ? [address] : [address, contract];
  if (!addresses.every(isHexAddress) || !isPageRequest(page, perPage, MAX_PER_PAGE)) {
    throw new RouteScanHistoryError('Routescan history: invalid request');
  }
}

function routeScanRootFor(network: Network): string {
  const known = ROUTESCAN_HISTORY_NETWORKS.get(network);
  if (!known) throw new RouteScanHistoryError(`Routescan history unavailable for ${network}`);
  return `${ROUTESCAN_API_ROOT}/${known.environment}/evm/${known.chainId}`;
}

async function requestJson(url: string, init?: RequestInit): Promise<unknown> {
  // One time limit covers both the wait for the answer and the reading of its body.
  const signal = AbortSignal.timeout(TIMEOUT_MS);
  try {
    const response = await httpFetch(url, { ...init, signal });
    if (response.ok) return await response.json();
    throw new RouteScanHistoryError(`Routescan history HTTP ${response.status}`);
  } catch (error) {
    // The HTTP error thrown above lands here too and has to keep its status; only other failures
    // are renamed.
    if (error instanceof RouteScanHistoryError) throw error;
    // Nothing but the timeout aborts this signal, so its state tells a slow service from a failed
    // request.
    const reason = signal.aborted ? 'timed out' : 'failed';
    throw new RouteScanHistoryError(`Routescan history request ${reason}`);
  }
}

/** An account without transfers is answered like a failure, but for its message. */
function readTokenRows(body: unknown): unknown[] {
  const { status, message, result } = isRecord(body) ? body : {};
  // No transfers come with status '0', the same as errors, so the message has to match exactly.
  // Any other '0' is thrown and can't pass for an empty history.
  const isKnown = status === '1' || (status === '0' && message === 'No transactions found');
  if (!isKnown) throw new RouteScanHistoryError('Routescan history: invalid token response');
  return Array.isArray(result) ? result : [];
}

async function fetchReceiptLogs(
  network: Network,
  transfers: readonly RouteScanTransfer[],
): Promise<ReceiptLogs> {
  // Several transfers can belong to one transaction, whose receipt is needed once. Three transfers
  // in two transactions make a batch of two, and readReceipts expects two answers.
  const hashes = [...new Set(transfers.map(({ hash }) => hash.toLowerCase()))];
  // JSON-RPC doesn't allow an empty batch, so an empty page is done without a request.
  if (hashes.length === 0) return new Map();
  const answer = await requestJson(getConfiguredEvmRpcUrl(network), {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(buildReceiptRequest(hashes)),
  });
  return readReceipts(answer, hashes.length);
}

function addLogIndexes(
  transfers: readonly RouteScanTransfer[],
  contract: string,
  logs: ReceiptLogs,
): TokenQnTx[] {
  // Kept for each transaction apart, and only for this page. Transfers are handled in the order
  // listed, and each claims its log before the next one looks.
  const takenByHash = new Map<string, Set<number>>();
  return transfers.map((transfer) => {
    const hash = transfer.hash.toLowerCase();
    const taken = takenByHash.get(hash) ?? new Set<number>();
    // Without logs for the hash the lookup throws, which is preferred to a row without an index.
    const logIndex = resolveLogIndex(transfer, contract, logs.get(hash) ?? [], taken);
    takenByHash.set(hash, taken.add(logIndex));
    // Token and amount go into the `sent` fields whether the address paid or received; only the
    // two addresses tell the direction. The time comes in seconds and Date takes milliseconds,
    // hence the factor of 1000.
    return {
      source: 'routescan',
      timestamp: new Date(Number(transfer.timeStamp) * 1000).toISOString(),
      blockNumber: transfer.blockNumber,
      transactionHash: transfer.hash,
      fromAddress: transfer.from,
      toAddress: transfer.to,
      logIndex,
      sentTokenContractAddress: contract,
      sentAmount: transfer.value,
      type: 'ERC20',
    };
  });
}

/**
 * The totals reach only as far as is known: page 3 at 25 a page, full and with more to come, gives
 * 4 pages and 2 * 25 + 25 = 75 items. Both grow as the reader goes on.
 */
function describePage<Item>(
  items: Item[],
  page: number,
  perPage: number,
  hasMore: boolean,
): HistoryProviderPage<Item> {
  return {
    items,
    page,
    totalPages: hasMore ? page + 1 : page,
    totalItems: (page - 1) * perPage + items.length,
  };
}
