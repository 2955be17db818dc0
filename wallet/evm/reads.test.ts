/*
 * Runs the reading side of the EVM code against a local chain: balances, token information, the
 * kind of an address, the fee beyond gas and confirmations. Before each test the chain gets two
 * token contracts and a sender with known amounts, and the HTTP handler passes the client's
 * requests on to it. Calling resetHttp in the middle of a test takes that handler away, which
 * stands for a node out of reach. Several tests count the HTTP requests, because the number of
 * round trips is part of what they check.
 */
import { Network, TxStatus } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { estimateEvmAdditionalFee } from './additionalFee';
import { getErc20Balance, getETHBalance } from './balances';
import { MULTICALL_ADDRESS } from './chain';
import { createEvmClient, type EvmClient } from './client';
import { confirmEvmTxInfo } from './confirmation';
import { inspectEvmAddress } from './inspectAddress';
import { readManyBalances } from './readManyBalances';
import { compileContracts } from './testing/compileContracts';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from './testing/testChain';
import { getErc20Info } from './tokenInfo';

const TOKEN = '0x00000000000000000000000000000000000000AA';
const EARLY_TOKEN = '0x00000000000000000000000000000000000000bb';
const NOBODY = '0x00000000000000000000000000000000000000CC';
const network = Network.OPTIMISM;

let codeOf: (name: string) => string;
let chain: TestChain;

beforeAll(() => {
  // Compiled once for all tests; each test only places the finished code at an address.
  codeOf = compileContracts();
});

beforeEach(async () => {
  resetHttp();
  chain = await startTestChain(network);
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  await chain.request('hardhat_setCode', TOKEN, codeOf('Token'));
  await chain.request('hardhat_setCode', EARLY_TOKEN, codeOf('EarlyToken'));
  // Call data put together by hand: the selector, then address and amount, each padded to 32
  // bytes. At 6 decimals the 2,500,000 base units read as 2.5.
  const mint = `0x40c10f19${SENDER.address.slice(2).padStart(64, '0')}${(2_500_000).toString(16).padStart(64, '0')}`;
  await chain.request('eth_sendTransaction', { from: SENDER.address, to: TOKEN, data: mint });
  // Set after the mint, because a fee the sender paid for it would otherwise leave less than the
  // 1.5 coins expected below.
  await chain.request('hardhat_setBalance', SENDER.address, '0x14d1120d7b160000');
});

describe('balances', () => {
  const address = SENDER.address;

  test('of one coin or token', async () => {
    const client = await createEvmClient(network);
    expect(await getETHBalance({ client, address })).toEqual({
      balance: 1_500_000_000_000_000_000n,
      decimals: 18,
      uiBalance: '1.5',
    });
    expect(await getErc20Balance({ client, address, contractAddress: TOKEN })).toEqual({
      balance: 2_500_000n,
      decimals: 6,
      uiBalance: '2.5',
    });
    // The failure has to name the function that could not be read.
    await expect(
      getErc20Balance({ client, address, contractAddress: EARLY_TOKEN }),
    ).rejects.toThrow(/balanceOf/);
  });

  test('of a hundred tokens in one request', async () => {
    // Not part of the common setup, so that other tests can run on a chain without this contract.
    await chain.request('hardhat_setCode', MULTICALL_ADDRESS, codeOf('Multicall'));
    const contractAddresses = Array.from({ length: 100 }, () => TOKEN);
    const { coin, tokens } = await readManyBalances({ network, address, contractAddresses });
    expect(coin).toEqual({ status: 'fulfilled', value: 1_500_000_000_000_000_000n });
    expect(tokens).toHaveLength(100);
    expect(tokens[99]).toEqual({ status: 'fulfilled', value: 2_500_000n });
    // Coin and tokens are 101 calls inside one aggregate3. As every answer is usable, nothing is
    // left to ask directly.
    expect(httpRequests).toHaveLength(1);
  });

  test.each([true, false])(
    'keep their order around a broken token (multicall contract: %s)',
    async (hasMulticall) => {
      if (hasMulticall) {
        await chain.request('hardhat_setCode', MULTICALL_ADDRESS, codeOf('Multicall'));
      }
      // The failing token stands first, so a result that moved up into its place would show.
      const contractAddresses = [EARLY_TOKEN, TOKEN];
      const { coin, tokens } = await readManyBalances({ network, address, contractAddresses });
      expect(coin.status).toBe('fulfilled');
      expect(tokens).toMatchObject([
        { status: 'rejected', reason: { name: 'ContractFunctionExecutionError' } },
        { status: 'fulfilled', value: 2_500_000n },
      ]);
      // Two requests either way. With the contract, the second asks for the broken token alone;
      // without it, the multicall yields nothing and the second is a batch of the coin and both
      // tokens.
      expect(httpRequests).toHaveLength(2);
    },
  );

  test('fail as a whole while the node is out of reach', async () => {
    resetHttp();
    const reads = readManyBalances({ network, address, contractAddresses: [TOKEN] });
    await expect(reads).rejects.toThrow(/network request failed/i);
    // The multicall's connection failure is thrown on at once, so the direct reads never start.
    expect(httpRequests).toHaveLength(1);
  });
});

test('token information, with the texts of early tokens', async () => {
  const client = await createEvmClient(network);
  expect(await getErc20Info({ client, address: TOKEN })).toEqual({
    address: TOKEN,
    name: 'Test Dollar',
    symbol: 'TUSD',
    decimals: 6,
  });
  expect(await getErc20Info({ client, address: EARLY_TOKEN })).toMatchObject({
    name: 'Early',
    symbol: 'ERL',
  });
  // An address without a token gives undefined, while a silent node rejects: callers can tell "no
  // token" from "not known".
  expect(await getErc20Info({ client, address: NOBODY })).toBeUndefined();
  resetHttp();
  await expect(getErc20Info({ client, address: TOKEN })).rejects.toThrow();
});

// Each row gives a text, the decimals and the symbol that may remain. Sixty line breaks shrink to
// one space, thirty stacked marks to three, and 2000 medals to 32 whole ones, although each medal
// takes two UTF-16 units. With 37 decimals there is no token information at all, whatever the
// text.
test.each([
  ['line breaks', `USDT${'\n'.repeat(60)}!`, 18, 'USDT !'],
  ['control and direction characters', '\u202eTDSU\u202c\u0000', 18, 'TDSU'],
  ['marks that climb into the line above', `U${'\u030d'.repeat(30)}S`, 18, 'U\u030d\u030d\u030dS'],
  ['no end', '🥇'.repeat(2000), 18, '🥇'.repeat(32)],
  ['too many decimals', 'USDT', 37, undefined],
])('no contract gives itself a name with %s', async (_name, text, decimals, symbol) => {
  const client = await createEvmClient(network);
  const answers = { name: text, symbol: text, decimals };
  // Answers by function name in place of the chain, so that any text can be tried without a
  // contract that returns it.
  const readContract = async ({ functionName }: { functionName: keyof typeof answers }) =>
    answers[functionName];
  const contract = { client: { ...client, readContract } as EvmClient, address: TOKEN };
  expect((await getErc20Info(contract))?.symbol).toBe(symbol);
});

// Having code doesn't make a contract: an account with a delegation carries some too, and still
// counts as an account.
test.each([
  ['no code', '0x', 'account'],
  ['an account with a delegation', `0xef0100${'11'.repeat(20)}`, 'account'],
  [
    'a minimal proxy',
    `0x363d3d373d3d3d363d73${'11'.repeat(20)}5af43d82803e903d91602b57fd5bf3`,
    'proxy',
  ],
  ['other code', '0x60006000fd', 'contract'],
])('inspecting an address with %s', async (_, code, kind) => {
  await chain.request('hardhat_setCode', NOBODY, code);
  expect(await inspectEvmAddress(await createEvmClient(network), NOBODY)).toBe(kind);
});

test.each([
  ['implementation', '0x360894a13ba1a3210667c828492db98dca3e2076cc3735a920a3ca505d382bbc'],
  ['beacon', '0xa3f0ad74e5423aebfd80d3ef4346578335a9a72aeaee59ff6cb3582b35133d50'],
])('a contract that stores its %s is a proxy', async (_, slot) => {
  // An address fills the low 20 bytes of a 32-byte slot, hence the zeros in front.
  await chain.request(
    'hardhat_setStorageAt',
    TOKEN,
    slot,
    `0x${'11'.repeat(20).padStart(64, '0')}`,
  );
  expect(await inspectEvmAddress(await createEvmClient(network), TOKEN)).toBe('proxy');
});

test('the fee beyond gas grows with the data, on OP-stack networks alone', async () => {
  // The oracle has to be placed first, as the fee is read from this contract.
  await chain.request(
    'hardhat_setCode',
    '0x420000000000000000000000000000000000000F',
    codeOf('GasPriceOracle'),
  );
  const call = { account: SENDER.address, to: RECIPIENT, value: 1n, gas: 21_000n } as const;
  const plain = await estimateEvmAdditionalFee({ ...call, network });
  const withData = await estimateEvmAdditionalFee({
    ...call,
    network,
    data: `0x${'11'.repeat(50)}`,
  });
  expect(plain).toBeGreaterThan(0n);
  // 50 more bytes must cost at least 50,000 wei more, which is 1,000 wei for each byte.
  expect(withData - plain).toBeGreaterThanOrEqual(50_000n);
  expect(await estimateEvmAdditionalFee({ ...call, network: Network.ETHEREUM })).toBe(0n);
});

describe('confirmation', () => {
  // Kept short, because the test of an unknown transaction waits for the whole timeout.
  const poll = { network, timeout: 120, interval: 20 };
  const send = async (transaction: object) =>
    String(await chain.request('eth_sendTransaction', { from: SENDER.address, ...transaction }));

  test('tells outcome, block and the fee in wei', async () => {
    const gasPrice = '0x77359400';
    const paid = await send({ to: RECIPIENT, value: '0x1', gasPrice });
    // The mint of the setup is block 1, so this payment is in block 2. Despite its name, gasUsed
    // holds the fee: 21,000 gas at 2,000,000,000 wei makes 42,000,000,000,000 wei.
    expect(await confirmEvmTxInfo({ ...poll, txHash: paid })).toEqual({
      status: TxStatus.SUCCESS,
      blockNumber: 2n,
      gasUsed: 21_000n * 2_000_000_000n,
    });
    // The gas limit is given, since estimating a call that reverts would fail before anything is
    // sent.
    const reverted = await send({ to: TOKEN, data: '0x12345678', gas: '0x186a0' });
    expect(await confirmEvmTxInfo({ ...poll, txHash: reverted })).toMatchObject({
      status: TxStatus.FAILED,
    });
  });

  test('reads once more at the deadline', async () => {
    await chain.request('evm_setAutomine', false);
    const txHash = await send({ to: RECIPIENT, value: '0x1' });
    // Not awaited yet, so that the block can come while the wait is running. The interval is a
    // hundred times the timeout: if the first read comes before the block, only the one at the
    // deadline can find the transaction.
    const slow = confirmEvmTxInfo({ network, txHash, timeout: 100, interval: 10_000 });
    await chain.request('evm_mine');
    expect(await slow).toMatchObject({ status: TxStatus.SUCCESS });
  });

  test('times out for an unknown transaction, rejects when the node stays silent', async () => {
    const txHash = `0x${'22'.repeat(32)}`;
    // The node does answer here, only without a receipt, so the wait ends with a status instead of
    // an error.
    expect(await confirmEvmTxInfo({ ...poll, txHash })).toEqual({ status: TxStatus.TIMEOUT });
    resetHttp();
    await expect(confirmEvmTxInfo({ ...poll, txHash })).rejects.toThrow();
  });
});
