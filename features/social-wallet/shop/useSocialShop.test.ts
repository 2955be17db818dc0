/*
 * Drives the shop hook through orders, lost answers and failing connections, with fake timers and
 * a mocked service. The variables road, points and late are that service's state: road decides
 * whether a reading answers, throws or waits, points is the balance it reports, and late holds
 * waiting readings until a test releases them. openShop renders a page and lets its first readings
 * settle, and its buy can change the road between a sale and the readings that follow.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ShopOrder, ShopProduct } from '@/im/model/money/shopRecords';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useSocialShop } from './useSocialShop';

type Road = 'open' | 'closed' | 'slow';
let road: Road;
let points: number;
/** Lets the slow readings answer. */
let late: (() => void)[];
/**
 * Jest lifts the mock factories above the declarations and lets them refer to outer variables only
 * if the name begins with "mock".
 */
let mockIsFocused: boolean;

const MOON = { id: 'moon', version: '1', points: '300' } as ShopProduct;
const OFFLINE = new TypeError('Network request failed');
/**
 * The caller builds the value before the wait, so a slow reading of the points answers with the
 * balance at the time of asking.
 */
const read = async <T>(value: T) => {
  if (road === 'closed') throw OFFLINE;
  if (road === 'slow') await new Promise<void>((resolve) => late.push(resolve));
  return value;
};
const mockShop = {
  config: () => read({ catalog: [] }),
  points: () => read({ purchased: `${points}`, gifted: '0' }),
  inventory: () => read({ items: [], equipment: [] }),
  purchase: jest.fn(),
  order: jest.fn(),
};
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/im/requests/money/shop', () => ({ socialShopApi: () => mockShop }));
jest.mock('@/im/session/useNativeIm', () => ({ useNativeImStateReader: () => () => ({}) }));
jest.mock('@/im/session/money/useSocialWalletAuthorization', () => ({
  useSocialWalletAuthorization: () => ({ scopeKey: 'mine', scopeForCurrent: () => ({}) }),
}));

/**
 * Zero seconds are useful too: promises that need no timer get to settle.
 */
const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
const completed = (requestId: string): Partial<ShopOrder> => {
  const terms = { operation: 'purchase', productId: 'moon', points: '300' } as const;
  return { ...terms, requestId, status: 'completed' };
};

beforeEach(() => {
  jest.useFakeTimers();
  road = 'open';
  points = 1000;
  late = [];
  mockIsFocused = true;
  setAppStatus('active');
  // The hook's identity check throws while nobody is signed in.
  setImRequestIdentity('me', {} as never);
});
afterEach(() => jest.useRealTimers());

async function openShop() {
  const page = renderHook(useSocialShop);
  await pass(0);
  /** `onSold` runs between the order and its answer. */
  const buy = (onSold: () => void) => {
    mockShop.purchase.mockImplementation(async ({ requestId }) => {
      // Taken before the answer, so a reading that starts after the sale sees 700 of the 1000.
      points -= 300;
      onSold();
      return completed(requestId);
    });
    return act(() => page.result.current.shop.purchase(MOON));
  };
  return { ...page, buy };
}

test('an order whose answer was lost while the app was left is found without a press', async () => {
  const { result } = await openShop();
  let order: Partial<ShopOrder> = {};
  mockShop.purchase.mockImplementation(async ({ requestId }) => {
    // Kept before the throw: the service has sold, and only the page doesn't know it.
    order = completed(requestId);
    setAppStatus('background');
    throw OFFLINE;
  });
  await act(() => result.current.shop.purchase(MOON));
  const waiting = result.current.state;
  expect(waiting).toMatchObject({ pending: {}, busy: false });

  mockShop.order.mockRejectedValue(OFFLINE);
  act(() => setAppStatus('active'));
  await pass(10);
  expect(mockShop.order).toHaveBeenCalledTimes(2);
  // A look that failed has changed nothing, not even for a moment.
  expect(result.current.state).toBe(waiting);

  mockShop.order.mockImplementation(async () => order);
  await pass(20);
  expect(result.current.state).toMatchObject({ pending: undefined, completed: order });
  // The order was found by looking it up. A second purchase would have charged the user twice.
  expect(mockShop.purchase).toHaveBeenCalledTimes(1);
});

// Left before the page was read anew, or only without a connection.
test.each([true, false])(
  'an order that is done is no failure if its page cannot be read (left: %s)',
  async (isLeft) => {
    const { result, buy } = await openShop();
    await buy(() => {
      // The sale itself succeeds, and only the readings after it fail.
      road = 'closed';
      if (isLeft) setAppStatus('background');
    });
    // The missing page shows as ready: false alone; an error here would read as if the order had
    // failed.
    expect(result.current.state).toMatchObject({ error: undefined, ready: false });
    // Nothing can be read at the return, either.
    if (isLeft) act(() => setAppStatus('active'));
    await pass(1);
    road = 'open';
    await pass(30);
    const shown = { error: undefined, ready: true, points: { purchased: '700' } };
    expect(result.current.state).toMatchObject(shown);
  },
);

test('a page that cannot be read when it comes to the front sells nothing until it is read', async () => {
  const { result } = await openShop();
  road = 'closed';
  await act(result.current.shop.refresh);
  // Unlike after an order, nothing else has succeeded here, so the failed reading is shown as an
  // error.
  expect(result.current.state).toMatchObject({ ready: false, error: expect.anything() });
  road = 'open';
  // Nobody presses anything: the page is read again by itself.
  await pass(10);
  expect(result.current.state).toMatchObject({ ready: true, error: undefined });
});

test.each([
  { after: 'open', shown: { ready: true, points: { purchased: '400' } } },
  { after: 'closed', shown: { ready: false } },
] as const)('a reading from before an order says nothing after it (road: $after)', async (last) => {
  const { result, rerender, buy } = await openShop();
  // The closed road leaves the page unread after the first order, so it is tried again, and that
  // try hangs on the slow road.
  await buy(() => {
    road = 'closed';
  });
  road = 'slow';
  await pass(10);
  // Config, points and inventory are waiting, the points with the 700 left after the first order.
  expect(late).toHaveLength(3);

  // Whoever comes back from another section has the page read at once.
  road = 'open';
  for (const isFocused of [false, true]) {
    mockIsFocused = isFocused;
    rerender({});
  }
  await pass(0);
  // The second order leaves 400. If the road is closed after it, nothing newer than the sale can
  // be read.
  await buy(() => {
    road = last.after;
  });
  expect(result.current.state).toMatchObject(last.shown);
  // These answers still say 700. If they were accepted, points already spent would show again, or
  // an unread page would pass as ready.
  for (const answer of late) answer();
  await pass(0);
  expect(result.current.state).toMatchObject(last.shown);
});

test("a page that asked before another page's order sells nothing by the late answer", async () => {
  road = 'slow';
  const { result } = await openShop();
  // The first page's readings wait with a balance of 1000, and its result is the one checked at
  // the end.
  expect(late).toHaveLength(3);
  road = 'open';
  const { buy } = await openShop();
  await buy(() => {});
  // The other page's order has made these answers outdated: the first page has to end at 700, not
  // 1000.
  for (const answer of late) answer();
  await pass(0);
  expect(result.current.state).toMatchObject({ ready: true, points: { purchased: '700' } });
});
