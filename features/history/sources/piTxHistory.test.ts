/*
 * Tests the Pi history list against a fake Horizon, without a network. `payment` makes operations,
 * `serve` hands them out by cursor and limit as Horizon does, and `read` asks for pages of two.
 * The tests share one account, and the list's cursors are kept in its module from one read to the
 * next, so a test reads page 1 before it asks for later ones.
 */
import { Network, TxStatus } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { accountRow } from '@/wallet/session/testing/rows';
import { fetchPiTxListPage } from './piTxHistory';

const account = accountRow('w', 'a', { address: 'GOWN', network: Network.PI });
const asset = { asset_type: 'credit_alphanum4', asset_code: 'ABC', asset_issuer: 'GISSUER' };

/**
 * A higher id is an older payment, by one second each: id 1 is at 1,699,999,999. The hash is in
 * upper case to show that rows get it in lower case.
 */
const payment = (id: number, changes: object = {}) => ({
  id: `${id}`,
  paging_token: `t${id}`,
  type: 'payment',
  created_at: new Date(1.7e12 - id * 1000).toISOString(),
  transaction_hash: `FF${id}`,
  transaction_successful: true,
  from: 'GOWN',
  to: 'GFRIEND',
  amount: '1.5000000',
  asset_type: 'native',
  ...changes,
});

beforeEach(resetHttp);

/** Horizon with these operations, the newest first. */
function serve(operations: readonly { paging_token?: string }[]) {
  setHttpHandler((url) => {
    const query = new URL(url).searchParams;
    // Without a cursor nothing matches, and -1 + 1 starts at the top. With 't2', at index 1, the
    // answer starts at index 2, just behind it.
    const start = operations.findIndex((entry) => entry.paging_token === query.get('cursor')) + 1;
    const records = operations.slice(start, start + Number(query.get('limit')));
    return Response.json({ _embedded: { records } });
  });
}

const read = (page: number, filter?: { isNative: boolean; contractAddress: string }) =>
  fetchPiTxListPage(account, Network.PI, page, 2, filter);

test('payments and first fundings become rows', async () => {
  serve([
    payment(1, { transaction_successful: false }),
    payment(2, {
      type: 'create_account',
      funder: 'GRICH',
      account: 'GOWN',
      starting_balance: '20',
    }),
  ]);
  // A row's id joins the lowercased hash and the transfer's id, so payments of one transaction
  // stay apart.
  expect((await read(1)).items).toMatchObject([
    {
      id: 'ff1:pi:1',
      status: TxStatus.FAILED,
      value: '1.5000000',
      block_timestamp: 1_699_999_999,
      ext: { direction: 'outgoing', token: { symbol: 'PI', address: 'NATIVE', decimals: 7 } },
    },
    { from_address: 'GRICH', to_address: 'GOWN', value: '20', ext: { direction: 'incoming' } },
  ]);
});

test('lists go on page by page, past operations that are no payments and whatever else is read', async () => {
  const skipped = payment(3, { type: 'path_payment_strict_send' });
  // At two a page, both skipped operations make up page 2, and the fifth is alone on page 3.
  const operations = [payment(1), payment(2, asset), skipped, { ...skipped, paging_token: 't4' }];
  serve([...operations, payment(5)]);
  // In lower case, unlike the asset's own code and issuer, as case mustn't matter.
  const filter = { isNative: false, contractAddress: 'abc:gissuer' };
  expect(await read(1)).toMatchObject({ hasMore: true, items: [{}, {}] });
  // Whether there is more depends on the operations read, not on the rows made of them; otherwise
  // the list would end at this empty page.
  expect(await read(2)).toMatchObject({ hasMore: true, items: [] });
  // These filtered reads of page 1 come between pages 2 and 3 on purpose: they must leave the
  // cursor for page 3 alone.
  expect((await read(1, filter)).items).toMatchObject([{ id: 'ff2:pi:2' }]);
  expect((await read(1, { ...filter, isNative: true })).items).toMatchObject([{ id: 'ff1:pi:1' }]);
  expect(await read(3)).toMatchObject({ hasMore: false, items: [{ id: 'ff5:pi:5' }] });
  // Emptied to show that page 9, to which no cursor leads, is answered without a request.
  httpRequests.length = 0;
  expect(await read(9)).toEqual({ items: [], page: 9, hasMore: false });
  expect(httpRequests).toEqual([]);
});

test('an account that nobody has funded has no history, a broken server has no answer', async () => {
  setHttpHandler(() => new Response('{}', { status: 404 }));
  expect(await read(1)).toEqual({ items: [], page: 1, hasMore: false });
  setHttpHandler(() => new Response('{}', { status: 503 }));
  await expect(read(1)).rejects.toThrow('PI_HISTORY_HTTP_503');
  // The status is 200 here, so it is the parsing of the body that has to fail.
  setHttpHandler(() => new Response('<html>'));
  await expect(read(1)).rejects.toThrow();
});
