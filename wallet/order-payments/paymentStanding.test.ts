/*
 * Signs payments on a simulated chain, lets something else happen at their nonce, mines, and then
 * reads what became of them. The first group tells a replacement that arrived from one that was
 * lost on its way. The second covers replacements that were sped up themselves: they count for the
 * payment only if they make the same transfer, or if the payment's own transfer can't be read.
 */
import { getAddress } from 'viem';
import { setHttpHandler } from '@/platform/http/http.node';
import { keyValue } from '@/platform/key-value/keyValue';
import { parseEvmPrivateKey } from '@/wallet/evm/keys';
import { signEvmTransaction } from '@/wallet/evm/signTransaction';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import {
  GWEI,
  PIN,
  replaceAlone,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { keepPaymentNonce } from './paymentNonces';
import { readPaymentStanding } from './paymentStanding';
import { storeSignedPayment } from './signedPayments';

/** Another payment takes the place of all that waits there. */
async function overtake({ chain, pay }: StuckPayments, payment: string): Promise<void> {
  // Dropping the waiting payment frees its nonce, so that the next one can take it.
  await chain.request('hardhat_dropTransaction', payment);
  await pay({ value: 5n });
}

test.each([
  ['accelerate', true, 'sent'],
  ['accelerate', false, 'overtaken'],
  ['cancel', true, 'overtaken'],
] as const)(
  'after "%s", which has arrived: %s, a payment is %s',
  async (action, arrives, standing) => {
    const world = await startStuckPayments();
    const { scope, handle } = world;
    const payment = await world.pay();
    // Without a kept nonce nothing counts as superseded, and the standing would be "unsent"
    // instead of "overtaken".
    keepPaymentNonce(payment, 0);
    const quote = await quoteEvmRecovery(scope, payment, action);
    // Installed after the quote, whose requests must get through; from here on only a request that
    // broadcasts can fail.
    setHttpHandler((url, init) => {
      const isLost = !arrives && String(init.body).includes('eth_sendRawTransaction');
      return isLost ? Promise.reject(new TypeError('Network request failed')) : handle(url, init);
    });
    // A lost broadcast may reject here; the test is about the standing that is read afterwards.
    await replaceAlone({ scope, quote, authentication: PIN }).catch(() => undefined);
    if (!arrives) await overtake(world, payment);
    await world.mine();
    // 0xb is eleven blocks: the use of the nonce then lies well below the newest block.
    await world.chain.request('hardhat_mine', '0xb');
    expect(await readPaymentStanding(scope, payment)).toBe(standing);
  },
);

/** Signed and stored as an order's payment is, and sent nowhere yet. */
async function signPayment(value: bigint) {
  const key = parseEvmPrivateKey(SENDER.privateKey);
  if (!key) throw new Error('NO_KEY');
  const from = getAddress(SENDER.address);
  const transfer = { chainId: 56, to: getAddress(RECIPIENT), value, data: '0x' } as const;
  const fees = { type: 'legacy', nonce: 0, gas: 60_000n, gasPrice: 2n * GWEI } as const;
  const signed = signEvmTransaction(key, { ...transfer, ...fees });
  const intent = { ...transfer, from, fingerprint: '0xab' } as const;
  // Storing must also note the nonce and the transfer under the hash, since the tests below read
  // the standing without keeping either themselves.
  return { signed, txHash: await storeSignedPayment('BOX_PAYMENT', 'item', intent, signed) };
}

describe('of what was sped up at its nonce, only its own transfer stands for a payment', () => {
  const speedUp = async ({ scope, chain }: StuckPayments, txHash: string) => {
    const quote = await quoteEvmRecovery(scope, txHash, 'accelerate');
    await replaceAlone({ scope, quote, authentication: PIN });
    await chain.request('hardhat_mine', '0xb');
  };

  test('not its cancellation', async () => {
    const world = await startStuckPayments();
    const { scope, chain } = world;
    const { signed, txHash } = await signPayment(1n);
    await chain.request('eth_sendRawTransaction', signed);
    const quote = await quoteEvmRecovery(scope, txHash, 'cancel');
    const cancellation = await replaceAlone({ scope, quote, authentication: PIN });
    // This leaves an acceleration at nonce 0, but one of the cancellation's transfer, so the
    // filter by transfer drops it.
    await speedUp(world, cancellation.txHash);
    expect(await readPaymentStanding(scope, txHash)).toBe('overtaken');
  });

  test('not another payment', async () => {
    const world = await startStuckPayments();
    // The value of 2 sets this transfer apart from the one that `pay` makes at the same nonce. It
    // is never broadcast.
    const { txHash } = await signPayment(2n);
    await speedUp(world, await world.pay());
    expect(await readPaymentStanding(world.scope, txHash)).toBe('overtaken');
  });

  test.each([null, 'damaged'])('unless its own isn’t known: %s', async (kept) => {
    const world = await startStuckPayments();
    const { signed, txHash } = await signPayment(1n);
    const item = keyValue.keys().find((key) => key.includes('.transfer.')) ?? '';
    // Removed or damaged, the transfer reads as null, and then an acceleration at this nonce
    // counts whatever it pays.
    if (kept === null) keyValue.remove(item);
    else keyValue.set(item, kept);
    await world.chain.request('eth_sendRawTransaction', signed);
    await speedUp(world, txHash);
    expect(await readPaymentStanding(world.scope, txHash)).toBe('sent');
  });

  test('also where another phone had sped it up before', async () => {
    const world = await startStuckPayments();
    const { signed, txHash } = await signPayment(1n);
    // Signed at 2 gwei, it waits at nonce 0 until the same transfer at 5 gwei pushes it out.
    await world.chain.request('eth_sendRawTransaction', signed);
    // Nothing that this phone knows leads from one to the other.
    await speedUp(world, await world.pay({ gasPrice: 5n * GWEI }));
    // The sped-up payment has another hash, but its receiver, value and calldata match the kept
    // transfer.
    expect(await readPaymentStanding(world.scope, txHash)).toBe('sent');
  });
});
