import '../../../tools/standin/startStandinForApp';
import { Keypair } from '@stellar/stellar-base';
import { encodeFunctionData, erc20Abi, type Hex, parseAbi, parseEther, toHex } from 'viem';
import { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { transferPi } from '@/wallet/pi/transfer';
import { COIN_ROUTER_ADDRESS } from '../../../tools/standin/chain/EvmNode';
import { CHAIN_TOKENS } from '../../../tools/standin/chain/tokens';
import { nodeFetch } from '../../../tools/standin/nodeFetch';
import type { Standin } from '../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../tools/standin/startStandinForApp';
import { fetchTransactionsByAddress, fetchWalletTokenTransactions } from './historyProvider';
import { fetchPiTxListPage } from './piTxHistory';

const FRIEND = `0x${'f1'.repeat(20)}`;
const ROUTER_ABI = parseAbi(['function buy(address) payable', 'function sell(address, uint256)']);

let standin: Standin;
/**
 * Never reset, so that no two tests share an address and find each other's transactions.
 */
let owners = 0;

beforeAll(async () => {
  standin = await startStandinForApp();
});
// A fault without `times` stays in force, and would otherwise spoil the tests after the one that
// added it.
beforeEach(() => standin.faults.clear());
afterAll(() => standin.close());

/**
 * JSON-RPC tells of a failed call in the body, so the error is looked for there and thrown; a
 * rejected transaction then stops the test at once.
 */
async function rpc(network: Network, method: string, params: unknown[]): Promise<unknown> {
  const response = await nodeFetch(`${standin.origin}/rpc/evm/${networkToNetworkId(network)}`, {
    method: 'POST',
    body: JSON.stringify({ jsonrpc: '2.0', id: 1, method, params }),
  });
  const { result, error } = await response.json();
  if (error) throw new Error(error.message);
  return result;
}

/** An address that signs nothing: the chain takes its transactions as they are. */
async function openAccount(network: Network): Promise<Hex> {
  owners += 1;
  // The first account is 0xabcd0001 padded with zeros to 20 bytes. It is in lower case, so the
  // tests can compare it with lowercased addresses.
  const address = toHex(0xabcd_0000 + owners, { size: 20 });
  await rpc(network, 'hardhat_impersonateAccount', [address]);
  // The balance itself is dropped. When this function returns the account has been given 0.5
  // ether, which the tests find as the oldest item of its history.
  await rpc(network, 'eth_getBalance', [address, 'latest']);
  return address;
}

/**
 * Resolves to the transaction's hash. The value goes as hex because JSON can't hold a bigint.
 */
function send(network: Network, from: Hex, to: string, value: bigint, data: Hex = '0x') {
  return rpc(network, 'eth_sendTransaction', [{ from, to, value: toHex(value), data }]);
}

/**
 * The number of pages is taken anew from each answer, because some services know only whether one
 * more page follows: such a list of three pages says 2, then 3, then 3. Pages are read in order
 * from 1, as lists paged by cursors require.
 */
async function readAll<Item>(
  readPage: (page: number) => Promise<{ items: Item[]; totalPages: number }>,
): Promise<Item[]> {
  const items: Item[] = [];
  for (let page = 1, last = 1; page <= last; page += 1) {
    const found = await readPage(page);
    items.push(...found.items);
    last = found.totalPages;
  }
  return items;
}

// One network for each service in the routes: Alchemy, QuickNode, Blockscout and RouteScan, in
// this order.
describe.each([Network.BSC, Network.ETHEREUM, Network.BASE, Network.PLASMA])('%s', (network) => {
  const token = CHAIN_TOKENS[networkToNetworkId(network) ?? 0]?.[0]?.address as Hex;

  test('a long history is told once and whole, page by page', async () => {
    const owner = await openAccount(network);
    const sent: unknown[] = [];
    // Each is awaited before the next, so `sent` is in the order of the chain and can be compared
    // with the items sorted by block. With the gift there are 53.
    for (let count = 0; count < 52; count += 1) sent.push(await send(network, owner, FRIEND, 5n));
    const items = await readAll((page) => fetchTransactionsByAddress(network, owner, page));
    // Where sent and received are listed apart, pages overlap in time.
    const [gift, ...own] = items.sort((a, b) => Number(a.blockNumber) - Number(b.blockNumber));
    expect(gift).toMatchObject({ value: parseEther('0.5').toString(), status: 'success' });
    expect(own.map(({ transactionHash }) => transactionHash)).toEqual(sent);
  });

  test("a swap's token transfers are told with their logs", async () => {
    const owner = await openAccount(network);
    const approval = encodeFunctionData({
      abi: erc20Abi,
      functionName: 'approve',
      args: [COIN_ROUTER_ADDRESS, 700n],
    });
    const sale = { abi: ROUTER_ABI, functionName: 'sell', args: [token, 700n] } as const;
    const purchase = { abi: ROUTER_ABI, functionName: 'buy', args: [token] } as const;
    await send(network, owner, token, 0n, approval);
    await send(network, owner, COIN_ROUTER_ADDRESS, 0n, encodeFunctionData(sale));
    await send(network, owner, COIN_ROUTER_ADDRESS, parseEther('1'), encodeFunctionData(purchase));

    // The spaces around the contract are on purpose: the reader has to cope with them.
    const items = await readAll((page) =>
      fetchWalletTokenTransactions(network, owner, ` ${token} `, page),
    );
    // The newest comes first, so the purchase precedes the sale. The approval moves no tokens and
    // is none of the three; the third is older and isn't looked at.
    const [bought, sold] = items;
    expect(items).toHaveLength(3);
    expect(bought).toMatchObject({ logIndex: 0, sentTokenContractAddress: token.toLowerCase() });
    expect(bought?.toAddress.toLowerCase()).toBe(owner);
    expect(sold).toMatchObject({ sentAmount: '700' });
    expect(sold?.toAddress.toLowerCase()).toBe(COIN_ROUTER_ADDRESS);
  });
});

test('a list whose first page came from the explorer stays there until it is read anew', async () => {
  const owner = await openAccount(Network.ETHEREUM);
  // These fill the first page, which leaves the gift, the oldest item, to open the second.
  for (let count = 0; count < 20; count += 1) await send(Network.ETHEREUM, owner, FRIEND, 5n);
  const readPage = (page: number) => fetchTransactionsByAddress(Network.ETHEREUM, owner, page);
  const historyPage = '/wallet-app/v1/chain/history-page';
  // Only one request fails. The service would answer again for page 2, so an explorer's item there
  // proves that the list has stayed with the explorer.
  standin.faults.add({ path: historyPage, status: 503, times: 1 });

  const [first] = (await readPage(1)).items;
  const [last] = (await readPage(2)).items;
  expect([first?.source, last?.source]).toEqual(['blockscout', 'blockscout']);
  expect(last?.value).toBe(parseEther('0.5').toString());

  // Reading page 1 again returns the list to the indexed service, whose items name no source. From
  // then on a failure on page 2 is thrown and not made up for by the explorer, whose pages needn't
  // begin at the same place.
  expect((await readPage(1)).items[0]?.source).toBeUndefined();
  standin.faults.add({ path: historyPage, status: 503, times: 1 });
  await expect(readPage(2)).rejects.toThrow('Indexed history unavailable');
});

test('a service can fail for one list only', async () => {
  const owner = await openAccount(Network.BSC);
  await send(Network.BSC, owner, FRIEND, 5n);
  // Only requests that ask by `toAddress` fail, so the received transactions, the gift among them,
  // are missing, while the one sent is still told along with a warning.
  standin.faults.add({ path: '*/history-page', asking: '"toAddress"', status: 503 });
  const found = await fetchTransactionsByAddress(Network.BSC, owner, 1);
  expect(found.items.map(({ value }) => value)).toEqual(['5']);
  expect(found.warning?.message).toBe('History is incomplete');
});

test('a Pi account tells its payments from the first one on', async () => {
  const [sender, friend] = [Keypair.random(), Keypair.random()];
  const account = { address: sender.publicKey(), id: 'account', wallet_id: 'wallet' };
  const readPage = (page: number) => fetchPiTxListPage(account, Network.PI, page, 3);
  expect((await readPage(1)).items).toMatchObject([{ value: '314.0000000' }]);

  await nodeFetch(`${standin.origin}/rpc/horizon/PI/accounts/${friend.publicKey()}`);
  for (const uiAmount of ['1', '2', '3']) {
    const payment = { fromPrivateKey: sender.secret(), toAddress: friend.publicKey(), uiAmount };
    await transferPi({ ...payment, approvedFee: 100_000n });
  }
  // Page 1 has to be read first, since it stores the cursor for page 2. Of four operations at
  // three a page, the newest three are the payments sent, and the funding is left for the second
  // page.
  const pages = [await readPage(1), await readPage(2)];
  expect(pages.map(({ items }) => items.map(({ ext }) => ext.direction))).toEqual([
    ['outgoing', 'outgoing', 'outgoing'],
    ['incoming'],
  ]);
});
