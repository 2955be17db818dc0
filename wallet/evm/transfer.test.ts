/*
 * Tests coin and token payments end to end against an in-process chain. `connect` starts a chain
 * and routes the HTTP layer to it, the `pay` helpers send within a turn of the send lock, and the
 * results are read back from the chain itself. `onBroadcast` replaces the route to make the
 * sending step fail in chosen ways, so it has to be called after `connect`.
 */
import { inspect } from 'node:util';
import { Network } from '@/config/network';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { estimateTransferErc20Gas, estimateTransferEthGas } from './estimateTransferGas';
import { compileContracts } from './testing/compileContracts';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from './testing/testChain';
import { type Erc20Transfer, type EvmTransfer, transferErc20, transferEth } from './transfer';
import { type EvmSendTurn, withEvmSendLock } from './withEvmSendLock';

const TOKEN = '0x00000000000000000000000000000000000000aa';
const GWEI = 10n ** 9n;
/** Fee quotes carry every price that the network's node knows. */
const QUOTED = { gasPrice: 3n * GWEI, maxFeePerGas: 5n * GWEI, maxPriorityFeePerGas: GWEI };

let chain: TestChain;
/** What the nodes were sent, in the order of arrival. */
let signed: string[];

async function connect(network: Network) {
  chain = await startTestChain(network);
  // The URL is ignored, so whichever node the code picks, this chain answers.
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
}

/** Lets a test decide what becomes of a broadcast; `deliver` hands it to the node. */
function onBroadcast(answer: (deliver: () => Promise<Response>) => Promise<Response>) {
  setHttpHandler((_url, init) => {
    const body = String(init.body);
    const { method, params } = JSON.parse(body);
    // Only the broadcast is intercepted; nonce, fee and receipt queries still get real answers. A
    // batch parses to an array without a `method` and goes straight to the chain.
    if (method !== 'eth_sendRawTransaction') return chain.handle(body);
    signed.push(params[0]);
    return answer(() => chain.handle(body));
  });
}

/**
 * A turn is valid only while its task runs, so the payment has to be made inside the callback.
 */
const inTurn = <Result>(network: Network, task: (turn: EvmSendTurn) => Promise<Result>) =>
  withEvmSendLock({ address: SENDER.address, network }, task);
const pay = (transfer: Omit<EvmTransfer, 'turn'>) =>
  inTurn(transfer.network, (turn) => transferEth({ ...transfer, turn }));
const payTokens = (transfer: Omit<Erc20Transfer, 'turn'>) =>
  inTurn(transfer.network, (turn) => transferErc20({ ...transfer, turn }));
const coinsOf = async (address: string) =>
  BigInt(String(await chain.request('eth_getBalance', address, 'latest')));
const payCoins = (network: Network) =>
  pay({
    ...QUOTED,
    privateKey: SENDER.privateKey,
    network,
    to: RECIPIENT,
    uiAmount: '1.5',
  });

beforeEach(() => {
  resetHttp();
  resetKeyValue();
  signed = [];
});

// The expected prices are the quoted ones in hex: 0x12a05f200 is 5 gwei, 0x3b9aca00 is 1 gwei and
// 0xb2d05e00 is 3 gwei. The same quote goes to both networks, and each uses only its own kind.
test.each([
  [
    Network.ETHEREUM,
    { type: '0x2', maxFeePerGas: '0x12a05f200', maxPriorityFeePerGas: '0x3b9aca00' },
  ],
  [Network.BSC, { type: '0x0', gasPrice: '0xb2d05e00' }],
])('pays on %s with the price kind that its nodes take', async (network, prices) => {
  await connect(network);
  const estimate = { network, fromAddress: SENDER.address, to: RECIPIENT, uiAmount: '1.5' };
  const gas = await estimateTransferEthGas(estimate);
  // Integer division accepts 21,000 to 21,999, so a slightly higher estimate passes too.
  expect(gas / 1000n).toBe(21n);
  // The gas goes in as 21,000 and is found on the chain as 0x6270, which is 25,200: a fifth more.
  // Headroom added twice would give 30,240.
  const { hash } = await pay({
    ...QUOTED,
    privateKey: SENDER.privateKey,
    network,
    to: RECIPIENT,
    uiAmount: '1.5',
    gas: 21_000n,
  });
  expect(await coinsOf(RECIPIENT)).toBe(15n * 10n ** 17n);
  // The headroom is added once, on the way out.
  expect(await chain.request('eth_getTransactionByHash', hash)).toMatchObject({
    ...prices,
    gas: '0x6270',
  });
});

test('pays tokens, asks the node for what the quote lacks and cuts what the token cannot hold', async () => {
  await connect(Network.ETHEREUM);
  // The runtime code is put at a fixed address without a deployment, so no constructor runs.
  await chain.request('hardhat_setCode', TOKEN, compileContracts()('Token'));
  // Call data written by hand: a 4-byte selector, then address and amount, each padded to 32 bytes
  // or 64 hex digits. The amount is 2 tokens at the 6 decimals used below.
  const mint = `0x40c10f19${SENDER.address.slice(2).padStart(64, '0')}${(2_000_000).toString(16).padStart(64, '0')}`;
  await chain.request('eth_sendTransaction', { from: SENDER.address, to: TOKEN, data: mint });

  // Seven decimal places for a token that has six: the last 9 is cut, which leaves 1,999,999
  // units. Rounding would give 2,000,000.
  const transfer = {
    network: Network.ETHEREUM,
    contractAddress: TOKEN,
    to: RECIPIENT,
    uiAmount: '1.9999999',
    decimals: 6,
  };
  const { gas } = await estimateTransferErc20Gas({
    ...QUOTED,
    ...transfer,
    fromAddress: SENDER.address,
  });
  // A plain coin transfer costs 21,000; running the token's code comes on top.
  expect(gas).toBeGreaterThan(21_000n);
  // Neither prices nor gas are passed here, so the send has to find them itself.
  const { hash } = await payTokens({ ...transfer, privateKey: SENDER.privateKey });
  const receipt = await chain.request('eth_getTransactionReceipt', hash);
  expect(receipt).toMatchObject({ status: '0x1' });
  const balanceOf = `0x70a08231${RECIPIENT.slice(2).padStart(64, '0')}`;
  const balance = await chain.request('eth_call', { to: TOKEN, data: balanceOf }, 'latest');
  expect(BigInt(String(balance))).toBe(1_999_999n);
});

describe('a broadcast that goes wrong', () => {
  // Runs after the outer `beforeEach`, whose reset would otherwise undo the connection.
  beforeEach(() => connect(Network.ETHEREUM));

  test('counts as sent when only the reply was lost', async () => {
    // The chain has already mined the payment when the error is thrown.
    onBroadcast(async (deliver) => {
      await deliver();
      throw new TypeError('Network request failed');
    });
    const { hash } = await payCoins(Network.ETHEREUM);
    expect(await chain.request('eth_getTransactionReceipt', hash)).toMatchObject({ status: '0x1' });
    expect(await coinsOf(RECIPIENT)).toBe(15n * 10n ** 17n);
  });

  test('counts as sent while it may still reach the node', async () => {
    // `deliver` is never called, so the hash can't come from a node's reply.
    onBroadcast(async () => Response.json({}, { status: 502 }));
    expect((await payCoins(Network.ETHEREUM)).hash).toMatch(/^0x[0-9a-f]{64}$/);
  });

  test('fails when it was refused, without quoting what was signed', async () => {
    // `signed[0]` is read when the broadcast arrives, after it was recorded, so the refusal really
    // quotes the raw transaction.
    onBroadcast(async () =>
      Response.json({
        jsonrpc: '2.0',
        id: 1,
        error: { code: -32000, message: `insufficient funds for ${signed[0]}` },
      }),
    );
    // Turns the rejection into a value. Had the payment succeeded, its result would fail the next
    // check.
    const error = await payCoins(Network.ETHEREUM).catch((reason: unknown) => reason);
    expect(error).toBeInstanceOf(Error);
    // A refused payment is broadcast once and not tried again.
    expect(signed).toHaveLength(1);
    // Looks into hidden properties and nested causes, and doesn't shorten long strings, which
    // could hide a leak.
    const everything = inspect(error, { depth: 10, showHidden: true, maxStringLength: null });
    expect(everything).toContain('[REDACTED]');
    // Without the 0x prefix, the search also finds the bare hex digits.
    expect(everything).not.toContain(String(signed[0]).slice(2));
    expect(everything).not.toContain(SENDER.privateKey.slice(2));
  });
});

test('a text that is no key is refused without repeating it', async () => {
  const transfer = { network: Network.BSC, to: RECIPIENT, uiAmount: '1' };
  // The anchors demand that the message is the code alone, with nothing of the input attached.
  await expect(pay({ ...transfer, privateKey: 'secret words' })).rejects.toThrow(
    /^PRIVATE_KEY_INVALID$/,
  );
});

test('a mistyped recipient is refused', async () => {
  const transfer = { network: Network.BSC, privateKey: SENDER.privateKey, uiAmount: '1' };
  // The letter case of an address is its checksum. Changing the last digit keeps the form valid
  // but breaks that match.
  const to = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAeD';
  await expect(pay({ ...transfer, to: to.replace(/D$/, 'E') })).rejects.toThrow(
    'RECIPIENT_INVALID',
  );
});
