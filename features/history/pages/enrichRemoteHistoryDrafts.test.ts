/*
 * Feeds listed drafts to the enrichment and checks what receipts add to them, with JSON-RPC
 * requests answered in memory. Each test fills node, which answer reads when a request comes in,
 * and then compares the drafts or counts httpRequests.
 */
import { encodeAbiParameters, encodeEventTopics, erc20Abi, type Hex, parseAbi, toHex } from 'viem';
import { Network, TxStatus } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import type { TxDraft } from '../sources/types';
import {
  hashOfDigit,
  ROUTER,
  STRANGER,
  TOKEN_A,
  TOKEN_B,
  tokenDraft,
  txDraft,
  WALLET,
} from '../testing/txFixtures';
import { enrichRemoteHistoryDrafts } from './enrichRemoteHistoryDrafts';

const wrappedCoinAbi = parseAbi(['event Withdrawal(address indexed src, uint256 wad)']);
const uint = (value: bigint) => encodeAbiParameters([{ type: 'uint256' }], [value]);

const transferLog = (address: string, from: string, to: string, value: bigint) => ({
  address,
  topics: encodeEventTopics({
    abi: erc20Abi,
    eventName: 'Transfer',
    args: { from: from as Hex, to: to as Hex },
  }),
  data: uint(value),
});
const approvalLog = {
  address: TOKEN_A,
  topics: encodeEventTopics({
    abi: erc20Abi,
    eventName: 'Approval',
    args: { owner: WALLET as Hex, spender: STRANGER as Hex },
  }),
  data: uint(1n),
};
/**
 * The source is ROUTER, so nothing in this log names the wallet that ends up with the coins.
 */
const withdrawalLog = {
  address: TOKEN_B,
  topics: encodeEventTopics({
    abi: wrappedCoinAbi,
    eventName: 'Withdrawal',
    args: { src: ROUTER as Hex },
  }),
  data: uint(500_000_000_000_000_000n),
};

interface Node {
  receipts: Record<string, { logs: { address: string }[]; status?: string }>;
  /** Before and in the block; without them the node has forgotten. */
  balances?: readonly [bigint, bigint];
}
let node: Node;

/** Answers as a chain's node would, for a token B that calls itself "BBB". */
function answer(method: string, params: unknown[]): unknown {
  if (method === 'eth_getTransactionReceipt') {
    const receipt = node.receipts[String(params[0])];
    return receipt
      ? {
          transactionHash: params[0],
          blockNumber: '0x7',
          gasUsed: '0x64',
          effectiveGasPrice: '0x2',
          status: '0x1',
          to: ROUTER,
          ...receipt,
          logs: receipt.logs.map((log, logIndex) => ({ ...log, logIndex: toHex(logIndex) })),
        }
      : null;
  }
  // The receipt says block 7, so 0x6 asks for the balance before it; any other block gets the one
  // after.
  if (method === 'eth_getBalance' && node.balances) {
    return toHex(node.balances[params[1] === '0x6' ? 0 : 1]);
  }
  if (method === 'eth_call') {
    const { data } = params[0] as { data: string };
    // One call data is answered with 3 and any other with a text; the test of the unlisted token
    // sees them as its decimals and symbol.
    return data === '0x313ce567' ? uint(3n) : encodeAbiParameters([{ type: 'string' }], ['BBB']);
  }
  throw new Error('missing trie node');
}

beforeEach(() => {
  resetHttp();
  // The body is taken as a single request, so a batch would get no answer that fits.
  setHttpHandler((_url, init) => {
    const { id, method, params } = JSON.parse(String(init.body));
    try {
      return Response.json({ jsonrpc: '2.0', id, result: answer(method, params) });
    } catch (error) {
      // A refusal comes back as a JSON-RPC error in a normal HTTP reply, so the code under test
      // meets a node that says no, not a broken connection.
      return Response.json({ jsonrpc: '2.0', id, error: { code: -32000, message: String(error) } });
    }
  });
});

/**
 * TOKEN_B is missing here, so its symbol and decimals have to come from the contract.
 */
const knownTokens = new Map([[TOKEN_A, { id: 'a', symbol: 'AAA', decimals: 2 }]]);
const enrich = (nativeDrafts: TxDraft[], tokenDrafts: TxDraft[] = []) =>
  enrichRemoteHistoryDrafts({
    network: Network.BSC,
    walletAddress: WALLET,
    nativeDrafts,
    tokenDrafts,
    knownTokens,
  });

/** Receipts are kept for good, so each test needs a transaction of its own. */
const sellTokenA = (digit: string) => {
  // Only the token that left is listed; what the wallet got for it has to come from the receipt.
  const tx_hash = hashOfDigit(digit);
  return [txDraft({ tx_hash }), tokenDraft(TOKEN_A, '100', [WALLET, ROUTER], { tx_hash })] as const;
};

test('an allowance shows its token and who got it; a receipt is read once', async () => {
  const call = txDraft({ tx_hash: hashOfDigit('a'), to_address: TOKEN_A });
  node = { receipts: { [call.tx_hash]: { logs: [approvalLog] } } };
  const { nativeDrafts } = await enrich([call]);
  expect(nativeDrafts).toMatchObject([
    {
      fee: '200',
      ext: { type: 'approve', spender: STRANGER, token: { address: TOKEN_A, symbol: 'AAA' } },
    },
  ]);
  await enrich([call]);
  expect(httpRequests).toHaveLength(1);
});

test.each([
  ['d', 'the balance, fee included', [1000n, 1300n] as const, '500'],
  ['e', 'what was unwrapped, where the balance is forgotten', undefined, '500000000000000000'],
])('coins that a swap brought (%s): %s', async (digit, _how, balances, value) => {
  // The fee is 100 gas at a price of 2, so 200. The balance rose by 1300 - 1000 = 300 after the
  // fee was paid, which makes 500 received. Without balances the node throws, and the amount in
  // the Withdrawal log counts instead.
  const [call, sold] = sellTokenA(digit);
  const logs = [transferLog(TOKEN_A, WALLET, ROUTER, 100n), withdrawalLog];
  node = { receipts: { [call.tx_hash]: { logs } }, balances };
  const { nativeDrafts, tokenDrafts } = await enrich([call], [sold]);
  expect(tokenDrafts).toEqual([sold]);
  expect(nativeDrafts.slice(1)).toMatchObject([
    {
      from_address: ROUTER,
      to_address: WALLET,
      value,
      ext: { direction: 'incoming', transferId: 'receipt:native', token: { address: 'NATIVE' } },
    },
  ]);
});

test('a token that no list shows is described by its contract', async () => {
  const [call, sold] = sellTokenA('f');
  // TOKEN_A is listed already and the last transfer goes to a stranger, so just the log at index 1
  // becomes a draft, and its 5000 units with 3 decimals read as 5.
  const logs = [
    transferLog(TOKEN_A, WALLET, ROUTER, 100n),
    transferLog(TOKEN_B, ROUTER, WALLET, 5000n),
    transferLog(TOKEN_B, ROUTER, STRANGER, 7n),
  ];
  node = { receipts: { [call.tx_hash]: { logs } }, balances: [0n, 0n] };
  const { nativeDrafts, tokenDrafts } = await enrich([call], [sold]);
  expect(nativeDrafts).toHaveLength(1);
  expect(tokenDrafts.slice(1)).toMatchObject([
    {
      value: '5000',
      ext: {
        amount: '5',
        transferId: `receipt:1:${TOKEN_B}`,
        token: { address: TOKEN_B, symbol: 'BBB', decimals: 3 },
      },
    },
  ]);
});

test('a reverted call failed and moved nothing', async () => {
  const [call, sold] = sellTokenA('9');
  // The balance rises by 900 here, yet a reverted call must bring no coin draft. Its fee of 200 is
  // still shown.
  node = { receipts: { [call.tx_hash]: { logs: [], status: '0x0' } }, balances: [0n, 900n] };
  const { nativeDrafts, tokenDrafts } = await enrich([call], [sold]);
  expect(nativeDrafts).toMatchObject([{ status: TxStatus.FAILED, fee: '200' }]);
  expect(tokenDrafts).toEqual([sold]);
});

test('a receipt that the node lacks changes nothing and is asked for again', async () => {
  const [call, sold] = sellTokenA('8');
  node = { receipts: {} };
  expect(await enrich([call], [sold])).toEqual({ nativeDrafts: [call], tokenDrafts: [sold] });
  // A missing receipt isn't remembered, so each run sends its own request.
  await enrich([call], [sold]);
  expect(httpRequests).toHaveLength(2);
});

test('only calls that may hide something cost a request, and only the newest eight', async () => {
  node = { receipts: {} };
  const tx_hash = hashOfDigit('7');
  const call = txDraft({ tx_hash });
  const sold = tokenDraft(TOKEN_A, '1', [WALLET, ROUTER], { tx_hash });
  const bought = tokenDraft(TOKEN_B, '1', [ROUTER, WALLET], { tx_hash });
  // In turn: a call that sent coins itself, one with both sides listed, a call to a token with its
  // transfer listed, and a call with no transfer at all.
  await enrich([txDraft({ value: '5' })], [sold]);
  await enrich([call], [sold, bought]);
  await enrich([txDraft({ tx_hash, to_address: TOKEN_A })], [sold]);
  await enrich([call]);
  expect(httpRequests).toHaveLength(0);

  // Calls to a known token without a listed transfer are worth a request. Timestamp 0 is the
  // oldest, so its hash is the one left out. Digits 0 to 8 must get no receipt in earlier tests,
  // or fewer than eight requests would go out.
  const approvals = Array.from({ length: 9 }, (_, index) =>
    txDraft({ tx_hash: hashOfDigit(`${index}`), to_address: TOKEN_A, block_timestamp: index }),
  );
  await enrich(approvals);
  const asked = httpRequests.map(({ init }) => JSON.parse(String(init.body)).params[0]);
  expect(asked).toHaveLength(8);
  expect(asked).not.toContain(hashOfDigit('0'));
});
