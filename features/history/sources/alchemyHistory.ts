/*
 * Reads the native or single-token transfers of an address from the wallet-core history endpoint,
 * where the sent and the received ones are paged apart, and joins both into one list per page. The
 * exported functions bring the addresses to lower case and shape the result; between them and the
 * endpoint, equal reads in flight are shared, and a paging session gives the cursors at which the
 * page begins. Page 1 opens the session, and each complete page stores the state of the next, so
 * pages have to be read in order.
 */
import { isRecord } from '@/api/isRecord';
import { getAppApiBaseUrl } from '@/config/environment';
import type { Network } from '@/config/network';
import {
  AlchemyHistoryError,
  type AlchemyTransfer,
  invalidResponse,
  parseTransfer,
} from './alchemyTransfers';
import { requestChainHistory } from './chainHistory';
import { isHexAddress } from './fieldChecks';
import { isPageRequest, TX_HISTORY_PAGE_SIZE } from './historyPaging';
import { PagingSessions, storeNextPage } from './pagingSessions';
import type { HistoryProviderPage, NativeQnTx, TokenQnTx } from './types';

/**
 * A larger page size is refused, not cut down to this limit.
 */
const MAX_PER_PAGE = 50;
/**
 * Counts different pages in flight; callers who join a pending read add nothing to it.
 */
const MAX_READS = 100;
const SESSION_LIFETIME_MS = 300_000;

/** Where a direction goes on; no page key means its beginning. */
type Cursor = { done: boolean; pageKey?: string };

/**
 * All that one page needs to be read: where both directions begin and how many items came before.
 * It is stored under the page's number when the page before is complete.
 */
interface PageState {
  /**
   * Goes through the transfers that the address sent, while `to` goes through those it received.
   * The two advance independently, and one may be done long before the other.
   */
  from: Cursor;
  to: Cursor;
  /** Items of the pages before. */
  totalItems: number;
}

interface Query {
  network: Network;
  /** In lower case, like the contract. */
  address: string;
  /**
   * Counts from 1.
   */
  page: number;
  perPage: number;
  contract?: string;
}

type TransferPage = HistoryProviderPage<AlchemyTransfer>;

/**
 * One session covers all pages of a list with a given page size.
 */
const sessions = new PagingSessions<PageState>(SESSION_LIFETIME_MS);
/**
 * Reads in flight only: an entry goes when its read settles, so this is no cache of results.
 */
const reads = new Map<string, Promise<TransferPage>>();

export async function fetchAlchemyTransactions(
  network: Network,
  address: string,
  page: number,
  perPage = TX_HISTORY_PAGE_SIZE,
): Promise<HistoryProviderPage<NativeQnTx>> {
  // The lower case is needed further down: parsed transfers carry lower-case addresses and are
  // compared with this one by plain equality, so a mixed-case address would fail the filter check.
  const found = await fetchTransfers({ network, address: address.toLowerCase(), page, perPage });
  // An indexed transfer carries neither a position in its block nor a status, so the index is
  // fixed at 0 and the status at 'success'.
  const items = found.items.map((transfer) => ({
    source: 'alchemy' as const,
    blockTimestamp: transfer.timestamp,
    transactionHash: transfer.hash,
    blockNumber: transfer.blockNumber,
    transactionIndex: 0,
    fromAddress: transfer.from,
    toAddress: transfer.to,
    value: transfer.amount,
    status: 'success',
  }));
  // The spread also carries the warning of an incomplete first page to the caller.
  return { ...found, items };
}

export async function fetchAlchemyTokenTransactions(
  network: Network,
  address: string,
  tokenContract: string,
  page: number,
  perPage = TX_HISTORY_PAGE_SIZE,
): Promise<HistoryProviderPage<TokenQnTx>> {
  const contract = tokenContract.trim().toLowerCase();
  const query = { network, address: address.toLowerCase(), page, perPage, contract };
  const found = await fetchTransfers(query);
  const items = found.items.map((transfer) => ({
    source: 'alchemy' as const,
    timestamp: transfer.timestamp,
    transactionHash: transfer.hash,
    blockNumber: transfer.blockNumber,
    fromAddress: transfer.from,
    toAddress: transfer.to,
    logIndex: transfer.logIndex,
    sentTokenContractAddress: contract,
    sentAmount: transfer.amount,
    type: 'ERC20' as const,
  }));
  return { ...found, items, fallbackContract: contract };
}

/** Callers that ask for the same page at the same time share one read. */
async function fetchTransfers(query: Query): Promise<TransferPage> {
  const { network, address, page, perPage, contract = 'native' } = query;
  // The page size belongs to the key because page 2 of 20 items and page 2 of 50 are different
  // stretches. The base URL keeps reads of different API environments apart.
  const key = JSON.stringify([getAppApiBaseUrl(), network, address, contract, page, perPage]);
  const pending = reads.get(key);
  // Stands before the limit, so a page already being read can be joined even when 100 reads are
  // pending.
  if (pending) return pending;
  if (reads.size >= MAX_READS) throw new AlchemyHistoryError('Too many simultaneous history reads');
  // Nothing is awaited between the lookup and the entry below, so two callers can't both start the
  // same read. The clean-up runs on success and on failure, and not before the entry is set, even
  // if the read rejects at once; a failed page can therefore be asked for again.
  const read = fetchTransfersPage(query).finally(() => reads.delete(key));
  reads.set(key, read);
  return read;
}

async function fetchTransfersPage(query: Query): Promise<TransferPage> {
  const { network, address, page, perPage, contract } = query;
  if (
    !isHexAddress(address) ||
    !(contract === undefined || isHexAddress(contract)) ||
    !isPageRequest(page, perPage, MAX_PER_PAGE)
  ) {
    throw new AlchemyHistoryError('Alchemy history: invalid request');
  }
  // Leaves the page number out, since all pages of the list share the session.
  const key = [getAppApiBaseUrl(), network, address, contract ?? 'native', perPage].join(':');
  const start: Cursor = { done: false };
  // Page 1 begins anew with both directions at their start. A later page is only looked up, and
  // without a state left by the page before it ends in the error below.
  const session =
    page === 1
      ? sessions.start(key, { from: start, to: start, totalItems: 0 })
      : sessions.find(key);
  const state = session?.pages.get(page);
  if (!session || !state) throw expired();

  // Waits for both directions whatever happens, so that on page 1 the failure of one doesn't
  // discard what the other found.
  const [sent, received] = await Promise.allSettled([
    fetchDirection(query, 'fromAddress', state.from),
    fetchDirection(query, 'toAddress', state.to),
  ]);
  const failures = [sent, received].flatMap((result) =>
    result.status === 'rejected' ? [result.reason] : [],
  );
  // The first page may show what one direction has; later ones would leave a hole in the list.
  if (failures.length > (page === 1 ? 1 : 0)) throw failures[0];
  // Checked again after the wait, because another read of page 1 may have opened a new session
  // under this key in the meantime.
  if (!sessions.isCurrent(key, session)) throw expired();

  const from = sent.status === 'fulfilled' ? sent.value : { items: [], cursor: state.from };
  const to = received.status === 'fulfilled' ? received.value : { items: [], cursor: state.to };
  const items = mergeTransfers(from.items, to.items, address);
  // A running count up to this page, not the total of the account. With 20 items before, 15 sent
  // and 12 received, one of them from the address to itself, it is 20 + 15 + 11 = 46.
  const totalItems = state.totalItems + items.length;
  // Only page 1 gets here with a failure. The list ends with it: the page count equals the page
  // and no next state is stored, so going on takes a new read of page 1.
  if (failures.length > 0) {
    const warning = new AlchemyHistoryError('History is incomplete', { cause: failures });
    return { items, page, totalPages: page, totalItems, warning };
  }
  storeNextPage(session, page, { from: from.cursor, to: to.cursor, totalItems });
  // One open direction is enough for a further page. If page 3 ends the sent transfers while the
  // received ones still have a key, the count is 4, and page 4 asks only for the received ones.
  const isLast = from.cursor.done && to.cursor.done;
  return { items, page, totalPages: isLast ? page : page + 1, totalItems };
}

async function fetchDirection(
  { network, ...fields }: Query,
  direction: 'fromAddress' | 'toAddress',
  cursor: Cursor,
): Promise<{ items: AlchemyTransfer[]; cursor: Cursor }> {
  // An exhausted direction costs no request while the other goes on.
  if (cursor.done) return { items: [], cursor };
  const { address, contract } = fields;
  const answer = await requestChainHistory(network, {
    ...fields,
    direction,
    kind: contract ? 'token' : 'native',
    cursor: cursor.pageKey,
  }).catch((cause) => {
    // Wraps failures of the request alone; the checks below throw errors of their own.
    throw new AlchemyHistoryError('Indexed history request failed', { cause });
  });
  if (!isRecord(answer) || !Array.isArray(answer.transfers)) throw invalidResponse();
  const { transfers, pageKey } = answer;
  // One malformed transfer fails the whole direction instead of being left out silently.
  const items = transfers.map((item) => parseTransfer(item, contract));
  const side = direction === 'fromAddress' ? 'from' : 'to';
  // The merge relies on this: it recognises a transfer to oneself by its sender and takes for
  // granted that the sent list holds it.
  if (items.some((item) => item[side] !== address)) {
    throw new AlchemyHistoryError('Alchemy history: address filter mismatch');
  }
  // Only a missing key means the end. Null or an empty text is an invalid answer, so a broken
  // reply can't pass for a complete list.
  if (pageKey === undefined) return { items, cursor: { done: true } };
  // A key that repeats would lead in a circle.
  if (typeof pageKey !== 'string' || !pageKey || pageKey === cursor.pageKey) {
    throw invalidResponse();
  }
  return { items, cursor: { done: false, pageKey } };
}

/** The newest first. What the address sent to itself comes from both directions and counts once. */
function mergeTransfers(
  sent: readonly AlchemyTransfer[],
  received: readonly AlchemyTransfer[],
  address: string,
): AlchemyTransfer[] {
  // The log index keeps several token transfers of one transaction apart, such as indexes 3 and 7
  // under the same hash. Native transfers have none and share the suffix 'external'.
  const merged = new Map<string, AlchemyTransfer>();
  // The key alone would catch a transfer to oneself only if both directions brought it on the same
  // page. Dropping it from the received ones also works when they reach it on different pages.
  for (const item of [...sent, ...received.filter(({ from }) => from !== address)]) {
    merged.set(`${item.hash}:${item.logIndex ?? 'external'}`, item);
  }
  // Each later criterion decides only when those before give 0. Blocks are compared as numbers,
  // since as text '99' would count as newer than '100'.
  return [...merged.values()].sort(
    (a, b) =>
      compareNumbers(BigInt(b.blockNumber), BigInt(a.blockNumber)) ||
      Date.parse(b.timestamp) - Date.parse(a.timestamp) ||
      (b.logIndex ?? 0) - (a.logIndex ?? 0),
  );
}

/**
 * Gives -1, 0 or 1 as a plain number, which sorting needs; the difference of two bigints would be
 * a bigint.
 */
function compareNumbers(a: bigint, b: bigint): number {
  return a < b ? -1 : Number(a > b);
}

function expired(): AlchemyHistoryError {
  return new AlchemyHistoryError('Alchemy history pagination expired; refresh the list');
}
