/*
 * Runs whole swaps against a test chain and breaks them at chosen points, to show that a trade is
 * carried out once or not at all. Faults are injected in two places: the secure store, where the
 * app "ends" after a given write, and the HTTP handler, where an answer gets lost. After each
 * fault the connection is restored, `settle` plays the user's recovery, and the number of swaps on
 * chain is compared with the outcome reported. A further swap must then go through, which shows
 * that no leftover record blocks the address.
 */
import '../testing/routerSettings';
import { setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore, secureItems } from '@/platform/secure-store/secureStore.node';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { listSwapPendingHashes } from '../listSwapPendingHashes';
import { createInstruction, PIN, type SwapBench, startSwapBench } from '../testing/swapBench';
import { clearSettledSwapTransaction } from './clearSettledSwapTransaction';
import { executeBitgetSwap } from './executeBitgetSwap';
import { rebroadcastSwapTransaction } from './rebroadcastSwapTransaction';
import { resumeSwapTransaction } from './resumeSwapTransaction';
import { reviewBitgetSwap } from './reviewBitgetSwap';
import type { SwapOutcome } from './swapOutcome';

let bench: SwapBench;

beforeEach(async () => {
  resetSecureStore();
  bench = await startSwapBench();
});

afterEach(() => jest.restoreAllMocks());

/**
 * Reviews and executes under one send lock, and returns the records in the order they were
 * reported. If the swap throws, the records gathered so far are lost to the caller, so the fault
 * tests rely on `settle` instead.
 */
async function swap(paid: 'coin' | 'token'): Promise<SwapOutcome[]> {
  const { scope } = bench;
  const records: SwapOutcome[] = [];
  await withEvmSendLock(scope, async (turn) =>
    executeBitgetSwap({
      scope,
      turn,
      review: await reviewBitgetSwap(scope, createInstruction(paid)),
      renewInstruction: async () => createInstruction(paid),
      authenticate: (run) => run({ kind: 'pin', credential: PIN }),
      onPhase: () => {},
      onRecord: (record) => records.push(record),
    }),
  );
  return records;
}

/** What the user does after a swap that ended badly: look, send again if need be, and look again. */
async function settle(): Promise<SwapOutcome | null> {
  const { scope } = bench;
  const found = await resumeSwapTransaction(scope);
  // Nothing is sent again when no record was found, when it has no hash, or when the outcome
  // already asks for a new quote.
  if (!found?.txHash || found.requiresRequote) return found;
  const args = { expectedTxHash: found.txHash, allowExpired: true };
  await withEvmSendLock(scope, (turn) => rebroadcastSwapTransaction(scope, args, turn));
  return resumeSwapTransaction(scope);
}

/**
 * Points the handler back at the test chain after a test has replaced it.
 */
const isConnected = () => setHttpHandler((_url, init) => bench.chain.handle(String(init.body)));

test('a coin is swapped at once, and nothing stays behind', async () => {
  const records = await swap('coin');
  expect(records).toMatchObject([{ action: 'swap', status: 'pending' }]);
  const outcome = await resumeSwapTransaction(bench.scope);
  expect(outcome).toMatchObject({
    status: 'confirmed',
    txHash: records[0]?.txHash,
    receipt: { txValue: '1000000', logs: [expect.anything()] },
  });
  // Spaces and capitals are deliberate: clearing trims and lower-cases the hash before it
  // compares.
  await clearSettledSwapTransaction(bench.scope, ` ${outcome?.txHash?.toUpperCase()} `);
  // Covers the journal and the barrier, which share this prefix; the barrier is removed only once
  // its stage is "resolved".
  expect([...secureItems.keys()].filter((key) => key.startsWith('native_swap'))).toEqual([]);
});

test('a token is approved first', async () => {
  const records = await swap('token');
  expect(records).toMatchObject([{ action: 'approve' }, { action: 'swap', status: 'pending' }]);
  expect(await bench.countSwaps()).toBe(1);
});

test.each(['srcToken', 'dstToken'] as const)(
  'no trade is reviewed whose %s has other decimals on chain than the service says',
  async (side) => {
    // The source side is tested with a token payment, since the native coin has no contract to
    // read decimals from.
    const { quote, ...instruction } = createInstruction(side === 'srcToken' ? 'token' : 'coin');
    const misquoted = { ...quote, [side]: { ...quote[side], decimals: 8 } };
    const review = reviewBitgetSwap(bench.scope, { ...instruction, quote: misquoted });
    await expect(review).rejects.toThrow('SWAP_INVALID_RESPONSE');
  },
);

test.each([
  [1, 'the intent', 'failed', 0],
  [2, 'the signed transaction', 'failed', 0],
  [3, 'the barrier', 'failed', 0],
  [4, 'the last mark before it sends', 'confirmed', 1],
  [5, 'the mark after it sent', 'confirmed', 1],
])(
  'an app that ends after write %i, %s, never swaps twice',
  async (writes, _name, status, swaps) => {
    const { set } = secureStore;
    // Counts the writes that still succeed. With 3, the first two pass, the third is stored and
    // then throws, and later ones throw without being stored.
    let left = writes;
    jest.spyOn(secureStore, 'set').mockImplementation(async (...item) => {
      if (left > 0) await set(...item);
      left -= 1;
      if (left > 0) return;
      // The connection is cut before the throw, so code that catches the error can't reach the
      // node either.
      setHttpHandler(() => Promise.reject(new Error('ENDED')));
      throw new Error('ENDED');
    });
    await swap('coin').catch(() => undefined);
    jest.restoreAllMocks();
    isConnected();

    // After writes 1 to 3 the swap is given up as failed. After write 4 nothing has been sent yet,
    // but the signed transaction may have been, so `settle` sends that same one and it confirms.
    expect(await settle()).toMatchObject({ status, requiresRequote: true });
    expect(await bench.countSwaps()).toBe(swaps);
    expect(await listSwapPendingHashes(bench.scope)).toEqual([]);
    await swap('coin');
    expect(await bench.countSwaps()).toBe(swaps + 1);
  },
);

test.each([
  ['coin', 'any', /./],
  ['token', "a sent transaction's", /eth_sendRawTransaction|eth_getTransactionReceipt/],
] as const)(
  'paying with a %s, there is one swap or none when %s answer is lost',
  async (paid, _name, counted) => {
    let snapshot = await bench.chain.request('evm_snapshot');
    // Each pass loses one answer further on. The loop ends by itself: if a run makes five counted
    // requests, passes one to five lose one each, and the sixth loses none and breaks out.
    for (let lost = 1; ; lost++) {
      let asked = 0;
      setHttpHandler(async (_url, init) => {
        const body = String(init.body);
        // The chain handles the request before its answer is dropped, so a transaction can be
        // mined although the sender sees a network failure.
        const answer = await bench.chain.handle(body);
        if (!counted.test(body)) return answer;
        asked += 1;
        if (asked === lost) throw new TypeError('Network request failed');
        return answer;
      });
      await swap(paid).catch(() => undefined);
      isConnected();
      if (asked < lost) break;

      const swapped = await bench.countSwaps();
      const found = await settle();
      // A confirmed approval is no swap: when the run stopped there, the chain must show none.
      const isSwapped = found?.action === 'swap' && found.status === 'confirmed';
      expect({ lost, swapped }).toEqual({ lost, swapped: isSwapped ? 1 : 0 });
      await swap(paid);
      expect({ lost, swapped: await bench.countSwaps() }).toEqual({ lost, swapped: swapped + 1 });
      await bench.chain.request('evm_revert', snapshot);
      resetKeyValue();
      // Reverting uses up a snapshot, so each pass takes a new one.
      snapshot = await bench.chain.request('evm_snapshot');
      for (const key of secureItems.keys()) {
        // Only the swap records go; the other secure items stay for the next pass.
        if (key.startsWith('native_swap')) secureItems.delete(key);
      }
    }
  },
);
