/*
 * Reads the balance through a local server that plays the chain's node, and counts the requests
 * each case costs.
 */
import '../../../../tools/standin/startStandinForApp';
import { parseUnits } from 'viem';
import type { Standin } from '../../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../../tools/standin/startStandinForApp';
import { getMarudoTokenBalance } from './getMarudoTokenBalance';

const ADDRESS = `0x${'c1'.repeat(20)}`;

let standin: Standin;
beforeAll(async () => {
  standin = await startStandinForApp();
});
afterAll(() => standin.close());

test('the balance is read whole and in the smallest unit, in two requests', async () => {
  // The chain gives tokens to addresses that it is asked about.
  await getMarudoTokenBalance(ADDRESS);
  // Counted after the first reading, so its requests don't enter the sum.
  const before = standin.requests.length;
  const read = await getMarudoTokenBalance(ADDRESS);
  // One request asks for the chain id; the token's details and the balance share the other as a
  // batch.
  expect(standin.requests.length - before).toBe(2);
  expect(read).toMatchObject({ chainId: 56, address: ADDRESS, symbol: 'MARUDO' });
  expect(BigInt(read.rawBalance)).toBeGreaterThan(0n);
  // Scaling the readable balance back up must give the raw one, so no digit was lost.
  expect(parseUnits(read.balance, read.decimals)).toBe(BigInt(read.rawBalance));
});

test('a node of the test network is not asked for balances', async () => {
  // 0x61 is 97, while the app expects 56. The single request shows that the reading stops there.
  const body = [{ jsonrpc: '2.0', id: 1, result: '0x61' }];
  standin.faults.add({ path: '/rpc/evm/56', asking: 'eth_chainId', status: 200, body });
  const before = standin.requests.length;
  await expect(getMarudoTokenBalance(ADDRESS)).rejects.toThrow('MARUDO 余额节点不是 BSC 主网');
  expect(standin.requests.length - before).toBe(1);
});

test('an address of another kind costs no request', async () => {
  const before = standin.requests.length;
  await expect(getMarudoTokenBalance(`G${'A'.repeat(55)}`)).rejects.toThrow('请先选择 EVM 钱包');
  expect(standin.requests.length).toBe(before);
});
