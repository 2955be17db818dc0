/*
 * Plays whole card purchases against a test chain and an in-process card service, and counts
 * tokens, transactions and orders afterwards. The central test cuts a purchase off at each of its
 * waits in turn and has a newly opened holder complete it; the others lose answers, use up nonces
 * or leave a quote open. Chain and service are renewed before each test, while several holders
 * within one test may share them, as successive runs of an app would.
 */
import { Network } from '@/config/network';
import { fetchByTxHash } from '@/payments/sent/txRecords';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import {
  type Interruption,
  type PayingWallet,
  PIN,
  startPayingWallet,
} from '@/wallet/order-payments/testing/payingWallet';
import { type CardHolder, openCards, VIRTUAL_CARD } from '../testing/cardHolder';
import { AFTERWARDS, type CardService, NOW, startCardService } from '../testing/cardService';

/**
 * Ten tokens in units of 18 decimals, which is why the history shows the amount as 10.
 */
const PRICE = 10n * 10n ** 18n;

let world: PayingWallet;
let service: CardService;

beforeEach(async () => {
  service = startCardService();
  // Looks up `service` at each call, so the wallet reaches the one made for the current test.
  world = await startPayingWallet((...request) => service.answer(...request), 100_000n);
});

afterEach(() => jest.restoreAllMocks());

async function reserveAndPay(holder: CardHolder): Promise<void> {
  await holder.enter();
  // An order left from an earlier round would otherwise be the current one, so it is let go before
  // a new card is reserved.
  if (holder.view().order) await holder.actions.newReservation();
  const order = await holder.actions.create(VIRTUAL_CARD);
  // `create` gives nothing when it was refused or failed, and then there is nothing to pay.
  if (order) await holder.actions.pay(order);
}

/** Presses what the screen offers, until the payment is on its way. */
async function carryOn(holder: CardHolder, before: bigint): Promise<void> {
  const { actions } = holder;
  // Six turns are the limit, so a purchase that makes no headway ends in the error below and not
  // in an endless loop.
  for (let turn = 0; turn < 6; turn += 1) {
    await holder.settle();
    // Measured on the chain and not in the view: the recipient's balance must exceed what it was
    // before this round.
    if ((await world.tokensOf(RECIPIENT)) > before) return;
    const { order, pendingRequest, signatureState } = holder.view();
    if (order?.status === 'reserved') await actions.newReservation();
    else if (!order) await actions.create(pendingRequest ? undefined : VIRTUAL_CARD);
    else if (signatureState === 'signed') await actions.resume();
    else await actions.pay();
  }
  const { order, error, signatureState } = holder.view();
  throw new Error(`Stays ${order?.status}, ${signatureState}: ${error}`);
}

/** The chain has confirmed the payment, and the holder looks at another card. */
async function finish({ view, actions }: CardHolder): Promise<void> {
  // Plays the service's part by hand: the newest order becomes reserved, with its own transaction
  // as the confirmed one.
  const order = service.orders.at(-1);
  Object.assign(order ?? {}, {
    status: 'reserved',
    reservedAt: NOW,
    confirmedTxHash: order?.txHash,
  });
  expect(await actions.newReservation()).toBe(true);
  expect(view()).toMatchObject({ order: null, pendingRequest: false });
}

test.each<Interruption>(['ended', 'left'])(
  'one card is one order and one payment, whichever wait the app was %s during',
  async (kind) => {
    const sentBefore = await world.countSent();
    let interrupted: unknown;
    let wait = 0;
    // Round n interrupts the n-th wait. The loop ends when `interrupt` reports nothing
    // interrupted, as the purchase then has fewer waits than n.
    do {
      wait += 1;
      const before = await world.tokensOf(RECIPIENT);
      const first = openCards(world);
      interrupted = await world.interrupt(kind, wait, () => reserveAndPay(first));
      // A second holder over the same wallet and service stands for the app being opened again.
      const holder = openCards(world);
      await holder.enter();
      await carryOn(holder, before);
      await finish(holder);
      // Tokens are counted per round, the other two since the start: after round 3 this expects 1
      // payment's worth of tokens, 3 sent and 3 orders.
      expect({
        tokens: ((await world.tokensOf(RECIPIENT)) - before) / PRICE,
        sent: (await world.countSent()) - sentBefore,
        orders: service.orders.length,
      }).toEqual({ tokens: 1n, sent: wait, orders: wait });
    } while (interrupted);
    // Guards the test itself: if interruptions stopped taking effect, the loop would end after one
    // round and prove next to nothing.
    expect(wait).toBeGreaterThan(40);
  },
  240_000,
);

/** Reserves a card and signs its payment, of which the service never hears. */
async function signUnheard(holder: CardHolder): Promise<void> {
  // Only the announcement of the transaction fails, which comes after signing; that leaves a
  // signature the service knows nothing about.
  service.intercept = (request) => {
    if (request.endsWith('/bind-tx')) throw new TypeError('Network request failed');
    return null;
  };
  await reserveAndPay(holder);
  service.intercept = () => null;
  expect(holder.view()).toMatchObject({ signatureState: 'signed', error: 'UCARD_REQUEST_FAILED' });
}

test.each(['POST /orders', '/preflight', '/bind-tx'])(
  'a lost answer to %s costs a second press, and nothing else',
  async (request) => {
    const holder = openCards(world);
    service.loseAnswerTo = request;
    await reserveAndPay(holder);
    // Whichever answer is lost, the first attempt must stop before any tokens move.
    expect(await world.tokensOf(RECIPIENT)).toBe(0n);
    await carryOn(holder, 0n);
    expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
    expect(service.orders).toHaveLength(1);
  },
);

test('two quick presses are one order and one payment', async () => {
  const holder = openCards(world);
  const { actions } = holder;
  await holder.enter();
  // Both calls start in the same tick. The core marks itself as acting before its first wait, so
  // the second call is dropped.
  await Promise.all([actions.create(VIRTUAL_CARD), actions.create(VIRTUAL_CARD)]);
  await Promise.all([actions.pay(), actions.pay()]);
  expect(service.orders).toHaveLength(1);
  expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
});

test('a payment that was sent stands in the history, and is followed', async () => {
  const holder = openCards(world);
  await reserveAndPay(holder);
  const { txHash } = service.orders[0] ?? {};
  expect(await fetchByTxHash(txHash ?? '')).toMatchObject({
    from_address: SENDER.address,
    to_address: RECIPIENT,
    ext: { amount: '10', nonce: 1, token: { symbol: 'USDT' } },
  });
  expect(holder.ports.enqueueTask).toHaveBeenCalledWith(
    'checkTxStatus',
    { txHash, network: Network.BSC, skipsActivityReport: true },
    'low',
  );
});

describe('a signed payment that the service never heard of', () => {
  test('is sent on, and holds its order fast until then', async () => {
    const holder = openCards(world);
    await signUnheard(holder);
    const { actions, view } = holder;
    // Paying, reserving anew and changing the network could each lead to a second payment beside
    // the signed one, so all three are refused.
    for (const press of [actions.pay, actions.newReservation, () => actions.changeNetwork('56')]) {
      await press();
      expect(view().error).toBe('UCARD_ORIGINAL_REQUIRED');
    }
    await actions.resume();
    expect(view()).toMatchObject({ error: null, order: { status: 'payment_submitted' } });
    expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
  });

  test('is made anew when another one has used up its nonce', async () => {
    const holder = openCards(world);
    await signUnheard(holder);
    // Another transaction takes the nonce of the signed payment, which can therefore no longer be
    // mined.
    await world.payElsewhere();
    await holder.actions.resume();
    await holder.settle();
    // The dead signature is dropped and the order is payable again, but the holder has to press
    // once more for a new quote.
    expect(holder.view()).toMatchObject({
      signatureState: 'none',
      error: 'BOX_PAYMENT_QUOTE_CHANGED',
      order: { status: 'pending_payment', txHash: null },
    });
    await holder.actions.pay();
    expect(holder.view()).toMatchObject({ error: null, order: { status: 'payment_submitted' } });
    expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
  });

  test('lets go once the service has closed the order and refuses it', async () => {
    const holder = openCards(world);
    await signUnheard(holder);
    // The clock is moved as well as the status, so the order is both past its time and closed when
    // the payment is resumed.
    service.time = AFTERWARDS;
    Object.assign(service.orders[0] ?? {}, { status: 'closed' });
    await holder.actions.resume();
    expect(holder.view()).toMatchObject({ signatureState: 'none', error: 'UCARD_PAYMENT_CLOSED' });
    expect(await holder.actions.newReservation()).toBe(true);

    // The next card's payment takes the nonce that was never used.
    service.time = NOW;
    await reserveAndPay(holder);
    expect(await world.tokensOf(RECIPIENT)).toBe(PRICE);
    // A fresh world's first payment has nonce 1, so a count of 2 means that just one payment went
    // out; a burnt nonce would give 3.
    expect(await world.countSent()).toBe(2);
  });
});

describe('while a quote waits for the holder', () => {
  const quoted = async () => {
    const holder = openCards(world);
    holder.agrees = false;
    const leave = await holder.enter();
    await holder.actions.create(VIRTUAL_CARD);
    // Not awaited, since it settles only after the quote has been answered or refused; awaiting it
    // here would hang.
    const payment = holder.actions.pay();
    while (!holder.view().quote) await new Promise((resolve) => setTimeout(resolve, 5));
    return { ...holder, leave, payment };
  };

  test('whoever leaves pays nothing, and is told to look at the order', async () => {
    const { leave, payment, view, enter } = await quoted();
    leave();
    await payment;
    // Leaving writes no error, because the page is no longer active; the hint to check the order
    // appears on the next entry.
    expect(view()).toMatchObject({ quote: null, error: null });
    await enter();
    expect(view()).toMatchObject({ signatureState: 'none', error: 'UCARD_PAYMENT_RECHECK' });
  });

  test('another selection ends the payment', async () => {
    const { selectionChanged, payment, view, settle } = await quoted();
    selectionChanged();
    await payment;
    await settle();
    expect(view()).toMatchObject({ quote: null, error: 'UCARD_CONTEXT_CHANGED' });
  });

  test('a payment from elsewhere makes the quote worthless, and the page says so', async () => {
    const { actions, payment, view } = await quoted();
    await world.payElsewhere();
    actions.authorize();
    actions.submitCredential(PIN.credential);
    await payment;
    // The consent is given, yet the quote was made before the other payment, so it is rejected and
    // no tokens move.
    expect(view()).toMatchObject({ signatureState: 'unknown', error: 'BOX_PAYMENT_QUOTE_CHANGED' });
    expect(await world.tokensOf(RECIPIENT)).toBe(0n);
  });

  test('a wrong PIN is told as such', async () => {
    const { actions, payment, view } = await quoted();
    actions.authorize();
    actions.submitCredential('000000');
    await payment;
    expect(view()).toMatchObject({ quote: null, error: 'WRONG_PIN' });
  });
});
