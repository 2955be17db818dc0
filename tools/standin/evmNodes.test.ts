import { createPublicClient, createWalletClient, erc20Abi, http, parseEther } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { bsc } from 'viem/chains';
import { type Standin, startStandin } from './startStandin';

const USDT = '0x55d398326f99059fF775485246999027B3197955';

let standin: Standin;
beforeAll(async () => {
  standin = await startStandin(0);
});
afterAll(() => standin.close());

test('a new address finds coins and tokens and can send them', async () => {
  const transport = http(`${standin.origin}/rpc/evm/56`);
  const client = createPublicClient({ chain: bsc, transport });
  // A fresh random key makes sure that nobody has asked about this address before, which is what
  // the gift depends on.
  const account = privateKeyToAccount(generatePrivateKey());
  const friend = privateKeyToAccount(generatePrivateKey()).address;
  const token = { address: USDT, abi: erc20Abi } as const;

  const [symbol, decimals, tokens] = await client.multicall({
    allowFailure: false,
    contracts: [
      { ...token, functionName: 'symbol' },
      { ...token, functionName: 'decimals' },
      { ...token, functionName: 'balanceOf', args: [account.address] },
    ],
  });
  expect([symbol, decimals, tokens]).toEqual(['USDT', 18, parseEther('1250')]);
  expect(await client.getBalance({ address: account.address })).toBe(parseEther('2.5'));

  const wallet = createWalletClient({ account, chain: bsc, transport });
  const hash = await wallet.writeContract({
    ...token,
    functionName: 'transfer',
    args: [friend, parseEther('50')],
  });
  // This doesn't wait for a block: it throws unless the transaction is mined by now.
  const receipt = await client.getTransactionReceipt({ hash });
  expect([receipt.status, receipt.logs.length]).toEqual(['success', 1]);
  const held = await client.readContract({ ...token, functionName: 'balanceOf', args: [friend] });
  // The friend's address is new as well, so its own gift of 1250 counts: 1250 + 50 = 1300.
  expect(held).toBe(parseEther('1300'));
});
