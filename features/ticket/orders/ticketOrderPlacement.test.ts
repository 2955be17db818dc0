import '../../../tools/standin/startStandinForApp';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { getAppApiBaseUrl } from '@/config/environment';
import { signIn } from '@/payments/funds/testing/signIn';
import type { TicketFundsSession } from '@/payments/funds/ticketFunds';
import { keyValue } from '@/platform/key-value/keyValue';
import type { Standin } from '../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../tools/standin/startStandinForApp';
import { stepTicketOrderValue } from '../market/orderInput';
import { parseTicketAgreement } from '../market/parseTicketAgreement';
import { amendTicketOrder, fetchTicketSnapshot } from '../market/ticketMarketClient';
import type { TicketOrderParameters } from '../shared/orderDraft';
import { ticketOwner } from '../shared/ticketOwner';
import {
  createTicketOrderPlacement,
  type TicketOrderPlacement,
} from './createTicketOrderPlacement';
import { ticketOrderIntent } from './orderIntent';

const baseUrl = getAppApiBaseUrl();
const MARKET = '/tessamund/ticket-market';

let standin: Standin;
let session: TicketFundsSession;
let owner: string;
/** Waits in the book. */
let order: TicketOrderParameters;
let higherPrice: string;
let errors: string[];

// The order bids the lowest price allowed, and higherPrice is one step above it, for the test that
// amends it.
beforeAll(async () => {
  standin = await startStandinForApp();
  session = await signIn();
  owner = ticketOwner(baseUrl, session);
  const { accessToken } = session;
  const answer = await walletCoreRequest(`${MARKET}/agreement?locale=en`, { baseUrl, accessToken });
  const agreement = parseTicketAgreement(answer, 'en');
  const { quote } = await fetchTicketSnapshot(baseUrl, accessToken);
  const lowest = quote?.lowerLimit ?? '';
  higherPrice = stepTicketOrderValue({ value: lowest, field: 'price', direction: 1 });
  order = {
    side: 'buy',
    type: 'limit',
    price: lowest,
    quantity: '1',
    maxPay: null,
    agreementVersion: agreement?.version ?? '',
    agreementRef: agreement?.ref ?? null,
  };
});
afterAll(() => standin.close());

// A saved intent would be taken up by the next test as its own pending request, and a fault that
// wasn't used up would hit the wrong call.
beforeEach(() => {
  errors = [];
  standin.faults.clear();
  ticketOrderIntent(owner).clear();
});

/** What the market has made, closed requests left out. */
const countOrders = () =>
  standin.ticket
    .read()
    .accounts.flatMap(({ orders }) => orders)
    .filter(({ status }) => status !== 'canceled').length;

/** One run of the app, which ends at its `endsAt`-th step. */
function startApp(endsAt = Number.POSITIVE_INFINITY, canSubmit = () => true) {
  // Counts the calls of requireCurrent. With endsAt 3 the first two pass, and the third and all
  // later ones throw, so this run can't go on. The default, infinity, is never reached.
  let steps = 0;
  const hasEnded = () => steps >= endsAt;
  const placement = createTicketOrderPlacement({
    owner,
    baseUrl,
    accessToken: session.accessToken,
    // Gives the placement its hold on the current session; requireCurrent is where a run can be
    // made to end.
    scopeForCurrent: () => ({
      baseUrl,
      address: session.address,
      requireCurrent: () => {
        steps += 1;
        if (hasEnded()) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    }),
    // Collected so that a test can check what was reported; beforeEach empties the list.
    onError: (error) => errors.push((error as Error).message),
    canSubmit,
    onConfirmed: () => {},
  });
  return { placement, hasEnded };
}

/** Answers whatever a pending request asks of the user, until a new order can be placed. */
async function settle(
  { placement, hasEnded }: ReturnType<typeof startApp>,
  answer: 'retry' | 'close',
) {
  await placement.restore();
  // The bound keeps a placement that never gets ready from looping for ever. 'ready' has to be
  // seen at the start of a turn, so with nine turns at most eight answers can lead there.
  for (let turn = 0; turn < 9 && !hasEnded(); turn += 1) {
    const { phase, intent } = placement.store.getState();
    if (phase === 'ready') return;
    // A confirmed order only needs acknowledging; in the other phases the answer under test is
    // given.
    await placement[phase === 'confirmed' ? 'acknowledge' : answer](intent?.requestId ?? '');
  }
  // A run that has ended may stop in whatever phase it likes; one that is still going must have
  // become ready.
  if (!hasEnded()) throw new Error(`Stays ${placement.store.getState().phase}`);
}

const phaseOf = (placement: TicketOrderPlacement) => placement.store.getState().phase;

/**
 * The three calls whose answers get lost: placing an order, closing a request and looking requests
 * up.
 */
const EACH_ANSWER = [
  { path: `${MARKET}/orders`, method: 'POST' },
  { path: `${MARKET}/order-requests/close`, method: 'POST' },
  { path: `${MARKET}/order-requests`, method: 'GET' },
];

test.each([
  ['retry', 'every answer comes', []],
  ['retry', 'each answer is lost once', EACH_ANSWER],
  ['close', 'every answer comes', []],
  ['close', 'each answer is lost once', EACH_ANSWER],
] as const)('one order, wherever the app ends; then %s; %s', async (way, _name, lost) => {
  // Ends the app at its first step, then at its second, and so on, until a first run gets through
  // without ending. So the number of steps needn't be known here.
  for (let endsAt = 1, isComplete = false; !isComplete; endsAt += 1) {
    // The request still gets through to the service and only its answer is dropped, once for each
    // path, so the placement can't know whether it took effect.
    for (const fault of lost) standin.faults.add({ ...fault, loseAnswer: true, times: 1 });
    const before = countOrders();

    const first = startApp(endsAt);
    await first.placement.restore();
    await first.placement.submit(order);
    isComplete = !first.hasEnded();
    // Read before the other runs change it. Once the intent was saved, retrying must lead to
    // exactly one order; if the app ended before that, there must be none.
    const isKept = ticketOrderIntent(owner).read() !== null;
    // The second run ends as early, the third one stays.
    await settle(startApp(endsAt), way);
    const last = startApp();
    await settle(last, way);
    const made = countOrders() - before;
    // endsAt stands on both sides only so that a failure shows the step. Closing may come before
    // or after the order was made, so there both 0 and 1 are right.
    if (way === 'retry') expect([endsAt, made]).toEqual([endsAt, isKept ? 1 : 0]);
    else expect(made).toBeLessThanOrEqual(1);

    // Faults that weren't used up must not touch the next order, which proves that the old request
    // no longer bars a new one.
    standin.faults.clear();
    await last.placement.submit({ ...order, quantity: '2' });
    expect(phaseOf(last.placement)).toBe('confirmed');
    expect(countOrders() - before).toBe(made + 1);
    // Acknowledges the second order, so the next round doesn't start with it pending.
    await settle(last, way);
  }
});

test('two quick presses make one order, and it can be acknowledged while it ends', async () => {
  const before = countOrders();
  const { placement } = startApp();
  await placement.restore();
  // Subscribed before submitting, so the confirmed phase isn't missed. It acknowledges from within
  // the store's own notification, while both submits may still be running.
  const acknowledged = new Promise<void>((resolve) => {
    placement.store.subscribe(({ phase, intent }) => {
      if (phase === 'confirmed') resolve(placement.acknowledge(intent?.requestId ?? ''));
    });
  });
  await Promise.all([placement.submit(order), placement.submit(order), acknowledged]);
  expect([phaseOf(placement), countOrders() - before]).toEqual(['ready', 1]);
});

test('two screens make one order', async () => {
  const before = countOrders();
  // Two placements with the same owner and so the same saved intent. Neither knows of the other's
  // store, yet both must end up confirmed with one order between them.
  const [one, other] = [startApp().placement, startApp().placement];
  await Promise.all([one.submit(order), other.submit(order)]);
  expect([phaseOf(one), phaseOf(other)]).toEqual(['confirmed', 'confirmed']);
  expect(countOrders() - before).toBe(1);
});

test('an order whose market has moved while it was saved waits for the user', async () => {
  const before = countOrders();
  let asked = 0;
  // Agrees the first time it is asked and refuses from then on, so the order passes the first
  // check and is stopped before it is sent. The retry is refused as well; closing is still
  // possible and ends in a cancelled order.
  const { placement } = startApp(undefined, () => {
    asked += 1;
    return asked === 1;
  });
  await placement.submit(order);
  const { requestId = '' } = placement.store.getState().intent ?? {};
  await placement.retry(requestId);
  expect([phaseOf(placement), countOrders() - before]).toEqual(['unknown', 0]);
  await placement.close(requestId);
  expect(placement.store.getState()).toMatchObject({
    phase: 'confirmed',
    order: { status: 'canceled' },
  });
});

test('an order that was amended before anyone knew of it is still recognised', async () => {
  const { placement } = startApp();
  await placement.submit(order);
  const id = placement.store.getState().order?.id ?? '';
  const { accessToken } = session;
  // Goes straight to the client, so the placement isn't told. Restoring must find the order by
  // something other than its price, which no longer matches the intent.
  await amendTicketOrder(baseUrl, accessToken, id, higherPrice, `amend:${id}:1`);
  await placement.restore();
  expect(placement.store.getState()).toMatchObject({
    phase: 'confirmed',
    order: { price: higherPrice },
  });
});

test('what storage or service refuse stays with the user', async () => {
  const { placement } = startApp();
  standin.conditions.ticket.session = 'closed';
  await placement.submit(order);
  // beforeEach doesn't reset the conditions, so the market is opened again here for later tests.
  standin.conditions.ticket.session = 'open';
  expect([phaseOf(placement), errors]).toEqual(['unknown', ['The market is closed']]);

  const [key = ''] = keyValue.keys().filter((name) => name.startsWith('zant.ticket.order.v1:'));
  // Stands for a saved request in a form this code can't read. Neither restoring nor submitting
  // may overwrite it, as it could belong to an order that was really made; the phase becomes
  // 'storageError' instead.
  keyValue.set(key, '{"version":2}');
  await placement.restore();
  await placement.submit(order);
  expect([phaseOf(placement), keyValue.get(key)]).toEqual(['storageError', '{"version":2}']);
});
