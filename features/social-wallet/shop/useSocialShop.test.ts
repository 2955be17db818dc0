import { act, renderHook } from '@testing-library/react-native';
import type { ShopOrder, ShopProduct } from '@/im/model/money/shopRecords';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useSocialShop } from './useSocialShop';

const mockShop = {
  config: async () => ({ catalog: [] }),
  points: async () => ({ purchased: '700', gifted: '0' }),
  inventory: async () => ({ items: [], equipment: [] }),
  purchase: jest.fn(),
  order: jest.fn(),
};
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
jest.mock('@/im/requests/money/shop', () => ({ socialShopApi: () => mockShop }));
jest.mock('@/im/session/useNativeIm', () => ({ useNativeImStateReader: () => () => ({}) }));
jest.mock('@/im/session/money/useSocialWalletAuthorization', () => ({
  useSocialWalletAuthorization: () => ({ scopeKey: 'mine', scopeForCurrent: () => ({}) }),
}));

const MOON = { id: 'moon', version: '1', points: '300' } as ShopProduct;
const OFFLINE = new TypeError('Network request failed');
const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an order whose answer was lost while the app was left is found without a press', async () => {
  setImRequestIdentity('me', {} as never);
  const { result } = renderHook(useSocialShop);
  await pass(0);
  let order: Partial<ShopOrder> = {};
  mockShop.purchase.mockImplementation(async ({ requestId }) => {
    const terms = { operation: 'purchase', productId: 'moon', points: '300' } as const;
    order = { ...terms, requestId, status: 'completed' };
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
  expect(mockShop.purchase).toHaveBeenCalledTimes(1);
});
