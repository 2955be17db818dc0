/*
 * Runs the order history against a fake HTTP handler and checks both the requests it sends and the
 * snapshot it ends with. Each test installs its own handler, drives the history through follow,
 * and lets settle wait for the idle phase before it looks. The funds object and its refresh mock
 * are shared by all tests, and the mock's call count isn't reset between them.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setHttpHandler } from '@/platform/http/http.node';
import { AFTERWARDS, makeFreeOrder, makeOrder, NOW } from '../testing/cardService';
import { createOrderHistory, type OrderHistory, type OrderHistoryNeed } from './createOrderHistory';
import { countsOf, ordersOfGroup } from './orderGroups';

const baseUrl = getAppApiBaseUrl();
const funds = {
  baseUrl,
  scopeKey: 'scope',
  session: { accessToken: 'token', userId: 7, address: '0x1', expiresAt: AFTERWARDS },
  userId: 7,
  // Never objects, so only the history's own check can drop an answer here.
  scopeForCurrent: () => ({ baseUrl, address: '0x1', requireCurrent: () => {} }),
  refresh: jest.fn(async () => {}),
} satisfies TicketFunds;

/**
 * Two calls with the same change give equal needs, so the second follow starts no load.
 */
const need = (change: Partial<OrderHistoryNeed> = {}): OrderHistoryNeed => ({
  owner: 'me',
  group: 'active',
  isReadable: true,
  badgeOnly: false,
  funds,
  ...change,
});

/** Waits for the load that runs, if any. */
async function settle({ store }: OrderHistory): Promise<void> {
  // Sleeps before the first look, then polls. A load that never gets back to idle ends in the
  // test's timeout.
  do await new Promise((resolve) => setTimeout(resolve, 5));
  while (store.getState().phase !== 'idle');
}

/** Answers each page by its number, and says what was asked for. */
function servePages(pages: Record<string, object>): string[] {
  // The returned array keeps growing as requests arrive, so compare it only after settling.
  const asked: string[] = [];
  setHttpHandler(async (url) => {
    const query = new URL(url).searchParams;
    asked.push(`${query.get('group')} ${query.get('page')}`);
    // A key such as "reserved 1" wins over the bare "1", which answers for whichever group is
    // asked.
    const page =
      pages[`${query.get('group')} ${query.get('page')}`] ?? pages[query.get('page') ?? ''];
    if (!page) throw new TypeError('Network request failed');
    // The page is spread last, so its own nextPage replaces the null.
    return success({ nextPage: null, serverTime: NOW, ...page });
  });
  return asked;
}

test('an old service gives all groups at once; an order that moved between pages shows once', async () => {
  const paid = makeOrder('request-1');
  const moved = makeOrder('request-2', {
    status: 'payment_submitted',
    txHash: `0x${'1'.repeat(64)}`,
  });
  // The second order stands on both pages, and its later copy, with the payment submitted, must
  // win.
  const asked = servePages({
    '1': { items: [paid, makeOrder('request-2')], nextPage: 2 },
    '2': { items: [moved, makeFreeOrder('request-3')] },
  });
  const history = createOrderHistory();
  history.follow(need());
  await settle(history);
  // The merged page holds all groups, so this switch must send no third request.
  history.follow(need({ group: 'reserved' }));
  await settle(history);

  expect(asked).toEqual(['active 1', 'active 2']);
  const { page, group, phase } = history.store.getState();
  if (!page) throw new Error('No page');
  expect([group, phase]).toEqual(['reserved', 'idle']);
  expect(ordersOfGroup(page, 'active').map(({ requestId, status }) => [requestId, status])).toEqual(
    [
      ['request-1', 'pending_payment'],
      ['request-2', 'payment_submitted'],
    ],
  );
  expect(ordersOfGroup(page, 'reserved')).toHaveLength(1);
  // The list moved while it was read: one order may have been missed.
  expect(countsOf(page)).toBeUndefined();
});

test('a late answer for another group or owner changes nothing, and a failure is asked for once', async () => {
  const counts = { active: 1, reserved: 0 };
  const asked = servePages({
    'active 1': { items: [makeOrder('request-1')], group: 'active', counts },
    'reserved 1': { items: [], group: 'reserved', counts },
  });
  const history = createOrderHistory();
  history.follow(need());
  // Comes before the first answer, which must then be dropped although its request was sent.
  history.follow(need({ group: 'reserved' }));
  await settle(history);
  expect(history.store.getState()).toMatchObject({ group: 'reserved', page: { items: [] } });

  // No page is set up for this group, so the request fails like a lost connection.
  history.follow(need({ group: 'closed' }));
  await settle(history);
  // The same need again must not ask again.
  history.follow(need({ group: 'closed' }));
  await settle(history);
  expect(history.store.getState()).toMatchObject({ phase: 'idle', error: 'UCARD_REQUEST_FAILED' });
  expect(asked).toEqual(['active 1', 'reserved 1', 'closed 1']);

  // Neither the new owner nor refresh may send a request while the need isn't readable.
  history.follow(need({ owner: 'somebody else', isReadable: false }));
  history.refresh();
  await settle(history);
  expect(asked).toHaveLength(3);
});

test('a list that is refused again and again renews the session once, not without end', async () => {
  setHttpHandler(async () => refusal(401, 'Unauthorized', 401));
  const history = createOrderHistory();
  // Every new owner starts a load that is refused, and each refusal reaches renewRefusedSession.
  // The single refresh is therefore that function's doing, not the history's.
  for (const owner of ['first session', 'second session', 'third session']) {
    history.follow(need({ owner }));
    await settle(history);
  }
  expect(history.store.getState().error).toBe('UCARD_AUTH_REQUIRED');
  expect(funds.refresh).toHaveBeenCalledTimes(1);
});
