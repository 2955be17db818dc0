import {
  createPublicClient,
  createWalletClient,
  encodeFunctionData,
  erc20Abi,
  http,
  parseGwei,
} from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { bsc } from 'viem/chains';
import { type Standin, startStandin } from './startStandin';

const USDT = '0x55d398326f99059fF775485246999027B3197955' as const;
const SPENDER = `0x${'5e'.repeat(20)}` as const;

let standin: Standin;
beforeAll(async () => {
  standin = await startStandin(0);
});
afterAll(() => standin.close());

async function openWallet() {
  // Without retries, an error that a test expects arrives at once and after a single request.
  const transport = http(`${standin.origin}/rpc/evm/56`, { retryCount: 0 });
  const account = privateKeyToAccount(generatePrivateKey());
  // viem otherwise keeps the block number for a while, and the comparison before and after a
  // simulation could meet an old value.
  const client = createPublicClient({ chain: bsc, transport, cacheTime: 0 });
  await client.getBalance({ address: account.address });
  const wallet = createWalletClient({ account, chain: bsc, transport });
  // The nonce is fixed, so a second payment from the same wallet is a replacement and not a
  // further payment.
  const pay = (gwei: string) =>
    wallet.sendTransaction({
      to: SPENDER,
      value: 1n,
      nonce: 0,
      gas: 21_000n,
      gasPrice: parseGwei(gwei),
    });
  return { address: account.address, client, pay };
}

test('calls are simulated one upon the other and leave nothing behind', async () => {
  const { address, client, pay } = await openWallet();
  // Keeps a payment waiting during the simulations, to show that they don't mine it by accident.
  standin.conditions.holdMining();
  const stuck = await pay('2');
  // The owner has to approve and the spender has to transfer, so the sender depends on the
  // function.
  const call = (functionName: 'approve' | 'transferFrom') => ({
    from: functionName === 'approve' ? address : SPENDER,
    to: USDT,
    data: encodeFunctionData(
      functionName === 'approve'
        ? { abi: erc20Abi, functionName, args: [SPENDER, 5n] }
        : { abi: erc20Abi, functionName, args: [address, SPENDER, 5n] },
    ),
  });
  const simulate = async (...names: ('approve' | 'transferFrom')[]) => {
    const calls = names.map(call).map(({ from, ...rest }) => ({ account: from, ...rest }));
    const [block] = await client.simulateBlocks({ blocks: [{ calls }] });
    return block?.calls.map(({ status }) => status);
  };
  const block = await client.getBlockNumber();
  // The second call works only because it sees the first: approve allows 5, and transferFrom takes
  // exactly 5.
  expect(await simulate('approve', 'transferFrom')).toEqual(['success', 'success']);
  // Alone it fails for want of an allowance, which proves that the approval above was not kept.
  expect(await simulate('transferFrom')).toEqual(['failure']);
  expect(await client.getBlockNumber()).toBe(block);
  expect((await client.getTransaction({ hash: stuck })).blockNumber).toBeNull();
  standin.conditions.releaseMining();
  expect((await client.getTransactionReceipt({ hash: stuck })).status).toBe('success');
});

test('a pool shows what waits and counts it, unless told otherwise; replacements can be refused', async () => {
  const { address, client, pay } = await openWallet();
  // The cast is needed because this method is not among those that viem has types for.
  const readPool = () =>
    client.request({ method: 'txpool_contentFrom', params: [address] } as never);
  standin.conditions.holdMining();
  const stuck = await pay('2');
  // The pool lists transactions by nonce, hence the key 0.
  expect(await readPool()).toMatchObject({ pending: { 0: { hash: stuck } }, queued: {} });
  standin.conditions.nodes.showPool = false;
  await expect(readPool()).rejects.toThrow('does not exist');

  const countNext = () => client.getTransactionCount({ address, blockTag: 'pending' });
  // The waiting payment holds nonce 0, so the next is 1. With countPool off only mined ones count,
  // and the answer falls back to 0.
  expect(await countNext()).toBe(1);
  standin.conditions.nodes.countPool = false;
  expect(await countNext()).toBe(0);
  standin.conditions.nodes.countPool = true;

  standin.conditions.nodes.takeReplacements = false;
  // The price is doubled, so the refusal comes from the setting and not from too low an offer. The
  // same payment is taken once the setting is back, under a new hash.
  await expect(pay('4')).rejects.toThrow('replacement transaction underpriced');
  standin.conditions.nodes.takeReplacements = true;
  expect(await pay('4')).not.toBe(stuck);
  standin.conditions.releaseMining();
});

test('a node forgets what was mined, not what comes after', async () => {
  const { address, client, pay } = await openWallet();
  const hash = await pay('2');
  expect((await client.getTransactionReceipt({ hash })).status).toBe('success');
  standin.conditions.forgetMined();
  await expect(client.getTransactionReceipt({ hash })).rejects.toThrow('not be found');
  // The receipt is gone, but the account still counts its payment, so the next nonce is 1.
  expect(await client.getTransactionCount({ address })).toBe(1);
  // A new wallet pays after the forgetting, and its receipt is there as usual.
  const later = await openWallet();
  const receipt = await later.client.getTransactionReceipt({ hash: await later.pay('2') });
  expect(receipt.status).toBe('success');
});
