/*
 * Runs quoting, sending, confirming and reading of tokens against a simulated Tron node that
 * answers in place of the network. Before each test a new node is set up with a funded sender, an
 * existing recipient and one token; tests then change its faults or replace the HTTP handler to
 * bring about failures. Recorded requests show what was sent, which matters most for broadcasts:
 * some tests demand that none went out, another that there was exactly one.
 */
import { Network, NetworkId, TxStatus } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { answerFetch } from '../../tools/standin/services/tron/answerFetch';
import { createTronNode } from '../../tools/standin/services/tron/createTronNode';
import { tronHexToAddress } from './address';
import { getTronBalance } from './balance';
import { confirmTronTxInfo, readTronConfirmation } from './confirmation';
import { privateKeyToTronAddress } from './keys';
import { quoteTronTransfer } from './quote';
import { BROADCAST_PATH, tronRequest, tronUint } from './request';
import { sendTronTransfer } from './sendTransfer';
import { getTrc20Metadata } from './tokenMetadata';

const KEY = `0x${'5a'.repeat(32)}`;
/**
 * Derived from `KEY`, since signing refuses a key that does not match the sender.
 */
const SENDER = privateKeyToTronAddress(KEY);
const FRIEND = privateKeyToTronAddress(`0x${'5b'.repeat(32)}`);
/**
 * Gets no funds in the setup, so the node has no account for it.
 */
const STRANGER = privateKeyToTronAddress(`0x${'5c'.repeat(32)}`);
const TOKEN = tronHexToAddress(`41${'70'.repeat(20)}`);
const TRX = 1_000_000n;
const TEST_DOLLAR = { name: 'Test Dollar', symbol: 'TUSD', decimals: 6, returns: true };

const network = Network.TRON;
const payFriend = { network, fromAddress: SENDER, toAddress: FRIEND, amount: 5n * TRX };
const payToken = { ...payFriend, contractAddress: TOKEN, amount: 25n };

let node: ReturnType<typeof createTronNode>;

beforeEach(() => {
  resetHttp();
  node = createTronNode({ chainId: NetworkId.TRON, solidAfterMs: 0 });
  node.fund(SENDER, 100n * TRX);
  // One sun is enough for the account to exist; otherwise each payment to it would also cost the
  // opening fee. It explains the extra 1 in the balances expected below.
  node.fund(FRIEND, 1n);
  node.addToken(TOKEN, TEST_DOLLAR);
  node.fundToken(TOKEN, SENDER, 100n);
  setHttpHandler(answerFetch(node.handle));
});

/**
 * Counts requests that were sent, whether or not an answer came back.
 */
function countBroadcasts(): number {
  return httpRequests.filter(({ url }) => url.endsWith(BROADCAST_PATH)).length;
}

async function balanceOf(address: string, contractAddress?: string): Promise<bigint> {
  return (await getTronBalance({ network, address, decimals: 6, contractAddress })).balance;
}

test('TRX reaches the recipient and the payment is confirmed', async () => {
  const { cost } = await quoteTronTransfer(payFriend);
  // Nothing to pay, as the free bandwidth covers a plain transfer between existing accounts.
  expect(cost).toBe(0n);
  const hash = await sendTronTransfer(payFriend, KEY, cost);
  expect(await balanceOf(FRIEND)).toBe(5n * TRX + 1n);
  expect(await confirmTronTxInfo(network, hash)).toMatchObject({
    status: TxStatus.SUCCESS,
    gasUsed: 0n,
  });
});

test.each([
  ['a token that says so', true],
  ['USDT, which always returns false', false],
])('tokens reach the recipient for the energy that was quoted: %s', async (_, returns) => {
  node.addToken(TOKEN, { ...TEST_DOLLAR, returns });
  node.fundToken(TOKEN, SENDER, 100n);
  const quote = await quoteTronTransfer(payToken);
  const hash = await sendTronTransfer(payToken, KEY, quote.cost);
  expect(await balanceOf(FRIEND, TOKEN)).toBe(25n);
  const confirmation = await readTronConfirmation(network, hash);
  expect(confirmation?.status).toBe(TxStatus.SUCCESS);
  // The quote is an upper bound: the user approved it, so the real fee may be lower but not
  // higher.
  expect(confirmation?.gasUsed).toBeLessThanOrEqual(quote.cost);
});

test('a token payment that would be reverted gets no quote', async () => {
  // One unit more than the 100 that the sender holds.
  const tooMuch = quoteTronTransfer({ ...payToken, amount: 101n });
  await expect(tooMuch).rejects.toThrow('TRON execution reverted');
});

test('two equal payments on one block are two transactions', async () => {
  // The first payment is awaited before the second starts, yet both may refer to the same block.
  // The send counter then moves the second timestamp on by a millisecond, which changes the hash.
  const hashes = [await sendTronTransfer(payFriend, KEY, 0n)];
  hashes.push(await sendTronTransfer(payFriend, KEY, 0n));
  // Equal ids would collapse into one entry here.
  expect(new Set(hashes).size).toBe(2);
  expect(await balanceOf(FRIEND)).toBe(10n * TRX + 1n);
});

test('nor do equal payments become one when the app has started anew between them', async () => {
  // The node's clock stands still, so block times cannot tell the payments apart and the random
  // start of the counter has to.
  const begun = Date.now();
  const { handle, fund } = createTronNode({ chainId: NetworkId.TRON, now: () => begun });
  fund(SENDER, 100n * TRX);
  fund(FRIEND, 1n);
  const hashes = new Set<string>();
  // One start in a thousand begins where the last one did.
  for (let start = 0; start < 4; start += 1) {
    // Makes the next `require` run the modules again, as a new start of the app would, and so
    // draws a new `sendCount`.
    jest.resetModules();
    // The HTTP module is loaded anew as well, so the handler must be set on this copy and not on
    // the one imported at the top.
    const http: typeof import('@/platform/http/http.node') = require('@/platform/http/http.node');
    http.setHttpHandler(answerFetch(handle));
    const app: typeof import('./sendTransfer') = require('./sendTransfer');
    hashes.add(await app.sendTronTransfer(payFriend, KEY, TRX));
  }
  // Asking for four different ids would fail now and then by chance. All four are equal only if
  // three later starts hit the first one's number, a chance of one in 1000^3.
  expect(hashes.size).toBeGreaterThan(1);
});

test('opening an account costs its fee, which free bandwidth does not cover', async () => {
  const quote = await quoteTronTransfer({ ...payFriend, toAddress: STRANGER });
  // In sun, so 1.1 TRX.
  expect(quote.cost).toBe(1_100_000n);
  // 99 TRX alone would fit into the 100 that the sender has; with the fee of 1.1 it comes to
  // 100.1.
  const tooMuch = { ...payFriend, toAddress: STRANGER, amount: 99n * TRX };
  expect((await quoteTronTransfer(tooMuch)).hasFunds).toBe(false);
});

test('an account that does not exist can pay nothing', async () => {
  // A missing account has to read as one without funds and not make the quote fail.
  const quote = await quoteTronTransfer({ ...payFriend, fromAddress: STRANGER, amount: 1n });
  expect(quote.hasFunds).toBe(false);
});

test('a token cannot give itself a name of several lines or without a letter', async () => {
  // The line breaks shrink to one blank and the invisible right-to-left mark goes, as it could
  // turn around the text shown after it.
  node.addToken(TOKEN, { ...TEST_DOLLAR, symbol: 'USDT\n\n\u202e!' });
  expect(await getTrc20Metadata(network, SENDER, TOKEN)).toMatchObject({ symbol: 'USDT !' });
  // A zero-width space is all there is, so no label remains and the token is refused.
  node.addToken(TOKEN, { ...TEST_DOLLAR, symbol: '\u200b' });
  await expect(getTrc20Metadata(network, SENDER, TOKEN)).rejects.toThrow(
    'TRON_TOKEN_METADATA_INVALID',
  );
});

test('token names and amounts are read', async () => {
  expect(await getTrc20Metadata(network, SENDER, TOKEN)).toEqual({
    name: 'Test Dollar',
    symbol: 'TUSD',
    decimals: 6,
    is_native: 0,
  });
  // 100 units at 6 decimals are 0.0001.
  const balance = { network, address: SENDER, decimals: 6, contractAddress: TOKEN };
  expect(await getTronBalance(balance)).toEqual({
    balance: 100n,
    decimals: 6,
    uiBalance: '0.0001',
  });
});

describe('nothing is broadcast when', () => {
  // Checked after each test of this group, so a new case needs only its own error.
  afterEach(() => expect(countBroadcasts()).toBe(0));

  test('the fee has risen above what the user approved', async () => {
    const { cost } = await quoteTronTransfer(payToken);
    // One sun below the quote is enough to stop the payment.
    await expect(sendTronTransfer(payToken, KEY, cost - 1n)).rejects.toThrow('TRON_FEE_CHANGED');
  });

  test('the sender is short of TRX', async () => {
    // The approved cost of 0 is sufficient, so the check of the fee passes and the one for funds
    // has to refuse.
    await expect(sendTronTransfer({ ...payFriend, amount: 101n * TRX }, KEY, 0n)).rejects.toThrow(
      'TRON_INSUFFICIENT_TRX',
    );
  });

  test('the node lies behind', async () => {
    // 60 seconds is beyond the 45 that a block's age may reach.
    node.faults.behindMs = 60_000;
    await expect(sendTronTransfer(payFriend, KEY, 0n)).rejects.toThrow('TRON_BLOCK_STALE');
  });

  test('the node belongs to another chain', async () => {
    // This node has no accounts set up, but the check of the chain comes before the quote.
    setHttpHandler(answerFetch(createTronNode({ chainId: NetworkId.TRON_NILE }).handle));
    await expect(sendTronTransfer(payFriend, KEY, 0n)).rejects.toThrow('TRON_RPC_WRONG_NETWORK');
  });
});

test('a payment whose answer got lost is not reported as failed', async () => {
  node.faults.lostReplies = 1;
  const hash = await sendTronTransfer(payFriend, KEY, 0n);
  // One request and no second attempt: the node may have taken the payment even though its answer
  // never came.
  expect(countBroadcasts()).toBe(1);
  // The returned id was computed locally, so the payment can be looked up without the node's
  // answer.
  expect((await readTronConfirmation(network, hash))?.status).toBe(TxStatus.SUCCESS);
});

// The refusal has to be recognised with `result` set to false and with `result` left out.
test.each([{ result: false, code: 'SIGERROR' }, { code: 'SIGERROR' }])(
  'a clear refusal is told with its code: %j',
  async (refusal) => {
    const answer = answerFetch(node.handle);
    // Just the broadcast is answered by hand; the checks and the quote before it still need the
    // real replies of the node.
    setHttpHandler((url, init) =>
      url.endsWith(BROADCAST_PATH) ? Response.json(refusal) : answer(url, init),
    );
    await expect(sendTronTransfer(payFriend, KEY, 0n)).rejects.toThrow('TRON_BROADCAST_SIGERROR');
  },
);

describe('rate limits', () => {
  // With fake timers the waits take no real time and can be checked to the millisecond.
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // 0 is raised to the minimum of 500, 2 seconds are taken as they are, and a date or a missing
  // header gives the default of 750.
  test.each([
    ['0', 500],
    ['2', 2_000],
    ['Wed, 21 Oct 2026 07:28:00 GMT', 750],
    [undefined, 750],
  ])('after "%s" a read waits and tries once more', async (retryAfter, wait) => {
    Object.assign(node.faults, { rateLimitedRequests: 1, retryAfter });
    const reply = tronRequest(network, '/wallet/getblock', {});
    // Stops one millisecond early to prove that the second request has not gone out yet.
    await jest.advanceTimersByTimeAsync(wait - 1);
    expect(httpRequests).toHaveLength(1);
    await jest.advanceTimersByTimeAsync(1);
    expect(await reply).toHaveProperty('blockID');
  });

  test('a long wait is left to the caller', async () => {
    // 3,000 ms is over the limit of 2,500, so the error comes without a wait and no timer has to
    // be moved.
    Object.assign(node.faults, { rateLimitedRequests: 1, retryAfter: '3' });
    await expect(tronRequest(network, '/wallet/getblock', {})).rejects.toMatchObject({
      message: 'TRON_RPC_HTTP_429',
      waitMs: 3_000,
    });
  });
});

test.each([
  ['a list', [], 'TRON_RPC_INVALID'],
  ['an empty error', { error: null }, 'TRON_RPC_ERROR'],
])('a reply that is %s is refused', async (_, reply, code) => {
  setHttpHandler(() => Response.json(reply));
  await expect(tronRequest(network, '/wallet/getblock', {})).rejects.toThrow(code);
});

// Signs, fractions and exponents are refused in either type, and 2^53 because a number of that
// size is no longer exact.
test.each([-1, 1.5, 2 ** 53, '-1', '1e3', '', null])('%p is no amount', (value) => {
  expect(() => tronUint(value)).toThrow('TRON_RPC_INVALID_INTEGER');
});

describe('confirmations', () => {
  const hash = 'ab'.repeat(32);
  // A TRX payment that went through; the rows below each change one thing in it.
  const info = { id: hash, blockNumber: 7, fee: 5, receipt: { result: 'SUCCESS' } };

  // The second row keeps a receipt that says SUCCESS, so the outer `result` must be able to
  // overrule it.
  test.each([
    ['success', info, TxStatus.SUCCESS],
    ['a failed result', { ...info, result: 'FAILED' }, TxStatus.FAILED],
    ['no energy left', { ...info, receipt: { result: 'OUT_OF_ENERGY' } }, TxStatus.FAILED],
    ['a token that returned false', { ...info, contractResult: ['0'.repeat(64)] }, TxStatus.FAILED],
  ])('%s', async (_, reply, status) => {
    setHttpHandler(() => Response.json(reply));
    expect(await readTronConfirmation(network, hash)).toEqual({
      status,
      blockNumber: 7n,
      gasUsed: 5n,
    });
  });

  test("another transaction's receipt is refused", async () => {
    // Without this check a node could confirm one payment with the receipt of another.
    setHttpHandler(() => Response.json({ ...info, id: 'cd'.repeat(32) }));
    await expect(readTronConfirmation(network, hash)).rejects.toThrow('TRON_RECEIPT_INVALID');
  });

  // `undefined` means that the outcome is unknown, which callers must not take for a failure.
  test('a payment that no block holds stays open at the deadline', async () => {
    jest.useFakeTimers();
    const confirmation = confirmTronTxInfo(network, hash, 12_000);
    await jest.advanceTimersByTimeAsync(12_000);
    expect(await confirmation).toBeUndefined();
    // Shows that the wait polls at intervals and stops at the deadline.
    expect(httpRequests).toHaveLength(3);
    jest.useRealTimers();
  });
});
