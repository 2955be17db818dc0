/*
 * Runs the two page loaders with the remote lists and the Tron confirmations mocked, while caches,
 * merging and the local database do their real work. Before each test the database is reset,
 * snapshots are discarded, and the mocks answer with coin rows 3 and 1 and token row 2. Rows are
 * told apart by one digit of their hash, so a merged page reads as a string such as '321'.
 */
import { Network, TxStatus } from '@/config/network';
import { lookupTxForDetail } from '@/payments/sent/txDetailIndex';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import { fetchById, insertTx } from '@/payments/sent/txRecords';
import { clock } from '@/platform/clock/clock';
import { resetSqlite } from '@/platform/sqlite/sqlite.node';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { type TokenRow, tokens as tokenTable, walletTokens } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { readTronConfirmation } from '@/wallet/tron/confirmation';
import {
  fetchTransactionsByAddress,
  fetchWalletTokenTransactions,
} from '../sources/historyProvider';
import { RouteScanHistoryError } from '../sources/routescanItems';
import { coinPage, tokenPage } from '../testing/historyLists';
import { hashOfDigit, TOKEN_A, WALLET } from '../testing/txFixtures';
import { fetchTokenTxListPage, fetchTxListPage, getTxListSnapshot } from './historyPages';

jest.mock('../sources/historyProvider');
jest.mock('@/wallet/tron/confirmation');

const coins = jest.mocked(fetchTransactionsByAddress);
const tokens = jest.mocked(fetchWalletTokenTransactions);
const account = accountRow('w', 'a', { address: WALLET });
const network = Network.PLASMA;
const down = new Error('down');

/**
 * Index 2 is the first character after the 0x of a hash, which names the row.
 */
const load = async (page = 1) => {
  const { items, warning, hasMore } = await fetchTxListPage(account, network, page);
  return { digits: items.map(({ tx_hash }) => tx_hash[2]).join(''), warning, hasMore };
};

const sendLocally = (digit: string, changes = {}) =>
  insertTx({
    wallet_id: 'w',
    wallet_account_id: 'a',
    tx_hash: hashOfDigit(digit),
    network,
    from_address: WALLET,
    to_address: null,
    value: '1',
    fee: '0',
    block_timestamp: 0,
    ext: { source: 'local_transfer', type: 'token_transfer' },
    ...changes,
  });

beforeEach(async () => {
  await resetDatabase();
  // Cached pages live outside the database; if snapshots stayed, a failing load in one test could
  // fall back on rows of the one before.
  invalidateTxListCaches({ discardSnapshots: true });
  const token = { id: 't', network, address: TOKEN_A, symbol: 'A', decimals: 0, is_native: 0 };
  useWalletCacheStore.setState({
    wallets: [walletRow('w')],
    walletAccounts: [account],
    tokens: [token as never],
    walletTokens: [{ token_id: 't', wallet_account_id: 'a' } as never],
  });
  // The reset also clears call counts and unused one-time answers, so the counts below begin at
  // zero.
  coins.mockReset().mockResolvedValue(coinPage('31'));
  tokens.mockReset().mockResolvedValue(tokenPage('2'));
});

test('one load serves all who ask at once, and for 45 seconds those who come after', async () => {
  // Time stands still from here, so that freshness depends on the values set below and not on how
  // fast the test runs.
  const now = jest.spyOn(clock, 'now').mockReturnValue(2e12);
  expect(await Promise.all([load(), load()])).toMatchObject([{ digits: '321' }, { digits: '321' }]);
  now.mockReturnValue(2e12 + 44_999);
  // Local records are merged in after the cache, so the 9 shows although the remote rows are still
  // the kept ones.
  await sendLocally('9');
  expect((await load()).digits).toBe('9321');
  expect(coins).toHaveBeenCalledTimes(1);
  // The limit itself is no longer fresh: at 44,999 ms the kept page serves, at 45,000 ms the lists
  // are asked again.
  now.mockReturnValue(2e12 + 45_000);
  await load();
  expect(coins).toHaveBeenCalledTimes(2);
  now.mockRestore();
});

test('who opens the history first of all sees token transfers, too', async () => {
  const [token] = useWalletCacheStore.getState().tokens;
  await db.insert(tokenTable).values({ ...token, name: 'A', created_at: 1 } as TokenRow);
  await db
    .insert(walletTokens)
    .values({ id: 'h', wallet_id: 'w', wallet_account_id: 'a', token_id: 't', created_at: 1 });
  // The token and its link to the account are now in the database alone, and row 2 must still be
  // listed.
  useWalletCacheStore.setState({ tokens: [], walletTokens: [] });
  expect((await load()).digits).toBe('321');
});

test('rows from before a change are shown, but neither kept nor found again', async () => {
  let answer = (_page: ReturnType<typeof coinPage>) => {};
  // Holds the coin list open, so that the change can fall in the middle of the load.
  coins.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const early = load();
  // The load noted the revision synchronously when it was called, so this change comes after it
  // and makes its rows outdated.
  invalidateTxListCaches();
  answer(coinPage('5'));
  expect((await early).digits).toBe('52');
  expect(getTxListSnapshot({ account, network })).toBeNull();
  expect(lookupTxForDetail(hashOfDigit('5'))).toBeNull();

  // The one-time answer is used up, so this load gets the default rows and, with no change in
  // between, may index them.
  expect((await load()).digits).toBe('321');
  expect(lookupTxForDetail(hashOfDigit('3'))).not.toBeNull();
});

test('a first page makes do with what can be had, later pages do not', async () => {
  await load();
  invalidateTxListCaches();
  coins.mockRejectedValue(down);
  tokens.mockResolvedValue(tokenPage('42', 1, true));
  const partial = await load();
  // The 4 is new, the 2 is in both, and 3 and 1 come from the earlier snapshot; more is not
  // promised, though the token list has more.
  expect(partial).toMatchObject({ digits: '4321', hasMore: false });
  expect(partial.warning).toMatchObject({ message: 'History is incomplete', cause: [down] });
  await expect(load(2)).rejects.toThrow('History is incomplete');

  tokens.mockRejectedValue(down);
  // The 4 is still there, so the partial page was saved as a snapshot; two causes show that it did
  // not pass for fresh and both lists were asked again.
  expect(await load()).toMatchObject({ digits: '4321', warning: { cause: [down, down] } });
  invalidateTxListCaches({ discardSnapshots: true });
  await expect(load()).rejects.toThrow('History is incomplete');
  // A single local record is enough to turn the error into a page.
  await sendLocally('9');
  expect(await load()).toMatchObject({ digits: '9', hasMore: false });
});

test('a list that has ended does not keep the longer ones from going on', async () => {
  // This error tells the end of one list and not a failure, hence no warning and the other list's
  // hasMore.
  coins.mockRejectedValue(new RouteScanHistoryError('Routescan history has no additional page'));
  tokens.mockResolvedValue(tokenPage('2', 2, true));
  expect(await load(2)).toEqual({ digits: '2', hasMore: true, warning: undefined });
});

test("a token's first page falls back on what was known, and is kept for itself", async () => {
  const filter = {
    isNative: false,
    contractAddress: TOKEN_A,
    localTokenId: 't',
    tokenSymbol: 'A',
    tokenDecimals: 0,
  };
  const loadToken = () => fetchTokenTxListPage(account, network, filter, 1);
  const known = await loadToken();
  expect(known.items).toHaveLength(1);
  await loadToken();
  expect(tokens).toHaveBeenCalledTimes(1);
  invalidateTxListCaches();
  tokens.mockRejectedValue(down);
  // The error itself becomes the warning here, without a wrapper around it.
  expect(await loadToken()).toMatchObject({ items: known.items, warning: down, hasMore: false });
});

test('without the database the remote rows still show', async () => {
  // Takes away the database that was just set up, so that reading the local records fails.
  resetSqlite();
  expect(await load()).toMatchObject({
    digits: '321',
    warning: { message: 'Local transaction history unavailable' },
  });
});

test('on Tron the chain is asked about the three newest pending payments', async () => {
  const ids: string[] = [];
  for (const created_at of [1, 2, 3, 4]) {
    ids.push(await sendLocally(`${created_at}`, { network: Network.TRON, created_at }));
  }
  // In the order of asking: payment 4 gets no answer, 3 has failed, 2 is unknown, and 1 is beyond
  // the limit of three.
  jest
    .mocked(readTronConfirmation)
    .mockRejectedValueOnce(down)
    .mockResolvedValueOnce({ status: TxStatus.FAILED, blockNumber: 7n, gasUsed: 5n })
    .mockResolvedValue(undefined);
  const { items } = await fetchTxListPage(account, Network.TRON, 1);
  expect(items.map(({ status }) => status)).toEqual(['PENDING', 'FAILED', 'PENDING', 'PENDING']);
  expect(readTronConfirmation).toHaveBeenCalledTimes(3);
  // The third id is that of payment 3; its outcome is written to the database and not just shown.
  expect(await fetchById(ids[2] ?? '')).toMatchObject({ status: 'FAILED', fee: '5' });
  expect(coins).not.toHaveBeenCalled();

  // Those that stay unknown don't hide the older ones.
  await fetchTxListPage(account, Network.TRON, 1);
  // With 3 settled, just 4, 2 and 1 are pending, which fits the limit, so the oldest gets its
  // turn.
  expect(readTronConfirmation).toHaveBeenCalledWith(Network.TRON, hashOfDigit('1'));
});
