/*
 * Drives the list query without any screen, against mocked pages but with the real invalidation
 * and the real cache of the global list. Each test opens a query, steers the answers of the
 * service and reads the state as flags plus a string of ids. Most of the effort goes into order:
 * which answer may still change the state once a newer load, another server or a close has come
 * between.
 */
import { Network } from '@/config/network';
import {
  getCachedGlobalTxListIfFresh,
  setCachedGlobalTxList,
} from '@/payments/sent/globalTxListCache';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import type { TxRecord } from '@/payments/sent/txRecord';
import { accountRow } from '@/wallet/session/testing/rows';
import { buildHistoryKey, fetchTxListPage, getTxListSnapshot } from '../pages/historyPages';
import type { TxListPage } from '../pages/types';
import { txRecord } from '../testing/txFixtures';
import { createTxListQuery } from './txListQuery';

// Without a factory each function of the module becomes a mock that returns undefined, so key and
// snapshot need values before each test.
jest.mock('../pages/historyPages');

const fetchPage = jest.mocked(fetchTxListPage);
const scope = { account: accountRow('w', 'a'), network: Network.BSC };
const page = (items: TxRecord[], changes: Partial<TxListPage> = {}): TxListPage => ({
  items,
  page: 1,
  hasMore: true,
  ...changes,
});
const at = (id: string, created_at: number, changes?: Partial<TxRecord>) =>
  txRecord(id, { created_at, ...changes });
/**
 * Resolves after the waiting promise callbacks have run, so loads that were answered are finished
 * by then.
 */
const settle = () => new Promise(setImmediate);

/**
 * Does nothing at first, so the cleanup works even if a test ends before it has opened a query.
 */
let close = () => {};
const open = async () => {
  const query = createTxListQuery('key', scope);
  close = query.open();
  const read = () => {
    const { data, ...flags } = query.state.getState();
    return { ...flags, ids: data.map(({ id }) => id).join(' ') };
  };
  await settle();
  return { ...query, read };
};

beforeEach(() => {
  // Has to equal the key the query is created with; otherwise its answers are dropped as belonging
  // to another server.
  jest.mocked(buildHistoryKey).mockReturnValue('key');
  jest.mocked(getTxListSnapshot).mockReturnValue(null);
  fetchPage.mockReset().mockResolvedValue(page([at('b', 2), at('a', 1)]));
});
// An open query listens for invalidations and would go on loading during the next test.
afterEach(() => close());

test('further pages follow once each; a sent payment gives way to what a service tells of it', async () => {
  // Same hash as "0xaa" on the next page apart from letter case. The two are twins, and the local
  // one is to go.
  const local = at('uuid', 1, { tx_hash: '0xAA', ext: { source: 'local_transfer' } });
  fetchPage.mockResolvedValueOnce(page([at('b', 2), local]));
  const query = await open();
  const [first] = query.state.getState().data;
  fetchPage.mockResolvedValueOnce(page([at('0xaa', 1), at('0', 0)], { page: 2, hasMore: false }));
  void query.loadMore();
  // Returns at once, because the first call is still loading; that is why the test has to settle
  // afterwards.
  await query.loadMore();
  await settle();
  expect(query.read()).toMatchObject({ ids: 'b 0xaa 0', hasMore: false, loadingMore: false });
  // The very same object, not a copy: rows already shown are left untouched by a further page.
  expect(query.state.getState().data[0]).toBe(first);
  await query.loadMore();
  expect(fetchPage.mock.calls.map(([, , number]) => number)).toEqual([1, 2]);
});

test('a further page that fails can be asked for again, a first one cannot', async () => {
  const query = await open();
  // Something other than an Error is thrown on purpose, to see it wrapped with its cause kept.
  fetchPage.mockRejectedValue('down');
  await query.loadMore();
  expect(query.read()).toMatchObject({ ids: 'b a', hasMore: true, loadingMore: false });
  expect(query.read().error).toMatchObject({ message: 'History unavailable', cause: 'down' });
  await query.refetch();
  // After a failed first page there is no page to go on from, so hasMore turns false while the
  // rows stay.
  expect(query.read()).toMatchObject({ ids: 'b a', hasMore: false, loading: false });
});

test('after a change only the newest load counts, and rows stay until it ends', async () => {
  const query = await open();
  let answer = (_page: TxListPage) => {};
  // The promise runs its callback at once, so answer already resolves this page when it is called
  // below.
  fetchPage.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const late = query.loadMore();
  fetchPage.mockResolvedValueOnce(page([at('c', 3)]));
  invalidateTxListCaches();
  expect(query.read()).toMatchObject({ ids: 'b a', loading: true, loadingMore: false });
  // The old page arrives after the invalidation has begun a newer load, and must leave no trace.
  answer(page([at('late', 0)]));
  await late;
  await settle();
  expect(query.read()).toMatchObject({ ids: 'c', loading: false });
  // Discarding empties the rows right away, before the new page is there.
  invalidateTxListCaches({ discardSnapshots: true });
  expect(query.read()).toMatchObject({ ids: '', loading: true });
});

test('trying again asks the service for the first page, whatever is cached', async () => {
  const { account, network } = scope;
  const query = await open();
  setCachedGlobalTxList(account, network, page([]));
  const readCached = () => getCachedGlobalTxListIfFresh(account, network);
  let cached = readCached();
  expect(cached).not.toBeNull();
  // Looks at the cache in the middle of the request, which shows that it was emptied before the
  // service was asked and not merely afterwards.
  fetchPage.mockImplementationOnce(async () => {
    cached = readCached();
    return page([]);
  });
  await query.refetch(true);
  expect(cached).toBeNull();
});

test('what comes after leaving or from another server is dropped', async () => {
  const query = await open();
  jest.mocked(buildHistoryKey).mockReturnValue('other server');
  fetchPage.mockResolvedValue(page([at('foreign', 9)]));
  await query.refetch();
  // The key matches again, so closing is the one reason left for the second answer to be dropped.
  jest.mocked(buildHistoryKey).mockReturnValue('key');
  const late = query.refetch();
  close();
  await late;
  expect(query.read().ids).toBe('b a');
});

test('a partial page joins the rows in sight', async () => {
  const query = await open();
  const warning = new Error('History is incomplete');
  fetchPage.mockResolvedValue(page([at('c', 3), at('a', 1)], { warning, hasMore: false }));
  await query.refetch();
  // "b a" joined with "c a" holds "a" once and is sorted by time again, 3, 2, 1. Without the
  // warning the new page would have replaced the rows.
  expect(query.read()).toMatchObject({ ids: 'c b a', error: warning, hasMore: false });
});

test.each([
  ['no account', null],
  ['a network without history', { ...scope, network: Network.SEI }],
])('nothing is asked for %s', async (_what, nothing) => {
  // Opening is still allowed; the load just returns before it touches the state.
  const query = createTxListQuery('key', nothing);
  close = query.open();
  expect(query.state.getState()).toMatchObject({ data: [], loading: false, error: null });
  expect(fetchPage).not.toHaveBeenCalled();
});
