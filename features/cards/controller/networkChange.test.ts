/*
 * Follows the change of an order's payment option from the first request to the replacement order,
 * including the ways it can be cut short. Each test starts with one open order, made by `create`
 * on a freshly opened screen. `reopen` builds a second controller over the same service and secure
 * store, so whatever it still knows was either kept on the device or read from the service. The
 * grouped tests check that no kept request or dead order can block the next reservation for good.
 */
import { setHttpHandler } from '@/platform/http/http.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { type CardHolder, openCards, VIRTUAL_CARD } from '../testing/cardHolder';
import {
  AFTERWARDS,
  type CardService,
  makeConfig,
  reject,
  startCardService,
} from '../testing/cardService';

let service: CardService;
let holder: CardHolder;

beforeEach(async () => {
  service = startCardService();
  setHttpHandler(service.answer);
  // Kept requests live in the secure store and outlast a controller. Without the reset, one left
  // by an earlier test would be taken up by the next.
  resetSecureStore();
  holder = openCards();
  await holder.enter();
  await holder.actions.create(VIRTUAL_CARD);
});

/** The request is kept, but never reaches the service. */
function cutOff(path: string): void {
  // Matching the end of the string makes `/orders` cover both `GET /orders` and `POST /orders`,
  // but not a request for a single order.
  service.intercept = (request) => {
    if (request.endsWith(path)) throw new TypeError('Network request failed');
    return null;
  };
}

async function reopen(): Promise<void> {
  service.intercept = () => null;
  holder = openCards();
  await holder.enter();
}

test('the new order takes the place of the old one', async () => {
  const next = await holder.actions.changeNetwork('56', '56:USDC');
  expect(next?.paymentSnapshot?.asset).toBe('USDC');
  const { order, orders, pendingRequest, networkChange } = holder.view();
  expect({ order, pendingRequest, networkChange }).toEqual({
    order: next,
    pendingRequest: false,
    networkChange: null,
  });
  // The new order comes first, and the old one stays in the list as closed instead of
  // disappearing.
  expect(orders.map(({ status }) => status)).toEqual(['pending_payment', 'closed']);
});

test('a change whose answer was lost is found by the next load, and made once', async () => {
  // The service carries out the change and only its answer is lost, so the screen can't tell
  // whether the new order exists. Until that is known, paying is refused.
  service.loseAnswerTo = '/change-network';
  await holder.actions.changeNetwork('56', '56:USDC');
  expect(holder.view()).toMatchObject({ pendingRequest: true, error: 'UCARD_REQUEST_FAILED' });
  await holder.actions.pay();
  expect(holder.view().error).toBe('UCARD_NETWORK_CHANGE_PENDING');
  await reopen();
  expect(holder.view()).toMatchObject({
    pendingRequest: false,
    order: { status: 'pending_payment', paymentSnapshot: { asset: 'USDC' } },
  });
  // The first order and one replacement make two. A change sent twice would have left three.
  expect(service.orders).toHaveLength(2);
});

test('the option of an older order can be changed while a newer one is open', async () => {
  const [older] = holder.view().orders;
  await holder.actions.newReservation();
  await holder.actions.create(VIRTUAL_CARD);
  // The paid request that is kept belongs to the newer order here. The change may drop it because
  // the service already knows that order.
  if (older) await holder.actions.viewOrder(older);
  expect(await holder.actions.changeNetwork('56', '56:USDC')).toBeDefined();
  await reopen();
  expect(holder.view()).toMatchObject({ error: null, ready: true });
  // The older order, now closed, its replacement, and the newer order, which the change left
  // alone.
  expect(holder.view().orders).toHaveLength(3);
});

describe('nothing stays locked', () => {
  test('by a change that never reached the service before its order ran out', async () => {
    cutOff('/change-network');
    await holder.actions.changeNetwork('56', '56:USDC');
    // The order runs out while the change is still kept, so the change can no longer succeed.
    service.time = AFTERWARDS;
    await reopen();
    expect(holder.view()).toMatchObject({ networkChange: { paymentOptionId: '56:USDC' } });
    // The second try finds no replacement and an order that can't be paid any more. The kept
    // change must go along with the error, or `newReservation` would go on refusing.
    await holder.actions.changeNetwork('56', '56:USDC');
    expect(holder.view()).toMatchObject({ networkChange: null, error: 'UCARD_NOT_PAYABLE' });
    expect(await holder.actions.newReservation()).toBe(true);
  });

  test('by a kept request whose way of paying is no longer on offer', async () => {
    await holder.actions.newReservation();
    cutOff('/orders');
    await holder.actions.create({ ...VIRTUAL_CARD, paymentOptionId: '56:USDC' });
    const config = makeConfig();
    // Leaves just the first payment option on offer, while the kept request asks for `56:USDC`.
    service.config = { ...config, paymentOptions: config.paymentOptions?.slice(0, 1) };
    await reopen();
    // Finishing the kept request fails on its missing option and drops it, so the next `create`
    // starts from nothing.
    await holder.actions.create();
    expect(holder.view()).toMatchObject({ pendingRequest: false, error: 'UCARD_REQUEST_CONFLICT' });
    expect(await holder.actions.create(VIRTUAL_CARD)).toBeDefined();
  });

  test('by a payment that failed on chain', async () => {
    const txHash = `0x${'1'.repeat(64)}`;
    // Changes the service's own record, so the controller learns of it only by fetching the order
    // again, as `newReservation` does.
    Object.assign(service.orders[0] ?? {}, { status: 'closed', txHash });
    expect(await holder.actions.newReservation()).toBe(true);
  });

  test('by a request that the service refuses for good', async () => {
    await holder.actions.newReservation();
    service.intercept = (request) =>
      request === 'POST /orders' ? reject('UCARD_REFERRAL_INVALID', {}, 400) : null;
    await holder.actions.create({ ...VIRTUAL_CARD, referralCode: ' friend ' });
    expect(holder.view()).toMatchObject({ pendingRequest: false, error: 'UCARD_REFERRAL_INVALID' });
  });
});

test('an order that stands in the way is shown, with the reason', async () => {
  const [blocking] = holder.view().orders;
  await holder.actions.newReservation();
  service.intercept = (request) =>
    request === 'POST /orders'
      ? reject('UCARD_CUSTOM_PENDING', { orderNo: blocking?.orderNo })
      : null;
  // The refusal names the order in the way. That order is fetched and shown, but it isn't what was
  // asked for, so nothing is returned.
  expect(await holder.actions.create(VIRTUAL_CARD)).toBeUndefined();
  expect(holder.view()).toMatchObject({
    order: { orderNo: blocking?.orderNo },
    pendingRequest: false,
    error: 'UCARD_CUSTOM_PENDING',
  });
});
