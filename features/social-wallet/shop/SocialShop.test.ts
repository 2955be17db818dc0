import { AppBusinessError } from '@/api/http/errors';
import type { ShopConfig, ShopOrder, ShopProduct } from '@/im/model/money/shopRecords';
import type { SocialShopApi } from '@/im/requests/money/shop';
import { ShopRequestError } from '@/im/requests/money/shopRequest';
import { keyValue } from '@/platform/key-value/keyValue';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { pendingShopOperations } from './pendingShopOperations';
import { SocialShop } from './SocialShop';

const MOON: ShopProduct = {
  id: 'moon',
  kind: 'frame',
  assetKey: 'shop.frame.moon.v1',
  points: '300',
  version: '1',
  available: true,
  scene: 'frame',
};
const CONFIG: ShopConfig = {
  ratioVersion: '1',
  topupsEnabled: true,
  tiers: ['1000'],
  ratios: { USDT: '100', USDC: '100', BNB: '50000' },
  catalog: [MOON],
};
const refuse = (code: string, status = 409) =>
  new ShopRequestError(
    code,
    status,
    new AppBusinessError(status, code, { requestName: 'shop', method: 'POST', url: '/' }),
  );
const OFFLINE = new TypeError('Network request failed');

/** A service that does each request once, on a road that can lose requests and answers. */
function openTown() {
  const orders = new Map<string, ShopOrder>();
  const town = {
    orders,
    now: 1_000_000,
    price: '300',
    road: 'open' as 'open' | 'request lost' | 'answer lost',
    /** Refuses whatever isn't known yet. */
    refusal: undefined as ShopRequestError | undefined,
    user: 'me',
    walletReads: 0,
    signatures: 0,
    canSign: true,
    invalidated: jest.fn(),
    reported: jest.fn(),
  };
  let lastId = 0;

  async function order(requestId: string, terms: Partial<ShopOrder>): Promise<ShopOrder> {
    if (town.road === 'request lost') throw OFFLINE;
    if (!orders.has(requestId)) {
      if (town.refusal) throw town.refusal;
      const made = { units: '0', operation: 'purchase', points: town.price, ...terms } as const;
      const createdAt = '2026-01-31T10:00:00Z';
      const id = String(orders.size + 1);
      orders.set(requestId, { ...made, id, requestId, status: 'completed', createdAt });
    }
    if (town.road === 'answer lost') throw OFFLINE;
    return orders.get(requestId) as ShopOrder;
  }

  const api = {
    config: async () => CONFIG,
    points: async () => ({ purchased: '1000', gifted: '0' }),
    inventory: async () => ({ items: [], equipment: [] }),
    purchase: ({ requestId }) => order(requestId, { productId: 'moon' }),
    equip: async () => {
      if (town.road === 'answer lost') throw OFFLINE;
    },
    order: async (requestId) => {
      const known = orders.get(requestId);
      if (!known) throw refuse('SHOP_NOT_FOUND', 404);
      return known;
    },
  } as Partial<SocialShopApi> as SocialShopApi;

  /** As after a start of the app. */
  function open(scopeKey = 'me') {
    const shop = new SocialShop({
      scopeKey,
      pending: pendingShopOperations,
      requireIdentity: () => {
        if (town.user !== 'me') throw new Error('NATIVE_IM_IDENTITY_STALE');
      },
      scopeForCurrent: () => ({ userId: town.user, requireCurrent: () => undefined }),
      openShop: () => api,
      readWallet: async () => undefined,
      openWallet: async () => undefined,
      topup: async ({ requestId, asset, points }, { ratioVersion }, beforeSubmit) => {
        if (!town.canSign) throw new Error('SOCIAL_WALLET_AUTH_CANCELLED');
        town.signatures += 1;
        await beforeSubmit();
        const terms = { operation: 'topup', asset, points, units: '1000', ratioVersion } as const;
        return order(requestId, terms);
      },
      invalidateAppearance: town.invalidated,
      now: () => town.now,
      newRequestId: () => {
        lastId += 1;
        return `request-${String(lastId).padStart(16, '0')}`;
      },
      onError: town.reported,
    });
    const close = shop.open();
    return { shop, close, state: shop.getState };
  }
  return { town, open };
}

const settle = () => jest.advanceTimersByTimeAsync(0);

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  resetKeyValue();
});

async function enter() {
  const { town, open } = openTown();
  const visit = open();
  await settle();
  return { town, open, ...visit };
}

describe.each([
  ['a purchase', (shop: SocialShop) => shop.purchase(MOON)],
  ['a top-up', (shop: SocialShop) => shop.topup('USDT', '1000')],
])('%s', (_, buy) => {
  test.each(['request lost', 'answer lost'] as const)('with its %s is done once', async (road) => {
    const { town, open, shop, close, state } = await enter();
    town.road = road;
    await buy(shop);
    expect(state()).toMatchObject({ pending: {}, error: undefined, busy: false });
    // Nothing else is sold meanwhile, nor after a restart.
    close();
    town.road = 'open';
    const next = open();
    await settle();
    await buy(next.shop);
    await next.shop.equip('frame', 'moon');
    expect(town.orders.size).toBe(road === 'answer lost' ? 1 : 0);
    expect(next.state().pending).toBeDefined();

    await next.shop.retryPending();
    expect(town.orders.size).toBe(1);
    expect(next.state()).toMatchObject({ pending: undefined, error: undefined });
    expect(next.state().completed).toBe([...town.orders.values()][0]);
    await buy(next.shop);
    expect(town.orders.size).toBe(2);
  });

  test('that is refused leaves the shop open', async () => {
    const { town, shop, state } = await enter();
    town.refusal = refuse('SHOP_POINTS_INSUFFICIENT');
    await buy(shop);
    expect(state()).toMatchObject({ error: 'socialShop.insufficientPoints', pending: undefined });
    expect(await pendingShopOperations.load('me')).toBeNull();
  });

  test('that never arrived, and is refused now, can be given up after a minute', async () => {
    const { town, shop, state } = await enter();
    town.road = 'request lost';
    await buy(shop);
    town.road = 'open';
    town.refusal = refuse('SHOP_VERSION_CHANGED');
    town.now += 20_000;
    await shop.retryPending();
    expect(state()).toMatchObject({ error: 'socialShop.originalStillPending', canDiscard: false });
    await shop.discardPending();
    expect(state().pending).toBeDefined();

    town.now += 40_000;
    await jest.advanceTimersByTimeAsync(40_000);
    expect(state().canDiscard).toBe(true);
    await shop.discardPending();
    expect(state().pending).toBeUndefined();
    town.refusal = undefined;
    await buy(shop);
    expect(town.orders.size).toBe(1);
  });
});

test('what arrived late after all is not given up', async () => {
  const { town, shop, state } = await enter();
  town.road = 'request lost';
  await shop.purchase(MOON);
  const requestId = state().pending?.requestId ?? '';
  town.now += 60_000;
  town.road = 'open';
  town.refusal = refuse('SHOP_PRODUCT_UNAVAILABLE');
  await shop.retryPending();
  expect(state().canDiscard).toBe(true);
  town.orders.set(requestId, {
    id: '9',
    requestId,
    operation: 'purchase',
    status: 'completed',
    points: '300',
    units: '0',
    createdAt: '2026-01-31T10:00:00Z',
    productId: 'moon',
  });
  await shop.discardPending();
  expect(state()).toMatchObject({ pending: undefined, completed: { id: '9' } });
});

test('an order at another price than the buyer saw stays open until they have given it up', async () => {
  const { town, shop, state } = await enter();
  town.price = '900';
  await shop.purchase(MOON);
  expect(state()).toMatchObject({ error: 'socialShop.requestFailed', completed: undefined });
  expect(state()).toMatchObject({ pending: { kind: 'purchase' }, canDiscard: false });

  await shop.resolvePending();
  expect(state()).toMatchObject({ error: 'socialShop.requestFailed', canDiscard: true });
  await shop.discardPending();
  expect(state()).toMatchObject({ error: undefined, pending: undefined, completed: undefined });
});

test('a top-up that never arrived can be given up by whoever doesn’t sign for it again', async () => {
  const { town, shop, state } = await enter();
  await shop.topup('USDT', '1000');
  town.road = 'request lost';
  await shop.topup('USDT', '1000');
  town.road = 'open';
  town.canSign = false;
  await shop.retryPending();
  expect(state()).toMatchObject({ pending: { kind: 'recharge' }, canDiscard: false });
  town.now += 60_000;
  await jest.advanceTimersByTimeAsync(60_000);
  await shop.discardPending();
  // Nor does the receipt of the one before stand there as if it were its own.
  expect(state()).toMatchObject({ error: undefined, pending: undefined, completed: undefined });
  expect(town.orders.size).toBe(1);
});

test('what was put on shows at once, though the answer was lost', async () => {
  const { town, shop } = await enter();
  town.road = 'answer lost';
  await shop.equip('frame', 'moon');
  expect(town.invalidated).toHaveBeenCalledTimes(1);
});

test('two taps buy once', async () => {
  const { town, shop } = await enter();
  await Promise.all([shop.purchase(MOON), shop.purchase(MOON)]);
  expect(town.orders.size).toBe(1);
});

test('what another user or a closed page asked for shows nowhere', async () => {
  const { town, shop, close, state } = await enter();
  const buying = shop.purchase(MOON);
  town.user = 'you';
  await buying;
  expect(state()).toMatchObject({ completed: undefined, error: undefined, busy: false });
  town.user = 'me';
  const again = shop.purchase(MOON);
  close();
  const before = state();
  await again;
  expect(state()).toBe(before);
  expect(town.reported).not.toHaveBeenCalled();
});

test('an unreadable record closes nothing', async () => {
  keyValue.set('zant.social-shop.pending.v1:me', '{"kind":');
  const { town, shop, state } = await enter();
  expect(state().ready).toBe(true);
  await shop.purchase(MOON);
  expect(town.orders.size).toBe(1);
});
