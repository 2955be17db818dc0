/*
 * Checks which nonce an address gets next when nodes disagree about its transactions. Each test
 * starts with empty memory and a chain that mines only on request, so a payment stays open until
 * evm_mine. Payments go through the real lock, signing and sending, and exchanging the HTTP
 * handler plays another node behind the same address.
 */
import { type Hex, keccak256 } from 'viem';
import { Network } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { createEvmClient, type EvmClient } from './client';
import { readEvmNonces } from './readEvmNonces';
import { sendEvmTransaction } from './sendTransaction';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from './testing/testChain';
import { withEvmSendLock } from './withEvmSendLock';

const network = Network.BSC;
const SPREAD_MS = 2 * 60_000;
const HOUR_MS = 60 * 60_000;

let chain: TestChain;
let client: EvmClient;

beforeEach(async () => {
  resetHttp();
  resetKeyValue();
  chain = await startTestChain(network);
  await chain.request('evm_setAutomine', false);
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  client = await createEvmClient(network);
});

const pay = () =>
  withEvmSendLock({ address: SENDER.address, network }, (turn) =>
    sendEvmTransaction({
      privateKey: SENDER.privateKey,
      network,
      turn,
      to: RECIPIENT as Hex,
      value: 1n,
      gas: 21_000n,
      gasPrice: 3n * 10n ** 9n,
    }),
  );

/** Another node takes the payment and never passes it on; `answer` is what comes back of that. */
async function payToAnotherNode(answer = (signed: Hex): string => keccak256(signed)) {
  // Only the broadcast is caught. Counts and lookups still reach the chain, which therefore never
  // hears of the payment.
  setHttpHandler((_url, init) => {
    const { id, method, params } = JSON.parse(String(init.body));
    return method === 'eth_sendRawTransaction'
      ? Response.json({ jsonrpc: '2.0', id, result: answer(params[0]) })
      : chain.handle(String(init.body));
  });
  const sent = await pay();
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  return sent;
}

const readNext = async (own?: Hex) => (await readEvmNonces(client, SENDER.address, own)).next;

test('what one node took keeps its place for two minutes, though the one asked doesn’t know it', async () => {
  const { hash } = await payToAnotherNode();
  expect(await readNext()).toBe(1);
  // With its own hash left out, the payment finds its place 0 free again.
  expect(await readNext(hash)).toBe(0);
  // The window excludes its end: at an age of exactly two minutes the note no longer holds the
  // nonce.
  advanceClock(SPREAD_MS);
  expect(await readNext()).toBe(0);
});

test('what is mined keeps its place, too, where the next node lags behind its block', async () => {
  await pay();
  await chain.request('evm_mine');
  expect(await readNext()).toBe(1);
  // This chain counts 0 and doesn't know the hash, so only the note of the taking leads to 1.
  const lagging = await startTestChain(network);
  setHttpHandler((_url, init) => lagging.handle(String(init.body)));
  expect(await readNext()).toBe(1);
});

test('what no node is known to have taken blocks nobody', async () => {
  // A foreign hash ends as "unknown", so no time of taking is noted.
  await payToAnotherNode(() => `0x${'11'.repeat(32)}`);
  expect(await readNext()).toBe(0);
});

test('a clock that was set back doesn’t make the two minutes last', async () => {
  await payToAnotherNode();
  // The noted time now lies an hour ahead, and a time ahead never counts as just taken.
  advanceClock(-HOUR_MS);
  expect(await readNext()).toBe(0);
  advanceClock(HOUR_MS);
});

test('a payment behind one that got lost is mined once the next has taken the free place', async () => {
  await payToAnotherNode();
  // Nonce 1 can't be mined while 0 is missing. Once 0 is filled, one block takes both, hence the
  // count of 2.
  expect((await pay()).nonce).toBe(1);
  await chain.request('evm_mine');
  advanceClock(SPREAD_MS);
  expect((await pay()).nonce).toBe(0);
  await chain.request('evm_mine');
  expect(await readEvmNonces(client, SENDER.address)).toEqual({ mined: 2, next: 2 });
});
