import { createPublicClient, createWalletClient, http, parseEther, parseGwei } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { bsc } from 'viem/chains';
import { Network, NetworkId } from '@/config/network';
import { setHttpHandler } from '@/platform/http/http.node';
import { getPiBalance } from '@/wallet/pi/balance';
import { privateKeyToPiAddress } from '@/wallet/pi/keys';
import { encodeStrKey } from '@/wallet/pi/strKey';
import { transferPi } from '@/wallet/pi/transfer';
import { getTronBalance } from '@/wallet/tron/balance';
import { privateKeyToTronAddress } from '@/wallet/tron/keys';
import { sendTronTransfer } from '@/wallet/tron/sendTransfer';
import { createHorizonServer } from './services/horizon/createHorizonServer';
import { answerFetch } from './services/tron/answerFetch';
import { createTronNode } from './services/tron/createTronNode';
import { startStandin } from './startStandin';

test('an EVM payment waits for the mining to go on, and can be replaced meanwhile', async () => {
  const standin = await startStandin(0);
  // 56 is the chain id of BSC and has to agree with the chain given to the clients.
  const transport = http(`${standin.origin}/rpc/evm/56`);
  const client = createPublicClient({ chain: bsc, transport });
  const account = privateKeyToAccount(generatePrivateKey());
  const wallet = createWalletClient({ account, chain: bsc, transport });
  const friend = privateKeyToAccount(generatePrivateKey()).address;
  await client.getBalance({ address: account.address });

  standin.conditions.holdMining();
  // Every payment uses nonce 0, so two of them compete for one place and at most one can be mined.
  // 21,000 is the gas of a plain transfer.
  const pay = (value: string, maxFeePerGas: string) =>
    wallet.sendTransaction({
      to: friend,
      nonce: 0,
      gas: 21_000n,
      value: parseEther(value),
      maxFeePerGas: parseGwei(maxFeePerGas),
      maxPriorityFeePerGas: parseGwei(maxFeePerGas),
    });
  const stuck = await pay('1', '2');
  // Twice the fee of the first, well above the tenth more that nodes commonly ask for a
  // replacement. It is sent only after the first was accepted, or there would be nothing to
  // replace.
  const replacement = await pay('0.1', '4');
  // Accepted but not mined, so there is no receipt yet.
  await expect(client.getTransactionReceipt({ hash: replacement })).rejects.toThrow('not be found');

  standin.conditions.releaseMining();
  expect((await client.getTransactionReceipt({ hash: replacement })).status).toBe('success');
  // The replacement has used up nonce 0, so the first payment can't be mined any more.
  await expect(client.getTransactionReceipt({ hash: stuck })).rejects.toThrow('not be found');
  await standin.close();
});

test('a Tron payment waits for the mining to go on', async () => {
  const key = `0x${'5a'.repeat(32)}`;
  const fromAddress = privateKeyToTronAddress(key);
  const toAddress = privateKeyToTronAddress(`0x${'5b'.repeat(32)}`);
  const node = createTronNode({ chainId: NetworkId.TRON });
  node.fund(fromAddress, 100_000_000n);
  // The small balance tells the two states apart: 1 before the payment arrives, and 1 + 5 = 6
  // after it.
  node.fund(toAddress, 1n);
  setHttpHandler(answerFetch(node.handle));
  const held = async () =>
    (await getTronBalance({ network: Network.TRON, address: toAddress, decimals: 6 })).balance;

  // Holds the mining from now on; null lets it go on.
  node.faults.miningHeldSince = Date.now();
  await sendTronTransfer({ network: Network.TRON, fromAddress, toAddress, amount: 5n }, key, 0n);
  expect(await held()).toBe(1n);
  node.faults.miningHeldSince = null;
  // Nothing happens between the release and this read, so the read itself must already find the
  // payment mined.
  expect(await held()).toBe(6n);
});

test('a Pi payment waits for the mining to go on', async () => {
  // Fills all 32 bytes of a seed with one number, which gives the same accounts on every run.
  const key = (byte: number) => encodeStrKey('secretSeed', new Uint8Array(32).fill(byte));
  const [sender, friend] = await Promise.all([1, 2].map((n) => privateKeyToPiAddress(key(n))));
  // Narrows both addresses to strings for the compiler, as destructured array items may be
  // undefined.
  if (!sender || !friend) throw new Error('NO_ACCOUNTS');
  const server = createHorizonServer({ networkPassphrase: 'Pi Network' });
  server.fund(sender, 1_000_000_000n);
  server.fund(friend, 20_000_000n);
  setHttpHandler(answerFetch(server.handle));
  const held = async () => (await getPiBalance({ address: friend })).balance;

  server.faults.miningHeldSince = Date.now();
  const payment = { fromPrivateKey: key(1), toAddress: friend, uiAmount: '3' };
  // Whether the transfer resolves or rejects while mining is held makes no difference here; the
  // balances below decide.
  await transferPi({ ...payment, approvedFee: 100_000n }).catch(() => undefined);
  expect(await held()).toBe(20_000_000n);
  server.faults.miningHeldSince = null;
  // Pi counts in ten-millionths: the 3 that were sent are 30,000,000, on top of the 20,000,000
  // already there.
  expect(await held()).toBe(50_000_000n);
});
