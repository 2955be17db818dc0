/*
 * Runs the card screen's controller against a card service that is made anew for each test and
 * answers the HTTP handler. Tests seed `service.orders`, use `service.intercept` to refuse, hold
 * or break off single requests, and judge the outcome by `view()` and by the requests that were
 * made. An interceptor that gives null lets the service answer as usual. Between them the tests
 * cover what a load reads, what a failed or outdated load may change, and how a kept request is
 * finished.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { setHttpHandler } from '@/platform/http/http.node';
import { parseOrder } from '../records/order';
import { openCards, VIRTUAL_CARD } from '../testing/cardHolder';
import {
  type CardService,
  makeFreeOrder,
  makeOrder,
  NOW,
  startCardService,
} from '../testing/cardService';

let service: CardService;

beforeEach(() => {
  service = startCardService();
  // The handler belongs to the platform module and outlasts a test, so it has to be pointed at the
  // new service before anything is loaded.
  setHttpHandler(service.answer);
});

test('a first look costs five requests', async () => {
  const { enter, view } = openCards();
  await enter();
  expect(view()).toMatchObject({ ready: true, loading: false, order: null, error: null });
  // Sorted because everything after the config is requested at the same time, so the order of
  // arrival means nothing. With no order to show, none is fetched on its own.
  expect(service.requests.toSorted()).toEqual([
    'GET /config',
    'GET /free-eligibility',
    'GET /identity',
    'GET /orders',
    'GET /referrals',
  ]);
});

test('without a session only the offer is read, and nothing can be reserved', async () => {
  const holder = openCards();
  const { funds } = holder.ports;
  // The login that goes on meanwhile ends all that was begun for the funds account.
  const requireCurrent = () => {
    throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
  };
  const scopeForCurrent = () => ({ ...funds.scopeForCurrent(), requireCurrent });
  holder.connect({ ...holder.ports, funds: { ...funds, session: null, scopeForCurrent } });
  await holder.enter();
  // A scope without an access token ends the load right after the config, yet the screen still
  // counts as ready.
  expect(service.requests).toEqual(['GET /config']);
  // The sign-in check is the first step of `create`, so the refusal comes before a request is kept
  // or sent.
  await holder.actions.create(VIRTUAL_CARD);
  expect(holder.view()).toMatchObject({ ready: true, error: 'UCARD_AUTH_REQUIRED' });
});

test('a load that fails leaves what was shown, and the page can be refreshed', async () => {
  service.orders.push(makeOrder('request-1'));
  const { enter, actions, view } = openCards();
  await enter();
  // The order from the first load is held on to for comparison: a load writes to the store only
  // after its required reads have succeeded, so the failed refresh must leave this one in place.
  const { order } = view();
  service.intercept = () => refusal(500, 'Down', 500);
  await actions.refresh();
  expect(view()).toMatchObject({
    order,
    loading: false,
    busy: false,
    error: 'UCARD_REQUEST_FAILED',
  });
  service.intercept = () => null;
  await actions.refresh();
  expect(view().error).toBeNull();
});

test('an answer for an earlier selection is never shown', async () => {
  const { enter, selectionChanged, settle, view } = openCards();
  await enter();
  const late = makeOrder('late-request');
  let answerLate = () => {};
  // The executor runs at once, so `answerLate` is already the real resolver when the interceptor
  // hands out `held`.
  const held = new Promise<null>((resolve) => {
    answerLate = () => resolve(null);
  });
  // Only the first selection's load waits on its config. The second one runs to its end before the
  // late order exists, so if that order turned up in `orders`, it could only have come from the
  // outdated load.
  service.intercept = (request) => (request === 'GET /config' ? held : null);
  selectionChanged();
  service.intercept = () => null;
  selectionChanged();
  await settle();
  service.orders.push(late);
  answerLate();
  await settle();
  expect(view()).toMatchObject({ orders: [], loading: false, error: null });
});

test('another order is never taken for the claimed card', async () => {
  const free = makeFreeOrder('free-request');
  const paid = makeOrder('paid-request');
  service.orders.push(free, paid);
  const claimed = { status: 'claimed', cardType: 'virtual', claimOpen: false, serverTime: NOW };
  // While this is true, the service says which order is the free card but refuses to hand that
  // order over. `viewBenefit` must then report false and leave the paid order on show, not present
  // it as the claimed card.
  let isDown = true;
  service.intercept = (request) => {
    if (request === 'GET /free-eligibility') return success({ ...claimed, orderNo: free.orderNo });
    return isDown && request === `GET /orders/${free.orderNo}` ? refusal(500, 'Down', 500) : null;
  };
  const { enter, actions, view } = openCards();
  await enter();
  expect(await actions.viewBenefit()).toBe(false);
  expect(view().order).toMatchObject({ orderNo: paid.orderNo });
  isDown = false;
  expect(await actions.viewBenefit()).toBe(true);
  expect(view().order).toMatchObject({ orderNo: free.orderNo });
});

test('a reservation that never reached the service can be finished, whatever is looked at', async () => {
  const earlier = makeOrder('request-1', { status: 'reserved', reservedAt: NOW });
  const { enter, actions, view } = openCards();
  await enter();
  service.intercept = (request) => {
    // Thrown before the service sees the request, so no order is made, while the request itself
    // has already been kept.
    if (request === 'POST /orders') throw new TypeError('Network request failed');
    return null;
  };
  await actions.create(VIRTUAL_CARD);
  service.intercept = () => null;
  service.orders.push(earlier);
  await actions.refresh();
  // Looking at another order must not drop the kept request: `isRequestUnfinished` stays true
  // beside an order that has nothing to do with it.
  await actions.viewOrder(parseOrder(earlier));
  expect(view()).toMatchObject({ order: earlier, isRequestUnfinished: true });

  // No payment was made: none is warned of.
  await actions.newReservation();
  // The lookup finds no order for the kept request, and such a request could still become one, so
  // it may not be let go.
  expect(view().error).toBe('UCARD_REQUEST_UNFINISHED');
  // Without input, `create` finishes the kept request instead of starting a new one.
  await actions.create();
  expect(view()).toMatchObject({ error: null, isRequestUnfinished: false });
  // One order was pushed by hand and one was made of the kept request; a third would mean that the
  // request was sent as a new one.
  expect(service.orders).toHaveLength(2);
});
