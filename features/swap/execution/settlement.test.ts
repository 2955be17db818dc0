/*
 * Follows swaps to their end against a test chain, with the HTTP handler between app and node
 * altered to lose, forge or change single answers. Covered are lost and replaced transactions, a
 * nonce spent elsewhere, a full storage, another user's barrier and the balance told in the
 * receipt. Tests that need a waiting transaction switch automatic mining off and mine by hand. The
 * storage and the bench are set up anew for each test.
 */
import '../testing/routerSettings';
import { type Hex, keccak256 } from 'viem';
import { advanceClock } from '@/platform/clock/clock.node';
import { setHttpHandler } from '@/platform/http/http.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import { replaceAlone } from '@/wallet/stuck-payments/testing/stuckPayments';
import { listSwapPendingHashes } from '../listSwapPendingHashes';
import { createInstruction, PIN, type SwapBench, startSwapBench } from '../testing/swapBench';
import { executeBitgetSwap } from './executeBitgetSwap';
import { rebroadcastSwapTransaction } from './rebroadcastSwapTransaction';
import { resumeSwapTransaction } from './resumeSwapTransaction';
import { reviewBitgetSwap } from './reviewBitgetSwap';

let bench: SwapBench;

beforeEach(async () => {
  resetSecureStore();
  bench = await startSwapBench();
});

const authentication = { kind: 'pin', credential: PIN } as const;

/**
 * Reviews and executes one swap inside a single send turn. The hash is the last one that the
 * execution recorded, or an empty text if none was.
 */
async function swap(scope = bench.scope): Promise<Hex> {
  let hash = '';
  await withEvmSendLock(scope, async (turn) =>
    executeBitgetSwap({
      scope,
      turn,
      review: await reviewBitgetSwap(scope, createInstruction('coin')),
      renewInstruction: async () => createInstruction('coin'),
      authenticate: (run) => run(authentication),
      onPhase: () => {},
      onRecord: ({ txHash }) => {
        hash = txHash ?? '';
      },
    }),
  );
  return hash as Hex;
}

/** Signs a swap that never reaches a node. */
async function swapIntoNothing(): Promise<void> {
  // The network error matches none of the final refusals, so the swap ends as 'unknown' with its
  // record and barrier kept. Other requests still reach the chain.
  setHttpHandler(async (_url, init) => {
    const body = String(init.body);
    if (body.includes('eth_sendRawTransaction')) throw new TypeError('Network request failed');
    return bench.chain.handle(body);
  });
  await swap();
  setHttpHandler((_url, init) => bench.chain.handle(String(init.body)));
}

async function payFromAnotherDevice(): Promise<void> {
  // A plain payment of the smallest amount with 21,000 gas. The chain never saw the lost swap, so
  // this payment takes the nonce that the swap was signed for.
  const payment = { from: SENDER.address, to: RECIPIENT, value: '0x1', gas: '0x5208' };
  await bench.chain.request('eth_sendTransaction', payment);
}

// The second case waits 48 hours. That is past the 24 hours after expiry in which a missing
// receipt still counts as proof of failure.
test.each([
  ['failed', 0],
  ['unknown', 2 * 24 * 60 * 60 * 1000],
])('a swap whose nonce went to another device ends as %s after %i ms', async (status, later) => {
  await swapIntoNothing();
  const open = { status: 'unknown', requiresRequote: false };
  expect(await resumeSwapTransaction(bench.scope)).toMatchObject(open);
  await payFromAnotherDevice();
  // A single block may still be taken back.
  expect(await resumeSwapTransaction(bench.scope)).toMatchObject(open);
  expect(await listSwapPendingHashes(bench.scope)).toHaveLength(1);

  // Ten more blocks bury the payment deep enough for the nonce to count as spent for good.
  await bench.chain.request('hardhat_mine', '0xa');
  advanceClock(later);
  expect(await listSwapPendingHashes(bench.scope)).toEqual([]);
  expect(await resumeSwapTransaction(bench.scope)).toMatchObject({ status, requiresRequote: true });
  // A settled swap bars nothing, so a new one goes through. It is the one swap counted, since the
  // lost one never reached the chain.
  await swap();
  expect(await bench.countSwaps()).toBe(1);
});

test('a swap that succeeded is never failed, even where one of many nodes lags behind', async () => {
  const { chain, scope } = bench;
  await swap();
  await chain.request('hardhat_mine', '0xa');
  setHttpHandler((_url, init) => {
    const body = String(init.body);
    // Receipt requests are changed to ask for a hash that the chain doesn't know, while requests
    // with the transaction count pass untouched. The nonce then looks spent with no receipt to
    // show for it, which must not be read as a failure.
    const isLagging = !body.includes('eth_getTransactionCount');
    const unknown = `0x${'00'.repeat(32)}`;
    return chain.handle(
      isLagging ? body.replace(/(Receipt","params":\[")0x\w{64}/, `$1${unknown}`) : body,
    );
  });
  expect(await resumeSwapTransaction(scope)).toMatchObject({ status: 'pending' });
});

test('a swap is seen to end though the storage has filled up since', async () => {
  await swap();
  // Writing fails while the outcome is read, yet the outcome must still come through. Saving works
  // again before the second swap, which has to write its journal.
  const set = jest.spyOn(secureStore, 'set').mockRejectedValue(new Error('Full'));
  expect(await resumeSwapTransaction(bench.scope)).toMatchObject({ status: 'confirmed' });
  set.mockRestore();
  await swap();
  expect(await bench.countSwaps()).toBe(2);
});

test('a swap that one node took and lost can be sent again at once', async () => {
  const { chain, scope } = bench;
  setHttpHandler((_url, init) => {
    const { id, method, params } = JSON.parse(String(init.body));
    // The node answers with the right hash, as if it had accepted the transaction, but never hands
    // it to the chain. The swap is journalled as submitted while none is counted.
    return method === 'eth_sendRawTransaction'
      ? Response.json({ jsonrpc: '2.0', id, result: keccak256(params[0]) })
      : chain.handle(String(init.body));
  });
  const expectedTxHash = await swap();
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  expect(await bench.countSwaps()).toBe(0);
  // Expired terms are allowed so that the result doesn't depend on how long the quote lasts.
  await withEvmSendLock(scope, (turn) =>
    rebroadcastSwapTransaction(scope, { expectedTxHash, allowExpired: true }, turn),
  );
  expect(await bench.countSwaps()).toBe(1);
});

test('a lost swap that is sent again drives no payment out of the pool', async () => {
  const { chain, scope } = bench;
  await swapIntoNothing();
  // Without automatic mining the payment waits in the pool at the lost swap's nonce. The next
  // nonce is then ahead of the mined one while the swap itself is unknown, and the resend must
  // stop.
  await chain.request('evm_setAutomine', false);
  await payFromAnotherDevice();
  const expectedTxHash = (await resumeSwapTransaction(scope))?.txHash ?? '';
  await expect(
    withEvmSendLock(scope, (turn) =>
      rebroadcastSwapTransaction(scope, { expectedTxHash, allowExpired: true }, turn),
    ),
  ).rejects.toThrow('RECOVERY_NONCE_BLOCKED');
});

test.each([
  ['accelerate', 'confirmed', 1],
  ['cancel', 'failed', 0],
] as const)(
  'a swap that was replaced twice, at last by "%s", is %s',
  async (action, status, swaps) => {
    const { chain, scope } = bench;
    await chain.request('evm_setAutomine', false);
    let hash = await swap();
    // Each replacement is quoted for the hash of the one before it. The journal is left with the
    // first hash, so the outcome has to find the last one by itself.
    for (const step of ['accelerate', action] as const) {
      const quote = await quoteEvmRecovery(scope, hash, step);
      hash = (await replaceAlone({ scope, quote, authentication })).txHash;
    }
    expect(await resumeSwapTransaction(scope)).toMatchObject({ status: 'pending' });
    await chain.request('evm_mine');
    const outcome = await resumeSwapTransaction(scope);
    expect(outcome).toMatchObject({ status, txHash: hash, requiresRequote: true });
    // A cancelled swap still reports the hash that won, but it has no amounts and so no receipt.
    expect(outcome?.receipt?.txValue).toBe(swaps ? '1000000' : undefined);
    expect(await bench.countSwaps()).toBe(swaps);
    expect(await listSwapPendingHashes(scope)).toEqual([]);
  },
);

test("another user's open swap bars the address, and its end sets it free", async () => {
  const { chain, scope } = bench;
  // The same address under another user: the journal is separate, the barrier is shared. The first
  // user sees that something is open, but not its hash or action.
  const other = { ...scope, userId: 'other' };
  await chain.request('evm_setAutomine', false);
  const hash = await swap(other);
  expect(await resumeSwapTransaction(scope)).toEqual({ status: 'unknown', requiresRequote: false });
  expect(await listSwapPendingHashes(scope)).toEqual([hash]);
  await chain.request('evm_mine');
  // Once mined, the other's barrier is resolved and this user has no record to follow. The other
  // user's own journal stays and still tells the result.
  expect(await resumeSwapTransaction(scope)).toBeNull();
  expect(await resumeSwapTransaction(other)).toMatchObject({ status: 'confirmed' });
});

async function readCoinBefore(): Promise<string | undefined> {
  return (await resumeSwapTransaction(bench.scope))?.receipt?.nativeBalanceBefore;
}

test.each([
  ['from', SENDER.address, RECIPIENT],
  ['to', RECIPIENT, SENDER.address],
])(
  'coins that another payment %s the owner moved in its block aren’t taken for the swap’s',
  async (_direction, from, to) => {
    const { chain } = bench;
    await swap();
    // Alone in its block, the swap has a known balance before it. This shows that the missing
    // value further down comes from the second payment.
    expect(await readCoinBefore()).toEqual(expect.any(String));
    // The node has to send for the recipient in one of the cases, so it is allowed to act for that
    // address, which gets 10^18 units, one whole coin.
    await chain.request('hardhat_impersonateAccount', RECIPIENT);
    await chain.request('hardhat_setBalance', RECIPIENT, '0xde0b6b3a7640000');
    // Swap and payment must land in the same block: with automatic mining each would get its own.
    await chain.request('evm_setAutomine', false);
    await swap();
    await chain.request('eth_sendTransaction', { from, to, value: '0x1', gas: '0x5208' });
    await chain.request('evm_mine');
    expect(await readCoinBefore()).toBeUndefined();
  },
);

// The first change turns off the flag that asks for whole transactions in a block. The second asks
// for block 16,777,215, far beyond the end of the test chain. Either way the balance can't be
// told, while the amount still can.
test.each([
  ['only the hashes of its payments', (body: string) => body.replace(',true]', ',false]')],
  ['no block', (body: string) => body.replace(/("params":\[)"0x\w+",true/, '$1"0xffffff",true')],
])('a node that gives %s leaves the swap’s coins untold', async (_what, ask) => {
  await swap();
  setHttpHandler((_url, init) => bench.chain.handle(ask(String(init.body))));
  expect(await resumeSwapTransaction(bench.scope)).toMatchObject({
    status: 'confirmed',
    receipt: { txValue: '1000000', nativeBalanceBefore: undefined },
  });
});

test('a swap whose place is taken says so, and can be confirmed again', async () => {
  setHttpHandler((_url, init) => {
    // This refusal is final: the record goes back to 'signed' and the error carries the app's own
    // code. The next swap therefore finds nothing in its way.
    const { method, id } = JSON.parse(String(init.body));
    const error = { code: -32000, message: 'replacement transaction underpriced' };
    return method === 'eth_sendRawTransaction'
      ? Response.json({ jsonrpc: '2.0', id, error })
      : bench.chain.handle(String(init.body));
  });
  await expect(swap()).rejects.toThrow('RECOVERY_NONCE_BLOCKED');
  setHttpHandler((_url, init) => bench.chain.handle(String(init.body)));
  await swap();
  expect(await bench.countSwaps()).toBe(1);
});
