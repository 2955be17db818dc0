import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Network } from '@/config/network';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { keyValue } from '@/platform/key-value/keyValue';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { RECIPIENT } from '@/wallet/evm/testing/testChain';
import {
  type PayingWallet,
  PIN,
  startPayingWallet,
} from '@/wallet/order-payments/testing/payingWallet';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { CheckoutContent } from './CheckoutContent';
import { startBoxSaleService } from './testing/boxSaleService';

initI18n();
const PRICE = 100n * 10n ** 18n;

let world: PayingWallet;
let service: ReturnType<typeof startBoxSaleService>;
/** Requests to the sale wait for it. */
let gate: Promise<void>;
let client: QueryClient;

beforeEach(async () => {
  service = startBoxSaleService();
  gate = Promise.resolve();
  world = await startPayingWallet((url, init) => gate.then(() => service.answer(url, init)));
  for (const key of keyValue.keys()) keyValue.remove(key);
  const { baseUrl, address, walletId, accountId } = world.scope;
  getWalletSessionActions().setSelectedAccount(walletId, accountId, Network.BSC);
  await loadWalletCache();
  setAppStatus('active');
  const funds: TicketFunds = {
    session: { accessToken: 'token', userId: 7, address, expiresAt: '2999-01-01T00:00:00Z' },
    userId: 7,
    baseUrl,
    scopeKey: 'scope',
    refresh: async () => {},
    scopeForCurrent: () => ({ baseUrl, address, requireCurrent: () => {} }),
  };
  client = new QueryClient();
  const Page = () => (
    <QueryClientProvider client={client}>
      <CheckoutContent funds={funds} scrollToTop={() => {}} />
    </QueryClientProvider>
  );
  renderRoutes({ index: Page }, '/');
  jest.useRealTimers();
  await findEnabled(t('ticketCheckout.create'));
});

afterEach(() => client.clear());

async function findEnabled(name: string) {
  const find = () => screen.getAllByRole('button', { name }).at(-1) ?? screen.root;
  await waitFor(() => expect(find()).toBeEnabled());
  return find();
}

/** Presses twice, as hasty fingers do. */
async function press(name: string) {
  const button = await findEnabled(name);
  await act(async () => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
}

/** Up to the press that pays. */
async function enterPin() {
  await press(t('ticketCheckout.create'));
  await press(t('ticketCheckout.prepare'));
  await press(t('ticketCheckout.pay'));
  await press(t('ticketCheckout.pay'));
  fireEvent.changeText(await screen.findByLabelText(t('ticketFunds.pin')), PIN.credential);
}

const countPaid = async () => [
  (await world.tokensOf(RECIPIENT)) / PRICE,
  await world.countSent(),
  service.orders.size,
];

test('with every button pressed twice, one order is paid once', async () => {
  const [, sent] = await countPaid();
  await enterPin();
  await press(t('common.confirm'));
  await findEnabled(t('ticketCheckout.resume'));
  screen.getByText(t('ticketPurchases.statuses.payment_submitted'));
  expect(await countPaid()).toEqual([1n, Number(sent) + 1, 1]);
});

test('whoever looks at another app during the payment goes on where it stood', async () => {
  await enterPin();
  let open = () => {};
  gate = new Promise((resolve) => {
    open = resolve;
  });
  await press(t('common.confirm'));
  await act(async () => setAppStatus('background'));
  await act(async () => open());
  await act(async () => setAppStatus('active'));
  // Nothing blinks meanwhile: neither the choice nor an empty page takes the order's place.
  screen.getByText(t('ticketPurchases.statuses.awaiting_payment'));
  await press(t('ticketCheckout.prepare'));
  await findEnabled(t('ticketCheckout.pay'));
  expect((await countPaid())[0]).toBe(0n);
});

test('an order that was paid unseen is shown before it is let go', async () => {
  await press(t('ticketCheckout.create'));
  await findEnabled(t('ticketCheckout.prepare'));
  const unpaid = t('ticketPurchases.statuses.awaiting_payment');
  const completed = t('ticketPurchases.statuses.completed');
  screen.getByText(unpaid);

  const complete = () => {
    const [order] = service.orders.values();
    const times = { paidAt: order?.createdAt, paymentVerifiedAt: order?.createdAt };
    const txHash = `0x${'9'.repeat(64)}`;
    Object.assign(order ?? {}, { status: 'completed', txHash, ...times });
  };
  complete();
  await press(t('ticketCheckout.cancelUnsigned'));
  await findEnabled(t('ticketCheckout.finish'));
  screen.getByText(completed);
  await press(t('ticketCheckout.finish'));

  await press(t('ticketCheckout.create'));
  await findEnabled(t('ticketCheckout.prepare'));
});

test('after a failed read an unpaid order is out of sight until the connection is back', async () => {
  await press(t('ticketCheckout.create'));
  await findEnabled(t('ticketCheckout.prepare'));
  const unpaid = t('ticketPurchases.statuses.awaiting_payment');
  gate = Promise.reject(new TypeError('Network request failed'));
  gate.catch(() => undefined);
  jest.useFakeTimers();
  await act(async () => setAppStatus('background'));
  await act(async () => setAppStatus('active'));
  const settle = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await settle(100);
  const expectUnread = () => {
    screen.getByText(t('ticketCheckout.unknown'));
    expect(screen.getByRole('button', { name: t('ticketCheckout.refresh') })).toBeEnabled();
    expect(screen.queryByText(unpaid)).toBeNull();
    expect(screen.queryByText(t('ticketCheckout.cancelUnsigned'))).toBeNull();
  };
  expectUnread();

  // A look that nobody asked for changes nothing in sight, also while it waits.
  let fail = (_: Error) => {};
  gate = new Promise((_, reject) => {
    fail = reject;
  });
  await settle(11_000);
  expectUnread();
  await act(async () => fail(new TypeError('Network request failed')));
  expectUnread();

  gate = Promise.resolve();
  await settle(21_000);
  screen.getByText(unpaid);
  expect(screen.queryByText(t('ticketCheckout.unknown'))).toBeNull();
});

test.each<{ read: string; again: () => Promise<void> }>([
  { read: 'asked for', again: () => press(t('ticketCheckout.refresh')) },
  {
    read: 'at the return to the app',
    again: async () => {
      await act(async () => setAppStatus('background'));
      await act(async () => setAppStatus('active'));
    },
  },
])(
  'an order seen completed is let go with one press after a failed read $read',
  async ({ again }) => {
    await press(t('ticketCheckout.create'));
    await findEnabled(t('ticketCheckout.prepare'));
    const [order] = service.orders.values();
    const times = { paidAt: order?.createdAt, paymentVerifiedAt: order?.createdAt };
    Object.assign(order ?? {}, { status: 'completed', txHash: `0x${'9'.repeat(64)}`, ...times });
    await press(t('ticketCheckout.refresh'));
    await findEnabled(t('ticketCheckout.finish'));
    gate = Promise.reject(new TypeError('Network request failed'));
    gate.catch(() => undefined);
    await again();
    await screen.findByText(t('ticketCheckout.unknown'));
    gate = Promise.resolve();
    await press(t('ticketCheckout.finish'));
    await findEnabled(t('ticketCheckout.create'));
  },
);
