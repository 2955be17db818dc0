import { setHttpHandler } from '@/platform/http/http.node';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import {
  PIN,
  replaceAlone,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { keepPaymentNonce } from './paymentNonces';
import { readPaymentStanding } from './paymentStanding';

/** Another payment takes the place of all that waits there. */
async function overtake({ chain, pay }: StuckPayments, payment: string): Promise<void> {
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
    keepPaymentNonce(payment, 0);
    const quote = await quoteEvmRecovery(scope, payment, action);
    setHttpHandler((url, init) => {
      const isLost = !arrives && String(init.body).includes('eth_sendRawTransaction');
      return isLost ? Promise.reject(new TypeError('Network request failed')) : handle(url, init);
    });
    await replaceAlone({ scope, quote, authentication: PIN }).catch(() => undefined);
    if (!arrives) await overtake(world, payment);
    await world.mine();
    await world.chain.request('hardhat_mine', '0xb');
    expect(await readPaymentStanding(scope, payment)).toBe(standing);
  },
);
