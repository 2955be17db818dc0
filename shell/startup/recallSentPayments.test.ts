/*
 * Checks that payments made before the phone kept a memory of them still hold their nonce after
 * recallSentPayments. A fake chain takes the payments, and the next free nonce is read before and
 * after the recall: 0 means the payment is forgotten, 1 that it counts again.
 */
import type { Hex } from 'viem';
import { insertTx } from '@/payments/sent/txRecords';
import { setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { createEvmClient } from '@/wallet/evm/client';
import { readEvmNonces } from '@/wallet/evm/readEvmNonces';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import {
  PIN,
  replaceAlone,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { recallSentPayments } from './recallSentPayments';

let world: StuckPayments;

beforeEach(async () => {
  world = await startStuckPayments();
  const { handle } = world;
  // Asks the chain for its "latest" state wherever the app asks for "pending". The answer then
  // leaves out payments still under way, and only the phone's own memory can raise the next nonce.
  setHttpHandler((url, init) =>
    handle(url, { ...init, body: String(init.body).replace('"pending"', '"latest"') }),
  );
});

const readNext = async () =>
  (await readEvmNonces(await createEvmClient(world.scope.network), SENDER.address)).next;

/** As an earlier version did, which noted nothing. */
async function payAndRecord() {
  const hash = await world.pay();
  // The hash is stored with capital digits and the address in small letters, so the recall can't
  // depend on how either is written.
  await insertTx({
    wallet_id: world.scope.walletId,
    wallet_account_id: world.scope.accountId,
    tx_hash: hash.replace(/[a-f]/g, (digit) => digit.toUpperCase()),
    network: world.scope.network,
    from_address: SENDER.address.toLowerCase(),
    to_address: null,
    value: '1',
    fee: null,
    block_timestamp: 0,
    ext: { nonce: 0 },
  });
}

/** A payment that no row tells of, as a purchase of Tickets, and was sped up. */
async function payAndReplace() {
  const { scope } = world;
  const quote = await quoteEvmRecovery(scope, (await world.pay()) as Hex, 'accelerate');
  await replaceAlone({ scope, quote, authentication: PIN });
  // Drops the memory of sent payments and the mark that a recall was done, which lie in the same
  // storage.
  resetKeyValue();
}

test.each([
  ['the history has open', payAndRecord],
  ['was replaced', payAndReplace],
])('after an update, what %s keeps its place', async (_what, pay) => {
  await pay();
  expect(await readNext()).toBe(0);
  await recallSentPayments();
  expect(await readNext()).toBe(1);
});

test('a journal that can’t be read fails nothing, and is read again at the next start', async () => {
  await payAndReplace();
  // The failed read leaves the recall unmarked, so the second call below tries again instead of
  // returning at once.
  const read = jest.spyOn(secureStore, 'get').mockRejectedValue(new Error('LOCKED'));
  await recallSentPayments();
  read.mockRestore();
  expect(await readNext()).toBe(0);
  await recallSentPayments();
  expect(await readNext()).toBe(1);
});
