/*
 * Tests the two explorer histories through their exported functions, with a fake HTTP layer that
 * answers from a handler and records each request. The Blockscout cases cover left-over items,
 * expiry and the token filter; the Routescan cases cover how transfers find their receipt logs,
 * the end of the list, and empty against refused answers. The paging sessions live in the modules
 * and outlast a single test, so each test that pages begins its list with page 1 or expects the
 * expiry error.
 */
import { Network } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { fetchBlockscoutTokenTransactions, fetchBlockscoutTransactions } from './blockscoutHistory';
import {
  fetchRouteScanTokenTransactions,
  fetchRouteScanTransactions,
  isEndOfRouteScanHistory,
} from './routescanHistory';

const OWNER = `0x${'aa'.repeat(20)}`;
const OTHER = `0x${'bb'.repeat(20)}`;
const TOKEN = `0x${'cc'.repeat(20)}`;
const TIME = '2026-01-02T03:04:05Z';
/**
 * Pads the number to the 64 digits of a transaction hash, so that items are easy to tell apart.
 */
const hash = (number: number) => `0x${number.toString(16).padStart(64, '0')}`;
/**
 * The query parameters of each recorded request, in the order of sending.
 */
const askedQueries = () =>
  httpRequests.map(({ url }) => Object.fromEntries(new URL(url).searchParams));

// Lets each test count its own requests only.
beforeEach(resetHttp);

describe('Blockscout', () => {
  // Number 1, the oldest item of a list, is the failed one. The null recipient tests the empty
  // address.
  const item = (number: number) => ({
    hash: hash(number),
    block_number: number,
    timestamp: TIME,
    from: { hash: OWNER },
    to: null,
    status: number === 1 ? 'error' : 'ok',
  });
  // Counts down from the first number as a newest-first list does: 25 and 25 give the blocks 25 to
  // 1.
  const numbers = (from: number, count: number) =>
    Array.from({ length: count }, (_, index) => item(from - index));

  test('what a server page has too much waits for the next pages', async () => {
    // Only a request with a cursor has a query, so the first gets 75 to 26 and the second 25 to 1.
    setHttpHandler((url) =>
      url.includes('?')
        ? Response.json({ items: numbers(25, 25), next_page_params: null })
        : Response.json({ items: numbers(75, 50), next_page_params: { index: 3, hash: null } }),
    );
    const blocks: string[] = [];
    for (const page of [1, 2, 3, 4]) {
      const found = await fetchBlockscoutTransactions(Network.BASE, OWNER, page, 20);
      blocks.push(...found.items.map(({ blockNumber }) => blockNumber));
      // Pages 1 to 3 promise one page more; page 4 takes the last 15 items and ends the list.
      expect(found.totalPages).toBe(page === 4 ? 4 : page + 1);
      if (page === 4) expect(found.items.at(-1)).toMatchObject({ status: 'failed', toAddress: '' });
    }
    expect(blocks).toEqual(Array.from({ length: 75 }, (_, index) => String(75 - index)));
    // Four pages took two requests, and the cursor's null went out as text.
    expect(askedQueries()).toEqual([{}, { index: '3', hash: 'null' }]);
    // Exactly the lifetime of a Blockscout session, so its state is gone at that moment, not only
    // later.
    advanceClock(600_000);
    await expect(fetchBlockscoutTransactions(Network.BASE, OWNER, 4, 20)).rejects.toThrow(
      'History pagination expired',
    );
  });

  test("a token's list keeps its filter and refuses another token's transfers", async () => {
    const transfer = {
      ...item(5),
      transaction_hash: hash(5),
      log_index: 0,
      token: { address_hash: TOKEN },
      total: { value: '7' },
    };
    // A cursor that names another token and type, to show that neither replaces the list's own
    // filter.
    const next_page_params = { token: OTHER, type: 'ERC-721', index: 1 };
    setHttpHandler(() => Response.json({ items: [transfer], next_page_params }));
    const read = (page: number) =>
      fetchBlockscoutTokenTransactions(Network.BASE, OWNER, TOKEN, page, 20);
    expect((await read(1)).items[0]).toMatchObject({ logIndex: 0, sentAmount: '7' });
    await read(2);
    expect(askedQueries()[1]).toEqual({ token: TOKEN, type: 'ERC-20', index: '1' });
    // The handler serialises this same object at each call, so the next answer carries the other
    // token.
    transfer.token = { address_hash: OTHER };
    await expect(read(1)).rejects.toThrow('token filter mismatch');
  });
});

describe('Routescan', () => {
  // Log topics are 32 bytes long, so the address is padded on the left to 64 digits.
  const topic = (address: string) => `0x${address.slice(2).padStart(64, '0')}`;
  // The time in seconds equals TIME, and the value 16 equals the 0x10 that a log carries by
  // default.
  const row = {
    hash: hash(5),
    from: OWNER,
    to: OTHER,
    contractAddress: TOKEN,
    blockNumber: '5',
    timeStamp: '1767323045',
    value: '16',
  };
  const log = (logIndex: string, value = '0x10') => ({
    address: TOKEN,
    topics: [
      '0xddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef',
      topic(OWNER),
      topic(OTHER),
    ],
    data: value,
    logIndex,
  });
  const readToken = () => fetchRouteScanTokenTransactions(Network.PLASMA, OWNER, TOKEN, 1, 20);

  // Tells the two kinds of request apart by method: POST asks for receipts, the rest for the list
  // of transfers.
  function answerWith(rows: object[], receipts: object[]): void {
    setHttpHandler((_url, init) =>
      init.method === 'POST'
        ? Response.json(receipts)
        : Response.json({ status: '1', message: 'OK', result: rows }),
    );
  }

  // The receipts come in reverse order, so they can't be matched by position. In the first
  // transaction, log 1 has the value 2 and fits no row; its two equal rows take logs 2 and 4, one
  // each, and the row between them takes 9.
  test('equal transfers of one transaction get the logs of their own', async () => {
    const other = { ...row, hash: hash(6) };
    answerWith(
      [row, other, row],
      [
        { id: 2, result: { transactionHash: hash(6), logs: [log('0x9')] } },
        {
          id: 1,
          result: { transactionHash: hash(5), logs: [log('0x1', '0x2'), log('0x2'), log('0x4')] },
        },
      ],
    );
    const { items } = await readToken();
    expect(items.map(({ logIndex }) => logIndex)).toEqual([2, 9, 4]);
    expect(items[0]).toMatchObject({ timestamp: '2026-01-02T03:04:05.000Z', sentAmount: '16' });
  });

  // The three receipts differ in what is wrong: a log with another value, no result at all, and an
  // empty batch.
  test.each([
    [
      'token receipt mismatch',
      [{ result: { transactionHash: hash(5), logs: [log('0x1', '0x2')] } }],
    ],
    ['missing transaction receipt', [{ result: null }]],
    ['invalid receipt response', []],
  ])(
    'a transfer that its receipt does not confirm fails the page: %s',
    async (message, receipts) => {
      answerWith([row], receipts);
      await expect(readToken()).rejects.toThrow(message);
    },
  );

  test('behind the last page every further one says so', async () => {
    const item = {
      id: hash(1),
      from: OWNER,
      blockNumber: 1,
      index: 0,
      timestamp: TIME,
      value: '0',
      status: false,
    };
    setHttpHandler(() => Response.json({ items: [item], link: {} }));
    const read = (page: number) => fetchRouteScanTransactions(Network.MANTLE, OWNER, page, 20);
    // Without page 1 there is no session, so this is an expiry and not the end of the list.
    await expect(read(2)).rejects.toThrow('pagination expired');
    expect((await read(1)).items[0]).toMatchObject({ status: 'failed', toAddress: '' });
    // Page 3 matters as much as page 2: the end must be recognised beyond the first page after the
    // last.
    for (const page of [2, 3]) {
      expect(isEndOfRouteScanHistory(await read(page).catch((error) => error))).toBe(true);
    }
  });

  test('an account without transfers is no failure, a refusal is one', async () => {
    const body = { status: '0', message: 'No transactions found', result: [] };
    setHttpHandler(() => Response.json(body));
    expect(await readToken()).toMatchObject({ items: [], totalPages: 1 });
    // With no transfers there is nothing to confirm, so no receipts are asked for.
    expect(httpRequests).toHaveLength(1);
    // The status is '0' in both answers; only the message tells an empty account from a refusal.
    body.message = 'NOTOK';
    await expect(readToken()).rejects.toThrow('invalid token response');
  });
});
