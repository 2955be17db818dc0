/*
 * Tests what becomes of a card payment when the page, the app or the selected account changes
 * halfway. The request ending in /bind-tx, which tells the service of a payment, is the moment at
 * which the tests step in: service.intercept sees it and can run something, change the order or
 * make the request fail. The recipient's token balance then proves whether money moved, and the
 * holder's view shows what is told. Every test starts with a new service and a new wallet.
 */
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { RECIPIENT } from '@/wallet/evm/testing/testChain';
import { type PayingWallet, startPayingWallet } from '@/wallet/order-payments/testing/payingWallet';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { type CardHolder, openCards, VIRTUAL_CARD } from '../testing/cardHolder';
import { type CardService, startCardService } from '../testing/cardService';

/**
 * The power is taken first, so this is 10 to the 19th. Compared with the whole balance, it also
 * shows up a payment made twice.
 */
const PRICE = 10n * 10n ** 18n;

let world: PayingWallet;
let service: CardService;

beforeEach(async () => {
  // Some tests select another account, so the choice is set again before each one.
  getWalletSessionActions().setSelectedAccount('wallet', 'account', Network.BSC);
  service = startCardService();
  world = await startPayingWallet((...request) => service.answer(...request));
});
afterEach(() => setAppStatus('active'));

/** Reserves a card and pays it; something happens while the service learns of the payment. */
async function payWhile(holder: CardHolder, happens: () => void): Promise<void> {
  const order = await holder.actions.create(VIRTUAL_CARD);
  service.intercept = (request) => {
    // Runs in the middle of the payment, before the request has been answered. The callback may
    // put in an intercept of its own, which then holds until the payment call returns.
    if (request.endsWith('/bind-tx')) happens();
    return null;
  };
  await holder.actions.pay(order);
  service.intercept = () => null;
}

test('a payment that was agreed to is made though its page is left, and the return says so', async () => {
  const holder = openCards(world);
  const leave = await holder.enter();
  await payWhile(holder, leave);
  expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
  // The order has moved past pending_payment by now, so the second visit must not ask the holder
  // to check the payment again.
  await holder.enter();
  expect(holder.view()).toMatchObject({
    error: null,
    order: { status: 'payment_submitted' },
    paymentStanding: 'sent',
  });
});

test('whoever is back before the payment has left sees how it ends', async () => {
  const holder = openCards(world);
  const leave = await holder.enter();
  // Leaving and returning within the same request makes the second visit load while the payment of
  // the first is still running.
  await payWhile(holder, () => {
    leave();
    holder.enterScreen();
  });
  await holder.settle();
  expect(holder.view()).toMatchObject({ error: null, order: { status: 'payment_submitted' } });
});

test('an order that ended while the app was out of sight is not paid', async () => {
  const holder = openCards(world);
  await holder.enter();
  await payWhile(holder, () => {
    setAppStatus('background');
    const [order] = service.orders;
    // The order is closed at its next reading, after the payment was bound, so the balance of zero
    // shows that the order is looked at again before anything is sent.
    service.intercept = (request) => {
      if (request.startsWith('GET /orders/')) Object.assign(order ?? {}, { status: 'closed' });
      return null;
    };
  });
  expect(await world.tokensOf(RECIPIENT)).toBe(0n);
});

describe('a payment that was bound, but never sent', () => {
  const leaveUnsent = async () => {
    const first = openCards(world);
    await first.enter();
    // Changing the account while the payment is being bound keeps it from going out; the zero
    // balance below makes sure of this starting point.
    await payWhile(first, () =>
      getWalletSessionActions().setSelectedAccount('another', 'another', Network.BSC),
    );
    expect(await world.tokensOf(RECIPIENT)).toBe(0n);
    return openCards(world);
  };

  test('is told as such, and can be sent', async () => {
    const { enter, settle, view, actions } = await leaveUnsent();
    await enter();
    expect(view()).toMatchObject({ signatureState: 'signed', paymentStanding: 'unsent' });
    await actions.resume();
    await settle();
    expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
    expect(await world.countSent()).toBe(2);
  });

  test('is given up once another one has taken its place for good', async () => {
    const { enter, view, actions } = await leaveUnsent();
    await world.payElsewhere();
    // 0xb mines 11 blocks, which puts the other payment deep enough to count as final.
    await world.chain.request('hardhat_mine', '0xb');
    await enter();
    expect(view().paymentStanding).toBe('overtaken');
    await actions.resume();
    expect(view().error).toBe('UCARD_PAYMENT_OVERTAKEN');
    // As the old payment can no longer take effect, the holder is free to reserve anew.
    expect(await actions.newReservation()).toBe(true);
  });
});

test.each([
  ['the order is left', false],
  ['the order is being paid anew', true],
])('a forgotten payment that the service hears of late holds nothing up: %s', async (_, again) => {
  const holder = openCards(world);
  const { actions, view, settle } = holder;
  const look = async () => {
    await actions.checkOrder();
    await settle();
    return view();
  };
  await holder.enter();
  const order = await actions.create(VIRTUAL_CARD);
  let arrive = () => {};
  service.intercept = (request, body) => {
    if (!request.endsWith('/bind-tx')) return null;
    // Plays the late news: the order takes on the body of the lost request as if it had arrived,
    // and the intercept is removed so that this happens once.
    arrive = () => {
      Object.assign(service.orders[0] ?? {}, body, { status: 'payment_submitted' });
      service.intercept = () => null;
    };
    // The app sees a network failure and cannot tell whether the service heard of the payment;
    // here it did not.
    throw new TypeError('Network request failed');
  };
  await actions.pay(order);
  await world.payElsewhere();
  await actions.resume();
  expect(view().error).toBe('BOX_PAYMENT_QUOTE_CHANGED');
  if (again) {
    service.intercept = (request) => {
      // The old news comes in just as the new payment is being bound, the worst moment for mixing
      // up the two.
      if (request.endsWith('/bind-tx')) arrive();
      return null;
    };
    await actions.pay();
  } else arrive();

  // Before the blocks are mined the two cases still differ; afterwards both must come out as
  // overtaken.
  expect((await look()).paymentStanding).toBe(again ? 'unsent' : 'sent');
  await world.chain.request('hardhat_mine', '0xb');
  expect((await look()).paymentStanding).toBe('overtaken');
  expect(await actions.newReservation()).toBe(true);
  await actions.pay(await actions.create(VIRTUAL_CARD));
  expect(view().error).toBe(null);
  // One price after all these attempts: the new card was paid, and the forgotten payment did not
  // come on top of it.
  expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
});

test('an order that another phone has paid is never told as unpaid', async () => {
  const first = openCards(world);
  await first.enter();
  await payWhile(first, () =>
    getWalletSessionActions().setSelectedAccount('another', 'another', Network.BSC),
  );
  await world.payElsewhere();
  await world.chain.request('hardhat_mine', '0xb');
  // The service waits for the other phone's payment of the same order.
  Object.assign(service.orders[0] ?? {}, { txHash: `0x${'ab'.repeat(32)}` });
  // Opened after the service's order was given the other hash, so this holder meets a payment that
  // is not its own.
  const { enter, view, actions } = openCards(world);
  await enter();
  await actions.resume();
  // Told as closed and not as overtaken, since overtaken would suggest that the order is still
  // unpaid.
  expect(view().error).toBe('UCARD_PAYMENT_CLOSED');
});
