/*
 * Runs the three state machines for changing orders (single cancellation, batch cancellation and
 * amendment) against a local server that can lose answers, fail or lose orders. Each helper opens
 * a fresh machine, which stands for one run of the app; what carries over between two runs is the
 * stored intent and the server's data. Callbacks write into the shared `events` list, so the tests
 * can check the order of reports. The server starts once for all tests, and orders placed by one
 * test may still be there in the next.
 */
import '../../../../tools/standin/startStandinForApp';
import { getAppApiBaseUrl } from '@/config/environment';
import { signIn } from '@/payments/funds/testing/signIn';
import type { Standin } from '../../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../../tools/standin/startStandinForApp';
import {
  amendTicketOrder,
  cancelTicketOrder,
  fetchTicketOrder,
  fetchTicketOrders,
  fetchTicketSnapshot,
  lookupTicketOrderByRequestKey,
} from '../../market/ticketMarketClient';
import type { TicketOrder } from '../../shared/orderRecords';
import { ticketOwner } from '../../shared/ticketOwner';
import { cancelBatchIntent, cancellationIntent } from './cancelIntents';
import { amendmentIntent, createTicketAmendment } from './createTicketAmendment';
import { createTicketCancelBatch } from './createTicketCancelBatch';
import { createTicketCancellation } from './createTicketCancellation';
import { ticketCancelBatchClient } from './ticketCancelBatchClient';

const baseUrl = getAppApiBaseUrl();
const MARKET = '/tessamund/ticket-market';

let standin: Standin;
let token: string;
let owner: string;
let events: string[];

beforeAll(async () => {
  standin = await startStandinForApp();
  const session = await signIn();
  token = session.accessToken;
  owner = ticketOwner(baseUrl, session);
});
afterAll(() => standin.close());

// Clears faults, conditions and the stored intents of this owner, as a leftover intent would make
// the next machine resume old work. Orders on the server are not removed here.
beforeEach(() => {
  events = [];
  standin.faults.clear();
  Object.assign(standin.conditions.ticket, { orders: 'wait', lostOrders: 0 });
  for (const intents of [cancellationIntent, cancelBatchIntent, amendmentIntent]) {
    intents(owner).clear();
  }
});

/** One run of the app, which ends at its `endsAt`-th step. */
function startApp(endsAt = Number.POSITIVE_INFINITY) {
  // Counts the calls of `requireCurrent`, which are the points where a run can end. With `endsAt`
  // 3 the first two calls pass, and the third and all later ones throw, so an ended run can't come
  // back to life.
  let steps = 0;
  const context = {
    owner,
    scopeForCurrent: () => ({
      baseUrl,
      address: '',
      requireCurrent: () => {
        steps += 1;
        if (steps >= endsAt) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    }),
    onError: (error: unknown) => events.push((error as Error).message),
  };
  return { context, hasEnded: () => steps >= endsAt };
}

/**
 * Without `endsAt` the default of infinity applies and the run never ends early. `hasEnded` is
 * passed along so a test can tell whether the end was reached.
 */
const openCancellation = (endsAt?: number) => {
  const { context, hasEnded } = startApp(endsAt);
  const machine = createTicketCancellation({
    ...context,
    fetch: (orderNo) => fetchTicketOrder(baseUrl, token, orderNo),
    cancel: (orderNo) => cancelTicketOrder(baseUrl, token, orderNo),
    canSubmit: () => true,
    onSettled: ({ status }) => events.push(status),
  });
  return { ...machine, hasEnded };
};

/**
 * `onPage` takes the place of the pause between two pages. It resolves at once, which keeps the
 * tests fast, and lets a test step in at exactly that moment.
 */
const openBatch = (onPage = () => {}) =>
  createTicketCancelBatch({
    ...startApp().context,
    client: ticketCancelBatchClient(baseUrl, token),
    canSubmit: () => true,
    wait: async () => onPage(),
    onChanged: () => events.push('changed'),
  });

/**
 * The amendment is sent with an idempotency key, and `lookUp` finds the order by that key when the
 * answer was lost.
 */
const openAmendment = () =>
  createTicketAmendment({
    ...startApp().context,
    amend: ({ orderNo, price, idempotencyKey }) =>
      amendTicketOrder(baseUrl, token, orderNo, price, idempotencyKey),
    lookUp: (key) => lookupTicketOrderByRequestKey(baseUrl, token, key),
    isMarketOpen: () => true,
    onSettled: () => events.push('settled'),
    onRefused: (message) => events.push(`refused: ${message}`),
  });

/**
 * The orders are read back through the client, so the tests work with records as the app gets
 * them. The cast promises at least one item, which lets callers destructure the first without a
 * check.
 */
async function placeOrders(count: number): Promise<[TicketOrder, ...TicketOrder[]]> {
  standin.ticket.placeOrders({ count, side: 'buy' });
  const filters = { view: 'current', side: 'buy', type: 'limit' } as const;
  const { items } = await fetchTicketOrders(baseUrl, token, 1, filters);
  return items as [TicketOrder, ...TicketOrder[]];
}

/**
 * Reads the server's data directly and counts across all accounts, independent of the client under
 * test.
 */
const liveOrders = () =>
  standin.ticket
    .read()
    .accounts.flatMap(({ orders }) => orders)
    .filter(({ canCancel }) => canCancel).length;

test('wherever the app ends, the next start knows the outcome and the order is cancelled', async () => {
  // Has no upper limit: each round ends the first run one step later, until a run finishes without
  // reaching its end.
  for (let endsAt = 1; ; endsAt += 1) {
    const [order] = await placeOrders(1);
    const first = openCancellation(endsAt);
    await first.submit(order);
    // A second machine for the same owner knows just what the first one managed to store.
    const next = openCancellation();
    await next.restore();
    const { phase, pendingId } = next.store.getState();
    // A pending number, if there is one, must be this order's. Null falls back to the order's own
    // id and passes, which covers a run that ended before storing anything or was already settled.
    expect(pendingId ?? order.id).toBe(order.id);
    if (phase !== 'settled') await next.submit(order);
    expect((await fetchTicketOrder(baseUrl, token, order.id)).status).toBe('canceled');
    expect(cancellationIntent(owner).read()).toBeNull();
    // Comes after the checks, so the undisturbed run is tested as well.
    if (!first.hasEnded()) break;
  }
});

test('a lost answer is made good; an open cancellation goes before another one', async () => {
  const [order, other] = await placeOrders(2);
  const path = `${MARKET}/orders/cancel`;
  // The server carries out the request but its answer gets lost, once. The machine must find out
  // the result itself, hence the network error followed by `canceled` in `events`.
  standin.faults.add({ path, loseAnswer: true, times: 1 });
  const machine = openCancellation();
  await machine.submit(order);
  expect(machine.store.getState()).toMatchObject({ phase: 'settled', order: { id: order.id } });
  expect(events).toEqual(['Network request failed', 'canceled']);

  // Puts an open cancellation into the store by hand. Submitting another order then deals with the
  // stored one first, and the other order stays cancellable.
  cancellationIntent(owner).save(order.id);
  await machine.submit(other as TicketOrder);
  expect(machine.store.getState().order?.id).toBe(order.id);
  expect((await fetchTicketOrder(baseUrl, token, (other as TicketOrder).id)).canCancel).toBe(true);
});

test('45 orders are cancelled page by page, with a pause and a new start between', async () => {
  // Tops up to exactly 45, counting the orders that earlier tests left behind.
  standin.ticket.placeOrders({ count: 45 - liveOrders(), side: 'buy' });
  // The pause falls into the gap after the first page. With 20 orders to a page, 45 − 20 leaves 25
  // alive.
  const first = openBatch(() => first.pause());
  await first.prepare('all');
  const { phase, intent, page } = first.store.getState();
  expect([phase, page?.summary.active, page?.items.length]).toEqual(['preview', 45, 20]);
  // A single cancellation must be turned away while the batch is open, or both would work on the
  // same orders.
  const single = openCancellation();
  await single.submit((page?.items[0]?.order ?? null) as TicketOrder);
  expect(single.store.getState().phase).toBe('batchPending');

  await first.confirm(intent?.batchId ?? '');
  expect([first.store.getState().phase, liveOrders()]).toEqual(['paused', 25]);
  // Has no effect on a confirmed batch with active orders, so the next start finds it paused with
  // its cursor at 20 and cancels the remaining 25.
  await first.dismiss();
  const next = openBatch();
  await next.restore();
  expect(next.store.getState()).toMatchObject({ phase: 'paused', intent: { after: '20' } });
  await next.confirm(intent?.batchId ?? '');
  expect([next.store.getState().phase, liveOrders()]).toEqual(['settled', 0]);
  expect(cancelBatchIntent(owner).read()).toBeNull();
});

test('a batch with nothing left but a lost order can be put aside', async () => {
  await placeOrders(3);
  // One of the three orders becomes unavailable. The batch ends up `paused` and not `settled`, but
  // with no active orders left it may be dismissed, which also clears the stored intent.
  standin.conditions.ticket.lostOrders = 1;
  const batch = openBatch();
  await batch.prepare('buy');
  await batch.confirm(batch.store.getState().intent?.batchId ?? '');
  expect(batch.store.getState()).toMatchObject({
    phase: 'paused',
    page: { summary: { active: 0, unavailable: 1 } },
  });
  await batch.dismiss();
  expect([batch.store.getState().phase, cancelBatchIntent(owner).read()]).toEqual(['ready', null]);
});

test('a batch that was never made says so and can be given up', async () => {
  // The request that creates the batch fails, so the intent stays unconfirmed and its outcome
  // open. Nothing was confirmed, and giving it up leads back to `ready`.
  standin.faults.add({ path: `${MARKET}/cancel-batches`, status: 503, times: 1 });
  const batch = openBatch();
  await batch.prepare('all');
  expect(batch.store.getState()).toMatchObject({ phase: 'unknown', intent: { confirmed: false } });
  await batch.dismiss();
  expect(batch.store.getState().phase).toBe('ready');
});

test('a new price counts once, a refused one leaves room for the next', async () => {
  const [order] = await placeOrders(1);
  const { quote } = await fetchTicketSnapshot(baseUrl, token);
  const [price, tooHigh] = [quote?.lowerLimit ?? '', '9999.00'];
  const machine = openAmendment();
  await machine.submit(order, tooHigh);
  // A clear refusal ends the attempt: the message is reported and no intent stays behind to block
  // the next price.
  expect(events.at(-1)).toBe("refused: The price is outside today's limits");
  expect(machine.store.getState()).toEqual({ phase: 'ready', intent: null, order: null });

  standin.faults.add({ path: `${MARKET}/orders/*/amend`, loseAnswer: true, times: 1 });
  await machine.submit(order, price);
  expect(machine.store.getState()).toMatchObject({ phase: 'settled', order: { price } });

  // Here the answer is an error that leaves the outcome open, unlike the refusal above. The intent
  // therefore keeps its price, and `retry` brings the change to its end and empties the store.
  standin.faults.add({ path: `${MARKET}/orders/*/amend`, status: 503, times: 1 });
  await machine.submit(order, price);
  const { phase, intent } = machine.store.getState();
  expect([phase, intent?.price]).toEqual(['unknown', price]);
  await machine.retry();
  expect(machine.store.getState().phase).toBe('settled');
  expect(amendmentIntent(owner).read()).toBeNull();
});
