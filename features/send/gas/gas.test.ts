/*
 * Runs the fee estimate end to end through its one entry point, with nodes that answer in place of
 * the network. The EVM cases talk to a local test chain that gets contract code and a token
 * balance before each test, the Tron cases to a simulated node with a funded sender. Requests pass
 * through a replaceable HTTP handler, so a test can also swap in a refusal or an outage. The last
 * table checks the classifying of error messages by itself.
 */
import { Network, NetworkId } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { compileContracts } from '@/wallet/evm/testing/compileContracts';
import { RECIPIENT, SENDER, startTestChain } from '@/wallet/evm/testing/testChain';
import { privateKeyToTronAddress } from '@/wallet/tron/keys';
import { answerFetch } from '../../../tools/standin/services/tron/answerFetch';
import { createTronNode } from '../../../tools/standin/services/tron/createTronNode';
import { classifyFeeFailure } from './classifyFeeFailure';
import type { GasEstimateInput } from './estimatedGas';
import { loadEstimatedGas } from './loadEstimatedGas';

const TOKEN = '0x00000000000000000000000000000000000000aa';
const GWEI = 10n ** 9n;

const coin: GasEstimateInput = {
  network: Network.OPTIMISM,
  fromAddress: SENDER.address,
  toAddress: RECIPIENT,
  contractAddress: 'NATIVE',
  decimals: 18,
  is_native: true,
  sendAmount: '1',
  gasPrice: 3n * GWEI,
  maxFeePerGas: 5n * GWEI,
  maxPriorityFeePerGas: GWEI,
};
/**
 * With 6 decimals the smallest amount of this token is 0.000001.
 */
const token = { ...coin, is_native: false, contractAddress: TOKEN, decimals: 6 };

// Outer hooks run before those inside a describe block, so this can't wipe the handler that a
// block sets up for its own tests.
beforeEach(resetHttp);

describe('on an EVM network', () => {
  beforeEach(async () => {
    const chain = await startTestChain(Network.OPTIMISM);
    const codeOf = compileContracts();
    const oracle = '0x420000000000000000000000000000000000000F';
    // The fee beyond gas is read from a contract, so its code has to exist on the chain before an
    // estimate asks for it.
    await chain.request('hardhat_setCode', oracle, codeOf('GasPriceOracle'));
    // The code has to be in place before the transaction below calls it; a call to an address
    // without code would succeed and change nothing.
    await chain.request('hardhat_setCode', TOKEN, codeOf('Token'));
    // Call arguments are words of 32 bytes, so both are padded on the left to 64 hex digits: the
    // address without its 0x, and the amount 1.
    const words = [SENDER.address.slice(2), '1'].map((word) => word.padStart(64, '0'));
    // Four bytes that choose the function, then the two words: 4 + 2 × 32 = 68 bytes.
    const data = `0x40c10f19${words.join('')}`;
    await chain.request('eth_sendTransaction', { from: SENDER.address, to: TOKEN, data });
    // Set last: the setup above talks to the chain directly, while the code under test reaches it
    // through HTTP.
    setHttpHandler((_url, init) => chain.handle(String(init.body)));
  });

  test('a coin has an estimate before anything is typed, with the fee beyond gas', async () => {
    const empty = await loadEstimatedGas({ ...coin, toAddress: '', sendAmount: '' });
    // The type is checked and not the amount, which depends on the state of the chain.
    expect(empty).toMatchObject({ kind: 'estimated', extraNativeFee: expect.any(BigInt) });
    const typed = await loadEstimatedGas(coin);
    expect(typed).toMatchObject({ kind: 'estimated', extraNativeFee: expect.any(BigInt) });
  });

  test('a token is estimated with its smallest unit until there is an amount', async () => {
    // An amount alone isn't enough for a token: without a recipient there is no estimate.
    expect(await loadEstimatedGas({ ...token, toAddress: '' })).toEqual({ kind: 'skip' });
    // The sender has exactly one unit.
    expect(await loadEstimatedGas({ ...token, sendAmount: '0.' })).toMatchObject({
      kind: 'estimated',
      extraNativeFee: expect.any(BigInt),
    });
    // 0.000002 is 2 units, one more than the sender has, so the simulated transfer reverts.
    expect(await loadEstimatedGas({ ...token, sendAmount: '0.000002' })).toMatchObject({
      kind: 'error',
      reason: 'reverted',
    });
  });

  test('missing coins are told apart from a node that is away', async () => {
    const message = 'insufficient funds for gas * price + value: have 0 want 1';
    const refusal = { jsonrpc: '2.0', id: 1, error: { code: -32000, message } };
    // Whatever is asked gets this refusal, so it doesn't matter which request of the estimate
    // comes first.
    setHttpHandler(() => Response.json(refusal));
    expect(await loadEstimatedGas(coin)).toMatchObject({ reason: 'insufficient-funds' });
    setHttpHandler(() => new Response('Bad gateway', { status: 502 }));
    expect(await loadEstimatedGas(coin)).toMatchObject({ reason: 'network-error' });
    // With the handler gone, a request fails without any response, which counts the same as the
    // 502 above.
    resetHttp();
    expect(await loadEstimatedGas(coin)).toMatchObject({ reason: 'network-error' });
  });
});

describe('on Tron', () => {
  // A byte repeated 32 times makes a private key of the right length, and two different bytes make
  // two accounts. The empty defaults just satisfy the type checker.
  const [sender = '', friend = ''] = ['5a', '5b'].map((byte) =>
    privateKeyToTronAddress(`0x${byte.repeat(32)}`),
  );
  const trx = { ...coin, network: Network.TRON, fromAddress: sender, toAddress: friend };

  beforeEach(() => {
    const node = createTronNode({ chainId: NetworkId.TRON, solidAfterMs: 0 });
    // Amounts are in sun, a millionth of a TRX, so the sender has 5 TRX.
    node.fund(sender, 5_000_000n);
    setHttpHandler(answerFetch(node.handle));
  });

  test('the whole fee is quoted, even without an amount', async () => {
    // The recipient's account doesn't exist yet.
    const quote = { kind: 'estimated', gas: 1_100_000n };
    // Without an amount 1 sun is quoted: 1 + 1,100,000 is well within 5,000,000.
    expect(await loadEstimatedGas({ ...trx, sendAmount: '' })).toEqual({
      ...quote,
      insufficientFunds: false,
    });
    // 4,000,000 for the amount and 1,100,000 for the fee make 5,100,000, more than the 5,000,000
    // there are, though the amount by itself would fit.
    expect(await loadEstimatedGas({ ...trx, sendAmount: '4' })).toEqual({
      ...quote,
      insufficientFunds: true,
    });
  });

  test('nothing is asked about a foreign address or a token without an amount', async () => {
    // The recipient here is an EVM address, which isn't one on Tron.
    expect(await loadEstimatedGas({ ...trx, toAddress: RECIPIENT })).toEqual({ kind: 'skip' });
    expect(await loadEstimatedGas({ ...trx, is_native: false, sendAmount: ' ' })).toEqual({
      kind: 'skip',
    });
    // Both skips are decided from the input, before any request goes out.
    expect(httpRequests).toEqual([]);
  });
});

test('a chain without transfers is unsupported', async () => {
  expect(await loadEstimatedGas({ ...coin, network: Network.BTC })).toEqual({
    kind: 'unsupported',
  });
});

// What a contract says while reverting doesn't count: "insufficient funds" after "execution
// reverted" is still a revert.
test.each([
  ['execution reverted: ERC20: transfer amount exceeds balance', 'reverted'],
  ['execution reverted: insufficient funds', 'reverted'],
  ['TRON execution reverted', 'reverted'],
  ['gas required exceeds allowance (0)', 'insufficient-funds'],
  ['TRON_RPC_HTTP_503', 'network-error'],
  ['The operation timed out.', 'network-error'],
  ['TRON_FEE_LIMIT_UNAVAILABLE', 'unavailable'],
])('"%s" counts as %s', (message, reason) => {
  expect(classifyFeeFailure(new Error(message))).toBe(reason);
});
