/*
 * Pages through the Blockscout history of an address, whose server chooses its own page lengths.
 * What a server page holds beyond the requested size stays in the paging session and is used up
 * before the server is asked again. Page 1 opens the session and every page stores the state of
 * the next, so pages are read in order. The items stay unparsed until the exported functions hand
 * those of the current page to their readers.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import type { Network } from '@/config/network';
import { httpFetch } from '@/platform/http/http';
import { readBlockscoutTokenTransfer, readBlockscoutTransaction } from './blockscoutItems';
import { isPageRequest } from './historyPaging';
import { BLOCKSCOUT_HISTORY_URLS } from './historyRoutes';
import { PagingSessions, storeNextPage } from './pagingSessions';
import type { HistoryProviderPage, NativeQnTx, TokenQnTx } from './types';

const MAX_PER_PAGE = 50;
const TIMEOUT_MS = 15_000;
const SESSION_LIFETIME_MS = 600_000;

/** Parameters that lead to the server's next page; null at the end. */
type Cursor = Record<string, unknown> | null;

/** The server decides how much it sends: what exceeds a page of ours waits for the next one. */
interface PageState {
  /**
   * Raw items already received but not yet shown, in the server's order.
   */
  remainder: readonly unknown[];
  cursor: Cursor;
  /**
   * Tells the two meanings of a null cursor apart: nothing asked yet, or nothing left.
   */
  started: boolean;
}

interface Query {
  network: Network;
  address: string;
  page: number;
  perPage: number;
  contract?: string;
}

const sessions = new PagingSessions<PageState>(SESSION_LIFETIME_MS);

export async function fetchBlockscoutTransactions(
  network: Network,
  address: string,
  page: number,
  perPage: number,
): Promise<HistoryProviderPage<NativeQnTx>> {
  const found = await fetchPage({ network, address, page, perPage });
  return { ...found, items: found.items.map(readBlockscoutTransaction) };
}

export async function fetchBlockscoutTokenTransactions(
  network: Network,
  address: string,
  tokenContract: string,
  page: number,
  perPage: number,
): Promise<HistoryProviderPage<TokenQnTx>> {
  // The item reader compares contracts in lower case and relies on this.
  const contract = tokenContract.trim().toLowerCase();
  const found = await fetchPage({ network, address, page, perPage, contract });
  const items = found.items.map((item) => readBlockscoutTokenTransfer(item, contract));
  return { ...found, items, fallbackContract: contract };
}

async function fetchPage(query: Query): Promise<HistoryProviderPage<unknown>> {
  const { network, address, page, perPage, contract = 'native' } = query;
  const origin = BLOCKSCOUT_HISTORY_URLS.get(network);
  if (!origin) throw new Error(`Transaction history provider unavailable for ${network}`);
  if (!isPageRequest(page, perPage, MAX_PER_PAGE)) throw new Error('Invalid history pagination');

  // The page size is part of the key because the remainders are cut by it.
  const key = [network, address.toLowerCase(), contract, perPage].join(':');
  const session =
    page === 1
      ? sessions.start(key, { remainder: [], cursor: null, started: false })
      : sessions.find(key);
  const state = session?.pages.get(page);
  if (!session || !state) throw new Error('History pagination expired; refresh the list');

  // A list that hasn't started has a null cursor too, yet must be asked.
  const mayHaveMore = !state.started || state.cursor !== null;
  // Asks at most once per page. With 20 per page and server pages of 50 and 25, page 1 leaves 30
  // items and page 2 leaves 10; page 3 then asks, has 35 and leaves 15, which page 4 shows without
  // a request. A short server page can thus give a short page here.
  const { remainder, cursor } =
    state.remainder.length < perPage && mayHaveMore
      ? await requestMore(origin, query, state)
      : state;
  const items = remainder.slice(0, perPage);
  const rest = remainder.slice(perPage);
  storeNextPage(session, page, { remainder: rest, cursor, started: true });
  // The totals reach only as far as is known: one page more while items or a cursor are left, and
  // the items up to this page, counting each earlier page as full.
  return {
    items,
    page,
    totalPages: rest.length > 0 || cursor ? page + 1 : page,
    totalItems: (page - 1) * perPage + items.length,
  };
}

async function requestMore(
  origin: string,
  query: Query,
  { remainder, cursor }: PageState,
): Promise<{ remainder: readonly unknown[]; cursor: Cursor }> {
  const url = buildUrl(origin, query, cursor);
  const response = await httpFetch(url, { signal: AbortSignal.timeout(TIMEOUT_MS) });
  // A failure here or below leaves the next page's state unstored.
  if (!response.ok) throw new Error(`Blockscout history HTTP ${response.status}`);
  const body = parseJson(await response.text());
  // The cursor must be present, if only as null; a missing one is an invalid answer, not the end.
  if (!isRecord(body) || !Array.isArray(body.items) || !isCursor(body.next_page_params)) {
    throw new Error('Blockscout history: invalid response');
  }
  return { remainder: [...remainder, ...body.items], cursor: body.next_page_params };
}

function buildUrl(origin: string, { address, contract }: Query, cursor: Cursor): string {
  const list = contract ? 'token-transfers' : 'transactions';
  const url = new URL(`${origin}/api/v2/addresses/${encodeURIComponent(address)}/${list}`);
  for (const [name, value] of Object.entries(cursor ?? {})) {
    // Every value goes back as text, so a null in the cursor is sent as the word 'null'.
    url.searchParams.set(name, String(value));
  }
  // The list's own filter holds, whatever the cursor says.
  if (contract) {
    url.searchParams.set('type', 'ERC-20');
    url.searchParams.set('token', contract);
  }
  return url.href;
}

function isCursor(value: unknown): value is Cursor {
  return value === null || isRecord(value);
}
