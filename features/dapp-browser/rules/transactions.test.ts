/*
 * Follows a page's transaction from reading its numbers to its place in the history. Gas and
 * simulation are tried against a local test chain that answers the HTTP requests, while fee state,
 * fee choice and summary are worked out from fixed values. Only the history's database write is
 * mocked, so the recording test can make it fail.
 */
import { encodeFunctionData, erc20Abi } from 'viem';
import { Network } from '@/config/network';
import { insertTx } from '@/payments/sent/txRecords';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { compileContracts } from '@/wallet/evm/testing/compileContracts';
import { SENDER, startTestChain } from '@/wallet/evm/testing/testChain';
import { estimateDappTransactionGas } from './dappGasEstimate';
import {
  applyDappTransactionFeeSelection,
  resolveDappTransactionFeeState,
} from './dappTransactionFee';
import { inspectDappTransaction } from './inspectDappTransaction';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';
import { recordDappTransaction } from './recordDappTransaction';
import { resolveDappTransactionSummary } from './resolveDappTransactionSummary';

// Jest lifts this call above the imports, so the module under test gets the mock as well.
jest.mock('@/payments/sent/txRecords', () => ({ insertTx: jest.fn(async () => 'id') }));

const TO = `0x${'cd'.repeat(20)}` as const;
const TOKEN = `0x${'0a'.repeat(20)}`;
const GWEI = 10n ** 9n;

/**
 * The second parameter is there to show that changing the transaction leaves what follows it
 * alone.
 */
const send = (transaction: unknown, network = Network.ETHEREUM) => ({
  method: 'eth_sendTransaction',
  params: [transaction, 'rest'],
  network,
});

// 2 ** 53 is one past the largest safe integer, so it may already have been rounded and is
// refused. "0x" has no digits, and " 1" fails because of its space.
test.each([
  ['0x1f', 31n],
  ['0X1F', 31n],
  ['42', 42n],
  [7, 7n],
  ...[-5, 2 ** 53, -1n, '-1', '1.5', '0x', ' 1', '', null, {}].map((value) => [value, undefined]),
])('the quantity %p reads %p', (value, quantity) => {
  expect(parseDappRpcQuantity(value)).toBe(quantity);
});

describe('asking the chain', () => {
  // Starts a fresh chain, puts contract code at the two addresses and clears the request log. It
  // must run before a test asks anything.
  const open = async (network: Network) => {
    const chain = await startTestChain(network);
    const codeOf = compileContracts();
    await chain.request('hardhat_setCode', TOKEN, codeOf('Token'));
    const oracle = '0x420000000000000000000000000000000000000F';
    await chain.request('hardhat_setCode', oracle, codeOf('GasPriceOracle'));
    resetHttp();
    // The URL is ignored, so this one chain answers for whichever network a request names.
    setHttpHandler((_url, init) => chain.handle(String(init.body)));
  };
  // These transactions mostly name no sender, so the fallback is the chain's own test account.
  const estimate = (transaction: object, network: Network) =>
    estimateDappTransactionGas({
      request: send({ to: TO, ...transaction }, network),
      fallbackFrom: SENDER.address,
    });

  test('a fee costs at most three requests, four where data is paid for, and none if the page chose it', async () => {
    await open(Network.OPTIMISM);
    expect(await estimate({ value: '0x1', data: '0x' }, Network.ETHEREUM)).toEqual({
      gas: expect.any(BigInt),
      extraNativeFee: 0n,
      maxFeePerGas: expect.any(BigInt),
      maxPriorityFeePerGas: expect.any(BigInt),
    });
    expect(httpRequests.length).toBeLessThanOrEqual(3);
    // Emptying the log makes the next count start from zero; otherwise the requests of the first
    // estimate would be added to it.
    httpRequests.length = 0;
    // If no estimate comes back, the fee is undefined and the next check fails, instead of the
    // destructuring.
    const { extraNativeFee } = (await estimate({}, Network.OPTIMISM)) ?? {};
    expect(extraNativeFee).toBeGreaterThan(0n);
    expect(httpRequests.length).toBeLessThanOrEqual(4);
    httpRequests.length = 0;
    // 0x5208 is 21000. With both the limit and the price given, nothing is left to ask the chain.
    const chosen = { gas: '0x5208', gasPrice: '0x1' };
    expect(await estimate(chosen, Network.BSC)).toEqual({ gas: 21000n, extraNativeFee: 0n });
    expect(httpRequests).toEqual([]);
  });

  test('a limit that is too low is refused only where the estimate must be asked', async () => {
    await open(Network.ARBITRUM);
    // 0x5207 is 20999, one less than a plain transfer needs. On Ethereum it is taken as given, but
    // on Arbitrum it is held against the estimate and rejected.
    const low = { gas: '0x5207', gasPrice: '0x1' };
    expect(await estimate(low, Network.ETHEREUM)).toMatchObject({ gas: 20999n });
    await expect(estimate(low, Network.ARBITRUM)).rejects.toThrow(
      'Requested gas limit is below the network estimate',
    );
    // Data that isn't hex gives no estimate at all, and doesn't throw.
    expect(await estimate({ data: 'word' }, Network.ETHEREUM)).toBeUndefined();
  });

  test('a transaction is tried without being sent', async () => {
    await open(Network.ETHEREUM);
    const transfer = encodeFunctionData({
      abi: erc20Abi,
      functionName: 'transfer',
      args: [TO, 1n],
    });
    const inspect = (transaction: object) =>
      inspectDappTransaction(send({ from: SENDER.address, ...transaction }));
    // No code was placed at this address, so it counts as an account.
    expect(await inspect({ to: TO })).toEqual({ destination: 'account', simulation: 'success' });
    // The sender has none of the tokens.
    expect(await inspect({ to: TOKEN, data: transfer })).toEqual({
      destination: 'contract',
      simulation: 'reverted',
    });
    // Without a valid address there is nothing to look up or simulate, which must not pass for a
    // success or a revert.
    expect(await inspect({ to: 'nobody' })).toEqual({
      destination: 'unknown',
      simulation: 'unavailable',
    });
  });
});

/**
 * 100,000 gas at 1 gwei is 10^14 wei, the 0.000100 ETH that the table starts from.
 */
const estimated = {
  gas: 100_000n,
  extraNativeFee: 0n,
  maxFeePerGas: GWEI,
  maxPriorityFeePerGas: 1n,
};

test.each([
  ['the estimate', {}, '0.000100 ETH', { gasLimitFromRequest: false, gasPrice: undefined }],
  ['no limit in "0x0"', { gas: '0x0' }, '0.000100 ETH', { gasLimit: 100_000n }],
  ['a limit', { gasLimit: '500' }, '0.000001 ETH', { gasLimitFromRequest: true }],
  ['a gas price', { gasPrice: '0x1' }, '0.000000 ETH', { maxFeePerGas: undefined }],
  ['a maximum', { maxFeePerGas: 2n * GWEI }, '0.000200 ETH', { maxPriorityFeePerGas: undefined }],
])('with %s from the page the fee is known', (_, transaction, costStr, state) => {
  expect(resolveDappTransactionFeeState(send(transaction), estimated)).toMatchObject({
    costStr,
    ...state,
  });
});

// Fields of the other fee kind must go, and the type must follow: "0x2" with a maximum fee, "0x0"
// with a gas price. The page's gas limit stays.
test('the user’s fee takes the place of the page’s, whatever kind that was', () => {
  const pay = { to: TO, gas: '0x1' };
  const pick = (transaction: object, prices: object) =>
    applyDappTransactionFeeSelection(send(transaction), prices).params;
  expect(pick({ ...pay, gasPrice: '0x9' }, { maxFeePerGas: 16n })).toEqual([
    { ...pay, maxFeePerGas: '0x10', type: '0x2' },
    'rest',
  ]);
  const eip1559 = { ...pay, maxFeePerGas: '0x9', maxPriorityFeePerGas: '0x9', type: '0x2' };
  // A price of 0n is a choice too, so it must not be taken for a missing one because it is falsy.
  expect(pick(eip1559, { gasPrice: 0n })).toEqual([
    { ...pay, gasPrice: '0x0', type: '0x0' },
    'rest',
  ]);
  // With no choice made, the page's own fee is left as it was.
  expect(pick(eip1559, {})).toEqual([eip1559, 'rest']);
});

const transferData = encodeFunctionData({
  abi: erc20Abi,
  functionName: 'transfer',
  args: [TO, 25n],
});
/**
 * The address is in capitals after "0x", so the token is found only if the comparison ignores
 * case.
 */
const token = {
  network: Network.ETHEREUM,
  address: TOKEN.toUpperCase().replace('0X', '0x'),
  decimals: 6,
  symbol: 'USDT',
};

// The columns are the name, transaction, network, expected kind, amount and symbol. The same
// transfer appears twice: on BSC the token isn't known, so its 25 units stay unscaled and have no
// symbol.
test.each([
  [
    'a known token',
    { to: TOKEN, data: transferData },
    Network.ETHEREUM,
    'erc20_transfer',
    '0.000025',
    'USDT',
  ],
  [
    'a token of another network',
    { to: TOKEN, data: transferData },
    Network.BSC,
    'erc20_transfer',
    '25',
    null,
  ],
  ['coins', { to: TO, value: '0x0' }, Network.BSC, 'native_transfer', '0', 'BNB'],
  [
    'an unreadable amount',
    { to: TO, value: 'x', data: '0x' },
    Network.BSC,
    'native_transfer',
    null,
    'BNB',
  ],
  ['a call', { to: TO, data: '0x12345678' }, Network.BSC, 'contract_call', null, null],
  [
    'a paid call',
    { to: TO, data: '0x12345678', value: 10n ** 17n },
    Network.BSC,
    'contract_call',
    '0.1',
    'BNB',
  ],
  ['a new contract', { data: '0x60' }, Network.BSC, 'contract_call', null, null],
])('%s is told in plain terms', (_, transaction, network, kind, amount, symbol) => {
  const summary = resolveDappTransactionSummary({
    request: send(transaction, network),
    tokens: [token],
  });
  // Only the row of the unknown token expects "25", so the amount also tells which row must be
  // flagged as raw.
  expect(summary).toMatchObject({ kind, amount, symbol, amountIsRaw: amount === '25' });
});

test('a sent transaction joins the history and is followed, also when its row is lost', async () => {
  // Makes only the next write fail; later calls resolve to "id" again.
  jest.mocked(insertTx).mockRejectedValueOnce(new Error('DISK_FULL'));
  const enqueueTask = jest.fn(() => 'task');
  recordDappTransaction({
    aiTradingBetaEnabled: false,
    currentEvmAddress: SENDER.address,
    currentUrl: 'https://dapp.example/pay',
    enqueueTask,
    params: [{ to: TOKEN, value: '0xde0b6b3a7640000', data: transferData }],
    securityRequestId: 'analysis',
    selectedAccount: { id: 'account', wallet_id: 'wallet' },
    selectedNetwork: Network.BSC,
    txHash: '0x1',
    nonce: 7,
  });
  // The transaction names no sender, so the current address is stored. The method is the first ten
  // characters of the transfer's data.
  expect(insertTx).toHaveBeenCalledWith(
    expect.objectContaining({
      from_address: SENDER.address,
      to_address: TOKEN,
      value: '1',
      ext: {
        type: 'dapp_transaction',
        dappUrl: 'https://dapp.example/pay',
        nonce: 7,
        method: '0xa9059cbb',
      },
    }),
  );
  // An analysis id was passed, but with the beta off the task must not carry it.
  const task = { txHash: '0x1', network: Network.BSC };
  expect(enqueueTask).toHaveBeenCalledWith('checkTxStatus', task, 'low');
});
