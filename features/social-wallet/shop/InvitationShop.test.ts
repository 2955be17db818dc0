import type { InvitationReceipt } from '@/im/model/money/invitationRecords';
import type { InvitationShopApi } from '@/im/requests/money/invitationShop';
import type { SocialShopApi } from '@/im/requests/money/shop';
import { ShopRequestError } from '@/im/requests/money/shopRequest';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { InvitationShop } from './InvitationShop';
import { pendingShopOperations } from './pendingShopOperations';
import { SocialShop } from './SocialShop';

const CODE = 'P00001718';
const LOCK_MS = 120_000;

afterEach(resetKeyValue);

async function enter() {
  const sold = new Map<string, InvitationReceipt>();
  const town = {
    sold,
    now: 1_000_000,
    road: 'open' as 'open' | 'request lost' | 'answer lost',
    onIdentityChanged: jest.fn(),
    isStateKnown: true,
    pointsRead: 0,
  };
  const shop = new SocialShop({
    scopeKey: 'me',
    pending: pendingShopOperations,
    requireIdentity: () => undefined,
    scopeForCurrent: () => ({ userId: 'me', requireCurrent: () => undefined }),
    openShop: () =>
      ({
        config: async () => ({}),
        points: async () => {
          town.pointsRead += 1;
          return { purchased: '0', gifted: '0' };
        },
        inventory: async () => ({}),
      }) as SocialShopApi,
    readWallet: async () => undefined,
    openWallet: async () => undefined,
    topup: async () => Promise.reject(),
    invalidateAppearance: () => undefined,
    now: () => town.now,
    newRequestId: () => '',
    onError: () => undefined,
  });
  const api: InvitationShopApi = {
    state: async () => {
      if (!town.isStateKnown) throw new TypeError('Network request failed');
      return { code: [...sold.values()].at(-1)?.code ?? 'P99999999', history: [] };
    },
    candidates: async () => ({
      candidates: [{ code: CODE, points: '400' }],
      remainingRefreshes: 5,
    }),
    lock: async (code) => {
      const expiresAt = new Date(town.now + LOCK_MS).toISOString();
      return { code, points: '400', token: `${town.now}`, expiresAt };
    },
    purchase: async (token, requestId) => {
      if (town.road === 'request lost') throw new TypeError('Network request failed');
      if (!sold.has(requestId) && Number(token) + LOCK_MS <= town.now) {
        throw new ShopRequestError('SHOP_INVITATION_LOCK_EXPIRED', 409, undefined);
      }
      sold.set(requestId, { code: CODE, orderId: '7' });
      if (town.road === 'answer lost') throw new TypeError('Network request failed');
      return { code: CODE, orderId: '7' };
    },
    order: async (requestId) => {
      const receipt = sold.get(requestId);
      if (!receipt) throw new ShopRequestError('SHOP_NOT_FOUND', 404, undefined);
      return receipt;
    },
  };
  let lastId = 0;
  const invitations = new InvitationShop({
    shop,
    openInvitations: () => api,
    onIdentityChanged: town.onIdentityChanged,
    now: () => town.now,
    newRequestId: () => {
      lastId += 1;
      return `request-${String(lastId).padStart(16, '0')}`;
    },
  });
  shop.open();
  await new Promise(setImmediate);
  await invitations.query(false);
  await invitations.select(CODE);
  return { town, shop, invitations };
}

test('another suffix drops the code in hand, and what is no digit', async () => {
  const { invitations } = await enter();
  invitations.toggleAcknowledged();
  invitations.setSuffix('0a1b7');
  expect(invitations.getState()).toMatchObject({
    suffix: '017',
    lock: undefined,
    acknowledged: false,
    candidates: [{ code: CODE }],
  });
});

test('nobody pays without knowing that the old code ends, or for a code that is no longer kept', async () => {
  const { town, invitations, shop } = await enter();
  await invitations.pay();
  invitations.toggleAcknowledged();
  town.now += LOCK_MS;
  await invitations.pay();
  expect([town.sold.size, shop.getState().pending]).toEqual([0, undefined]);
});

test('a code whose answer was lost is paid once, and shows everywhere', async () => {
  const { town, invitations, shop } = await enter();
  invitations.toggleAcknowledged();
  town.road = 'answer lost';
  await invitations.pay();
  expect(shop.getState().pending).toMatchObject({ kind: 'invitation' });
  await shop.retryPending();
  expect(shop.getState().pending).toBeDefined();

  town.road = 'open';
  const readsBefore = town.pointsRead;
  await invitations.retry();
  expect([town.sold.size, shop.getState().pending]).toEqual([1, undefined]);
  expect(invitations.getState()).toMatchObject({
    code: CODE,
    completed: { orderId: '7' },
    lock: undefined,
  });
  expect(town.onIdentityChanged).toHaveBeenCalledTimes(1);
  expect(town.pointsRead).toBe(readsBefore + 1);
});

test('a new code shows everywhere, though nothing else could be read after its purchase', async () => {
  const { town, invitations, shop } = await enter();
  await invitations.load();
  invitations.toggleAcknowledged();
  town.isStateKnown = false;
  await invitations.pay();
  expect(shop.getState()).toMatchObject({ pending: undefined, error: undefined });
  expect(invitations.getState()).toMatchObject({ code: CODE, completed: { code: CODE } });
  expect(town.onIdentityChanged).toHaveBeenCalledTimes(1);
});

test('a code that was never bought, and whose time has run out, can be given up', async () => {
  const { town, invitations, shop } = await enter();
  invitations.toggleAcknowledged();
  town.road = 'request lost';
  await invitations.pay();
  town.road = 'open';
  town.now += LOCK_MS;
  await invitations.retry();
  expect(shop.getState()).toMatchObject({
    error: 'socialShop.originalStillPending',
    canDiscard: true,
  });
  await invitations.discard();
  expect([town.sold.size, shop.getState().pending]).toEqual([0, undefined]);
});
