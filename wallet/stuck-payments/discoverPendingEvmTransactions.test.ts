/*
 * Runs the discovery against a local test chain whose transactions wait until a test mines them.
 * Two helpers change what the HTTP layer answers: one adds a second chain behind its own URL, the
 * other swaps in a pool answer. Both pass the remaining requests on to the world that is built
 * before each test, so the world must stand first.
 */
import type { Hex } from 'viem';
import { getSecondRpcUrl } from '@/config/chainAddresses';
import { setHttpHandler } from '@/platform/http/http.node';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from '@/wallet/evm/testing/testChain';
import { discoverPendingEvmTransactions } from './discoverPendingEvmTransactions';
import { GWEI, pay, type StuckPayments, startStuckPayments } from './testing/stuckPayments';

jest.mock('@/config/chainAddresses', () => ({
  ...jest.requireActual('@/config/chainAddresses'),
  getSecondRpcUrl: jest.fn(),
}));

const UNKNOWN: Hex = `0x${'ab'.repeat(32)}`;
const SECOND_NODE = 'https://second.example';

let world: StuckPayments;

beforeEach(async () => {
  // The mock keeps its last return value, so a second node set by one test could otherwise show up
  // in the next.
  jest.mocked(getSecondRpcUrl).mockReturnValue(undefined);
  world = await startStuckPayments();
});

const discover = (...knownHashes: string[]) =>
  discoverPendingEvmTransactions({ ...world.scope, knownHashes });

/** A node that knows other transactions of the same account. */
async function addSecondNode(chainOf = world.scope.network): Promise<TestChain> {
  const second = await startTestChain(chainOf);
  // Without automatic mining, what is sent to this node waits instead of going into a block at
  // once.
  await second.request('evm_setAutomine', false);
  jest.mocked(getSecondRpcUrl).mockReturnValue(SECOND_NODE);
  setHttpHandler((url, init) =>
    url.startsWith(SECOND_NODE) ? second.handle(String(init.body)) : world.handle(url, init),
  );
  return second;
}

/** Puts an answer in the place of the node's own, which has no such question. */
const answerPoolWith = (content: unknown) =>
  setHttpHandler(async (url, init) => {
    const answers = await (await world.handle(url, init)).json();
    const asked: { id: number; method: string }[] = JSON.parse(String(init.body));
    // Calls arrive as a batch, so the pool question is found by its method and its id picks the
    // answer to replace; the others keep the node's own.
    const id = asked.find(({ method }) => method === 'txpool_contentFrom')?.id;
    return Response.json(
      answers.map((answer: { id: number }) =>
        answer.id === id ? { jsonrpc: '2.0', id, result: content } : answer,
      ),
    );
  });

test('tells what waits from what is mined, unknown or of another kind', async () => {
  const mined = await world.pay();
  await world.mine();
  const second = await world.pay({ type: 'eip2930', nonce: 2 });
  const first = await world.pay({ type: 'eip1559', gasPrice: undefined, maxFeePerGas: 9n * GWEI });
  // The mined hash lands in no list, as it has a receipt. With nonce 0 mined and 1 and 2 waiting,
  // the two counts read 1 and 3.
  expect(
    await discover(mined, first.toUpperCase().replace('X', 'x'), second, UNKNOWN),
  ).toMatchObject({
    address: SENDER.address,
    latestNonce: 1,
    pendingNonce: 3,
    items: [{ hash: first, nonce: 1, type: 'eip1559', to: RECIPIENT, value: 1n, input: '0x' }],
    poolAvailable: false,
    notFoundHashes: [UNKNOWN],
    unsupportedHashes: [second],
    conflictingNonces: [],
  });
});

test('asks the second node for what the first one has forgotten, and joins one nonce', async () => {
  const second = await addSecondNode();
  const cheap = await world.pay();
  const dear = await pay(second, { gasPrice: 5n * GWEI });
  const joined = { hash: dear, candidateHashes: [cheap, dear] };
  expect(await discover(cheap, dear)).toMatchObject({ items: [joined], conflictingNonces: [] });

  // Dropping the dear one frees its nonce on the second node for a payment of another value, which
  // differs in more than its fee and so conflicts.
  await second.request('hardhat_dropTransaction', dear);
  const other = await pay(second, { value: 2n });
  expect(await discover(cheap, other)).toMatchObject({
    items: [{ hash: cheap }],
    conflictingNonces: [0],
  });
});

test('trusts no second node of another chain', async () => {
  await addSecondNode('ETHEREUM' as never);
  await expect(discover(UNKNOWN)).rejects.toThrow('RECOVERY_CHAIN_MISMATCH');
});

test("reads the node's pool, however deep it nests", async () => {
  const payment = await world.pay();
  const content = {
    pending: { 0: { hash: payment, input: { hash: UNKNOWN } } },
    queued: { a: {} },
  };
  answerPoolWith(content);
  expect(await discover()).toMatchObject({ poolAvailable: true, items: [{ hash: payment }] });
  const hashes = Array.from({ length: 101 }, (_, i) => ({
    hash: `0x${String(i).padStart(64, '0')}`,
  }));
  answerPoolWith({ pending: {}, queued: hashes });
  await expect(discover()).rejects.toThrow('RECOVERY_POOL_TOO_LARGE');
});

test('takes 100 known hashes and no more', async () => {
  // The count is taken before duplicates are merged: 100 copies pass and give one result, while
  // 101 copies of the same hash are refused.
  expect((await discover(...Array(100).fill(UNKNOWN))).notFoundHashes).toEqual([UNKNOWN]);
  await expect(discover(...Array(101).fill(UNKNOWN))).rejects.toThrow('RECOVERY_HASH_INVALID');
});
