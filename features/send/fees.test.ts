/** @jest-environment node */
import { Network } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import {
  calcSolanaTransferFeeLamports,
  formatEvmGasCost,
  formatEvmGasPrice,
  formatSolanaGasPrice,
} from './feeAmounts';
import { loadNetworkFee } from './loadNetworkFee';
import { useNetworkFeeStore } from './networkFeeStore';
import { updateNetworkFee } from './updateNetworkFee';

// A copy of what Node has, in a module format that Jest doesn't read.
jest.mock('text-encoding-utf-8', () => ({ TextDecoder, TextEncoder }));

const GWEI = 1_000_000_000n;
const hex = (value: bigint) => `0x${value.toString(16)}`;

beforeEach(() => {
  resetHttp();
  // The fee store is shared by the tests, so quotes left by one would show up in the next.
  useNetworkFeeStore.getState().clear();
});

/**
 * Answers by the JSON-RPC method in the request and echoes its id. A method without an entry gets
 * a reply that has no result, since JSON drops undefined.
 */
function answerRpc(results: Record<string, unknown>): void {
  setHttpHandler((_url, init) => {
    const { id, method } = JSON.parse(String(init.body));
    return Response.json({ jsonrpc: '2.0', id, result: results[method] });
  });
}

const feesOf = (network: Network) => useNetworkFeeStore.getState().networkFees[network];

test('levels are multiples of what the network asks for', async () => {
  answerRpc({
    eth_getBlockByNumber: { baseFeePerGas: hex(10n * GWEI), transactions: [] },
    eth_maxPriorityFeePerGas: hex(GWEI),
  });
  await updateNetworkFee(Network.ETHEREUM);
  // 10 gwei, a fifth more for the next blocks, and 1 gwei of priority.
  const maximum = 13n * GWEI;
  // The levels are tenths of the 13 gwei: 15.6 for slow, 20.8 for average, 26 for fast and 52 for
  // rapid. Rapid takes half the time of fast, so 12 seconds become 6.
  expect(feesOf(Network.ETHEREUM)).toMatchObject({
    slow: { maxFeePerGas: (maximum * 12n) / 10n, estimatedTime: 60, feeSymbol: 'ETH' },
    average: { maxFeePerGas: (maximum * 16n) / 10n, estimatedTime: 30 },
    fast: { maxFeePerGas: 2n * maximum, maxPriorityFeePerGas: 2n * GWEI, estimatedTime: 12 },
    rapid: { maxFeePerGas: 4n * maximum, gasPrice: 4n * maximum, estimatedTime: 6 },
    custom: { level: 'average' },
  });
});

test('BSC quotes one gas price, rounded to whole wei', async () => {
  answerRpc({ eth_gasPrice: hex(3n) });
  const { slow, average, fast, rapid } = await updateNetworkFee(Network.BSC);
  // From a base of 3, each product gets 5 added before the division by 10: 41 gives 4, 53 gives 5,
  // 65 gives 6 and 125 gives 12.
  expect([slow, average, fast, rapid].map((fee) => fee?.gasPrice)).toEqual([4n, 5n, 6n, 12n]);
  expect(rapid).toMatchObject({ maxFeePerGas: undefined, estimatedTime: 2, feeSymbol: 'BNB' });
});

// Zeros are dropped, then the entry at half the length of the sorted rest is taken: 200 of three
// fees, 300 of four. With no positive fee left, the default of 105 applies.
test.each([
  [[0, 100, 300, 200], 200n],
  [[100, 200, 300, 400], 300n],
  [[0, 0], 105n],
])('Solana priority fees %j give the price %s', async (fees, price) => {
  answerRpc({
    getRecentPrioritizationFees: fees.map((prioritizationFee, slot) => ({
      slot,
      prioritizationFee,
    })),
  });
  const { fast } = await updateNetworkFee(Network.SOLANA);
  expect(fast).toMatchObject({ gasPrice: 2n * price, maxPriorityFeePerGas: 2n * price });
});

test('Pi falls back to its usual fee', async () => {
  // Slow is 12 tenths of the base, so this figure comes from a base of 100,000.
  expect((await updateNetworkFee(Network.PI)).slow).toMatchObject({ maxFeePerGas: 120_000n });
});

test('a failed request keeps the last quotes', async () => {
  answerRpc({ eth_gasPrice: hex(GWEI) });
  expect(await loadNetworkFee({ network: Network.BSC })).toEqual({ kind: 'loaded' });
  const quoted = feesOf(Network.BSC);
  // Takes the handler away, so the second load has nobody to answer it.
  resetHttp();
  expect(await loadNetworkFee({ network: Network.BSC })).toMatchObject({ kind: 'error' });
  // Compares by identity: the failed load must neither clear the stored quotes nor write an equal
  // copy.
  expect(feesOf(Network.BSC)).toBe(quoted);
});

test('Tron has no quotes and is not asked', async () => {
  expect(await loadNetworkFee({ network: Network.TRON })).toMatchObject({
    kind: 'error',
    error: { message: 'Network fee quote unavailable' },
  });
  // The error comes from the absence of a base quote and not from a request that failed.
  expect(httpRequests).toEqual([]);
});

test('fee amounts', () => {
  expect(calcSolanaTransferFeeLamports(200_000n, 300n)).toBe(5060n);
  // A single micro-lamport of priority is rounded up to a whole lamport on top of the 5,000.
  expect(calcSolanaTransferFeeLamports(1n, 1n)).toBe(5001n);
  expect(calcSolanaTransferFeeLamports(0n, 300n)).toBe(5000n);
  expect(formatEvmGasPrice(1_500_000_000n)).toBe('1.5000 Gwei');
  // 1,500 lamports are 0.0000015 SOL, exactly half way at six digits, and half goes up.
  expect(formatSolanaGasPrice(1_500n)).toBe('0.000002 SOL');
  expect(formatEvmGasCost(420_000_000_000_000n)).toBe('0.000420');
  expect(formatEvmGasCost(undefined)).toBe('-');
});
