import type { Hex } from 'viem';
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { keyValue } from '@/platform/key-value/keyValue';
import { RECIPIENT } from '@/wallet/evm/testing/testChain';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import {
  type Interruption,
  type PayingWallet,
  PIN,
  startPayingWallet,
} from '@/wallet/order-payments/testing/payingWallet';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import { replaceAlone } from '@/wallet/stuck-payments/testing/stuckPayments';
import { type BoxCheckoutPorts, boxCheckoutPorts } from './boxCheckoutPorts';
import type { BoxCheckoutState } from './boxCheckoutState';
import { type BoxCheckout, createBoxCheckout } from './createBoxCheckout';
import { startBoxSaleService } from './testing/boxSaleService';

const PRICE = 100n * 10n ** 18n;
const OTHER_HASH = `0x${'9'.repeat(64)}`;

let world: PayingWallet;
let service: ReturnType<typeof startBoxSaleService>;
let errors: string[];

beforeEach(async () => {
  service = startBoxSaleService();
  world = await startPayingWallet(service.answer, 10_000n);
  errors = [];
  for (const key of keyValue.keys()) keyValue.remove(key);
});

afterEach(() => jest.restoreAllMocks());

type Wrap = (ports: BoxCheckoutPorts) => BoxCheckoutPorts;

function openCheckout(wrap: Wrap = (ports) => ports): BoxCheckout {
  const { scope } = world;
  return createBoxCheckout({
    owner: 'buyer',
    scopeForCurrent: () => scope,
    onError: (error) => errors.push((error as Error).message),
    openPorts: (requireCurrent) => wrap(boxCheckoutPorts({ ...scope, requireCurrent })),
  });
}

/** Calls `before` with the name of each port that is about to be used. */
function watching(before: (port: string) => void): Wrap {
  return (ports) =>
    new Proxy(ports, {
      get: (target, port: keyof BoxCheckoutPorts) => {
        const call = target[port] as (...input: unknown[]) => Promise<unknown>;
        return (...input: unknown[]) => {
          before(port);
          return call(...input);
        };
      },
    });
}

async function confirmOne(checkout: BoxCheckout): Promise<void> {
  await checkout.restore();
  await checkout.create('A', 1);
  await checkout.prepare();
}

async function buyOne(checkout: BoxCheckout): Promise<void> {
  await confirmOne(checkout);
  await checkout.pay(PIN);
}

/** Presses what the screen offers, until the payment is on its way. */
async function carryOn(checkout: BoxCheckout): Promise<void> {
  await checkout.restore();
  for (let turn = 0; turn < 5; turn += 1) {
    const { phase, order, signedHash } = checkout.store.getState();
    // The service may know of a payment that never left.
    if (phase === 'pending') return checkout.resume();
    if (!order) await checkout.create('A', 1);
    else if (signedHash) await checkout.resume();
    else if (phase === 'confirm') await checkout.pay(PIN);
    else await checkout.prepare();
  }
  throw new Error(`Stays ${JSON.stringify(stateOf(checkout))}`);
}

/** The service has seen the payment, and the buyer that the purchase is over. */
async function finish(checkout: BoxCheckout): Promise<void> {
  const { order } = checkout.store.getState();
  const times = { paidAt: order?.createdAt, paymentVerifiedAt: order?.createdAt };
  Object.assign(orderOf(checkout), { status: 'completed', ...times });
  await checkout.restore();
  await checkout.cancelUnsigned(checkout.store.getState().order);
  expect(checkout.store.getState().phase).toBe('idle');
}

function orderOf(checkout: BoxCheckout) {
  const order = service.orders.get(checkout.store.getState().intent?.requestId ?? '');
  if (!order) throw new Error('NO_ORDER');
  return order;
}

const stateOf = ({ store }: BoxCheckout): Partial<BoxCheckoutState> => {
  const { phase, error } = store.getState();
  return { phase, error };
};

const countPaid = async () => ({
  tokens: (await world.tokensOf(RECIPIENT)) / PRICE,
  sent: await world.countSent(),
  orders: service.orders.size,
});

test.each<Interruption>(['ended', 'left'])(
  'one purchase is one order and one payment, whichever wait the app was %s during',
  async (kind) => {
    const before = await countPaid();
    let interrupted: unknown;
    let wait = 0;
    do {
      wait += 1;
      interrupted = await world.interrupt(kind, wait, () => buyOne(openCheckout()));
      const checkout = openCheckout();
      await carryOn(checkout);
      await finish(checkout);
      expect(await countPaid()).toEqual({
        tokens: BigInt(wait),
        sent: before.sent + wait,
        orders: wait,
      });
    } while (interrupted);
    expect(wait).toBeGreaterThan(20);
  },
  120_000,
);

test('a disposed checkout shows and does nothing more, but sends what is signed', async () => {
  let step = 0;
  let wasDisposed: boolean;
  do {
    step += 1;
    const used: string[] = [];
    const late: unknown[] = [];
    wasDisposed = false;
    const checkout = openCheckout(
      watching((port) => {
        used.push(port);
        if (used.length !== step) return;
        checkout.dispose();
        wasDisposed = true;
        checkout.store.subscribe((state) => late.push(state));
      }),
    );
    await buyOne(checkout);
    const isSigned = used.includes('bind');
    if (wasDisposed) expect([late, errors]).toEqual([[], []]);
    if (wasDisposed && !isSigned) expect(used).toHaveLength(step);
    expect((await countPaid()).tokens).toBe(BigInt(isSigned ? step : step - 1));

    const next = openCheckout();
    await carryOn(next);
    await finish(next);
    expect((await countPaid()).tokens).toBe(BigInt(step));
  } while (wasDisposed);
  expect(step).toBeGreaterThan(12);
}, 60_000);

test('a double tap signs once, also on two screens', async () => {
  const used: string[] = [];
  const checkouts = [1, 2].map(() => openCheckout(watching((port) => used.push(port))));
  for (const checkout of checkouts) await confirmOne(checkout);
  await Promise.all(checkouts.flatMap(({ pay }) => [pay(PIN), pay(PIN)]));
  expect(used.filter((port) => port === 'sign')).toHaveLength(1);
  expect(checkouts.map(stateOf)).toEqual([
    { phase: 'pending', error: null },
    { phase: 'unknown', error: 'BOX_CHECKOUT_CONFIRM_AGAIN' },
  ]);
  expect(await countPaid()).toMatchObject({ tokens: 1n, orders: 1 });
});

test('nothing is signed while the payer sends something else', async () => {
  const used: string[] = [];
  const checkout = openCheckout(watching((port) => used.push(port)));
  await confirmOne(checkout);
  const payer = { address: world.scope.address, network: Network.BSC };
  await withEvmSendLock(payer, () => checkout.pay(PIN));
  expect(stateOf(checkout)).toEqual({ phase: 'unknown', error: 'RECOVERY_SEND_BUSY' });
  expect(used).not.toContain('sign');
});

test('a confirmation serves once, and only for what was confirmed', async () => {
  const checkout = openCheckout();
  await confirmOne(checkout);
  await checkout.pay({ kind: 'pin', credential: '000000' });
  expect(stateOf(checkout)).toEqual({ phase: 'unknown', error: 'WRONG_PIN' });
  const again = { phase: 'unknown', error: 'BOX_CHECKOUT_CONFIRM_AGAIN' };
  await checkout.pay(PIN);
  expect(stateOf(checkout)).toEqual(again);

  await checkout.prepare();
  orderOf(checkout).reservationExpiresAt = '2026-01-02T03:16:00Z';
  await checkout.pay(PIN);
  expect(stateOf(checkout)).toEqual(again);
  expect((await countPaid()).tokens).toBe(0n);
});

test('a choice is bound to its request until it is given up', async () => {
  const checkout = openCheckout();
  await checkout.restore();
  await checkout.create('A', 4);
  expect(checkout.store.getState()).toMatchObject({ intent: null, error: 'BOX_CHECKOUT_INVALID' });

  await checkout.create('B', 2);
  const { requestId } = orderOf(checkout);
  await checkout.create('B', 2);
  await checkout.create('A', 1);
  expect(checkout.store.getState()).toMatchObject({
    error: 'BOX_CHECKOUT_CHOICE_LOCKED',
    intent: { requestId },
  });
  expect(service.requests.filter((path) => path === '/orders')).toHaveLength(1);

  const order = orderOf(checkout);
  await checkout.cancelUnsigned(checkout.store.getState().order);
  expect([checkout.store.getState().phase, order.reservationExpiresAt]).toEqual(['idle', null]);
  await checkout.create('A', 1);
  expect(orderOf(checkout).requestId).not.toBe(requestId);
});

test('a signed payment bars the next purchase until the service itself has refused it', async () => {
  const checkout = openCheckout();
  await confirmOne(checkout);
  service.binds = 'down';
  await checkout.pay(PIN);
  expect(checkout.store.getState()).toMatchObject({ phase: 'unknown', bindRefused: false });
  await checkout.cancelUnsigned(checkout.store.getState().order);
  expect(stateOf(checkout)).toEqual({ phase: 'unknown', error: 'BOX_CHECKOUT_NOT_UNSIGNED' });

  service.binds = 'refused';
  await checkout.resume();
  expect(checkout.store.getState().bindRefused).toBe(true);
  service.binds = 'down';
  await checkout.resume();
  expect(checkout.store.getState().bindRefused).toBe(false);
  service.binds = 'refused';
  await checkout.resume();
  await checkout.cancelUnsigned(checkout.store.getState().order);
  expect(stateOf(checkout)).toEqual({ phase: 'idle', error: null });

  service.binds = 'taken';
  await buyOne(checkout);
  expect(await countPaid()).toMatchObject({ tokens: 1n, orders: 2 });
});

test('a signed payment whose nonce was used up meanwhile is made anew, not bound', async () => {
  const checkout = openCheckout();
  await confirmOne(checkout);
  service.binds = 'down';
  await checkout.pay(PIN);
  service.binds = 'taken';
  await world.payElsewhere();

  await checkout.resume();
  expect(checkout.store.getState()).toMatchObject({
    error: 'BOX_CHECKOUT_CONFIRM_AGAIN',
    order: { txHash: null },
    signedHash: null,
  });
  await checkout.prepare();
  await checkout.pay(PIN);
  expect(checkout.store.getState().phase).toBe('pending');
  expect(await countPaid()).toMatchObject({ tokens: 1n, orders: 1 });
});

/** The sale waits for a payment that never left: another account was chosen before it was sent. */
async function leaveUnsent(): Promise<BoxCheckout> {
  const { setSelectedAccount } = getWalletSessionActions();
  const { walletId, accountId } = world.scope;
  setSelectedAccount(walletId, accountId, Network.BSC);
  const isSending = (port: string) => port === 'broadcast';
  await buyOne(
    openCheckout(
      watching((port) => isSending(port) && setSelectedAccount(walletId, 'other', Network.BSC)),
    ),
  );
  const checkout = openCheckout();
  await checkout.restore();
  return checkout;
}

test('a payment that wasn’t sent says so, and the same one is sent on the return', async () => {
  const checkout = await leaveUnsent();
  const { phase, signedHash, standing } = checkout.store.getState();
  expect([phase, standing]).toEqual(['pending', 'unsent']);
  await checkout.resume();
  expect(checkout.store.getState()).toMatchObject({ signedHash, standing: 'sent' });
  expect(await countPaid()).toMatchObject({ tokens: 1n, orders: 1 });
});

test('a payment that can’t be mined any more ends with its purchase, and closes no other', async () => {
  const checkout = await leaveUnsent();
  await world.payElsewhere();
  await world.chain.request('hardhat_mine', '0xb');
  await checkout.resume();
  expect(checkout.store.getState()).toMatchObject({ phase: 'pending', standing: 'overtaken' });
  await checkout.cancelUnsigned(checkout.store.getState().order);
  expect(stateOf(checkout)).toEqual({ phase: 'idle', error: null });
  await buyOne(checkout);
  expect(await countPaid()).toMatchObject({ tokens: 1n, orders: 2 });
});

describe('a forgotten payment that the sale was told of late', () => {
  /** It was signed but not bound, and another payment has used its nonce. */
  const forgetPayment = async (checkout: BoxCheckout) => {
    await confirmOne(checkout);
    service.binds = 'down';
    await checkout.pay(PIN);
    service.binds = 'taken';
    const { signedHash: txHash } = checkout.store.getState();
    await world.payElsewhere();
    await checkout.resume();
    expect(checkout.store.getState()).toMatchObject({ phase: 'unknown', signedHash: null });
    return () => Object.assign(orderOf(checkout), { status: 'payment_submitted', txHash });
  };
  const leaveAndBuyAnew = async (checkout: BoxCheckout) => {
    await checkout.restore();
    expect(checkout.store.getState()).toMatchObject({ phase: 'pending', standing: 'overtaken' });
    await checkout.cancelUnsigned(checkout.store.getState().order);
    expect(stateOf(checkout)).toEqual({ phase: 'idle', error: null });
    await buyOne(checkout);
    expect(await countPaid()).toMatchObject({ tokens: 1n, orders: 2 });
  };

  test('closes no other purchase', async () => {
    const checkout = openCheckout();
    const reachSale = await forgetPayment(checkout);
    reachSale();
    await checkout.restore();
    expect(checkout.store.getState()).toMatchObject({ phase: 'pending', standing: 'unsent' });
    await checkout.cancelUnsigned(checkout.store.getState().order);
    expect(stateOf(checkout).error).toBe('BOX_CHECKOUT_NOT_UNSIGNED');
    await world.chain.request('hardhat_mine', '0xb');
    await leaveAndBuyAnew(checkout);
  });

  test('closes none either when the order was about to be paid anew', async () => {
    let reachSale = () => {};
    const checkout = openCheckout(watching((port) => port === 'bind' && reachSale()));
    const reach = await forgetPayment(checkout);
    reachSale = () => {
      reach();
      reachSale = () => {};
    };
    await checkout.prepare();
    await checkout.pay(PIN);
    expect(stateOf(checkout).error).toBe('BOX_CHECKOUT_HASH_CONFLICT');
    await world.chain.request('hardhat_mine', '0xb');
    await leaveAndBuyAnew(checkout);
  });
});

test('an order that has ended while the phone slept isn’t paid', async () => {
  const checkout = openCheckout(
    watching((port) => {
      if (port !== 'broadcast') return;
      setAppStatus('background');
      orderOf(checkout).status = 'failed';
      setAppStatus('active');
    }),
  );
  await buyOne(checkout);
  expect([stateOf(checkout).phase, (await countPaid()).tokens]).toEqual(['done', 0n]);
});

test('a payment that was replaced elsewhere ends with its order', async () => {
  const checkout = openCheckout();
  await buyOne(checkout);
  orderOf(checkout).txHash = OTHER_HASH;
  await checkout.restore();
  expect(checkout.store.getState()).toMatchObject({
    error: 'BOX_CHECKOUT_HASH_CONFLICT',
    order: { txHash: OTHER_HASH },
  });
  await finish(checkout);
});

test.each(['accelerate', 'cancel'] as const)(
  'after "%s", a payment that gave way to another one with it closes no other purchase',
  async (action) => {
    const { chain, scope } = world;
    await chain.request('evm_setAutomine', false);
    const checkout = openCheckout();
    await buyOne(checkout);
    const payment = checkout.store.getState().signedHash as Hex;
    const { baseUrl, userId, accessToken } = scope;
    const funding = { baseUrl, userId, accessToken };
    const payer = { ...scope, network: Network.BSC, funding };
    const quote = await quoteEvmRecovery(payer, payment, action);
    const { txHash } = await replaceAlone({ scope: payer, quote, authentication: PIN });
    await checkout.restore();
    expect(stateOf(checkout).error).toBe('BOX_CHECKOUT_HASH_CONFLICT');

    await chain.request('hardhat_dropTransaction', txHash);
    await world.payElsewhere();
    await chain.request('hardhat_mine', '0xc');
    await checkout.restore();
    expect(checkout.store.getState()).toMatchObject({ phase: 'pending', standing: 'overtaken' });
    await checkout.cancelUnsigned(checkout.store.getState().order);
    expect(stateOf(checkout)).toEqual({ phase: 'idle', error: null });
    expect((await countPaid()).tokens).toBe(0n);
  },
);
