import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import type { ComponentType } from 'react';
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { Text } from '@/ui/text/Text';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { usePlatformBalances } from '../usePlatformBalances';
import { FlashContent } from './FlashContent';
import { TierChangeContent } from './TierChangeContent';

initI18n();

const NOW = '2026-05-06T08:00:00Z';
const BASIS = { inventoryBasis: 't1_entitlement_v1' };
const funds = {
  session: { accessToken: 'a', userId: 7, address: '0xa', expiresAt: '2999-01-01T00:00:00Z' },
  baseUrl: getAppApiBaseUrl(),
  scopeKey: 'scope',
  status: 'ready',
  refresh: async () => {},
  scopeForCurrent: () => ({ baseUrl: '', address: '', requireCurrent: () => {} }),
} as unknown as TicketFundsController;

let price: number;
let pts: string;
/** What has been paid or changed. */
let conversions: Record<string, unknown>[];
let client: QueryClient;

const flashCost = (quantity: number) => String((quantity * price * 103) / 100);

const tierOf = (tier: string, baseDailyRate: string, heldQuantity: string) => ({
  tier,
  baseDailyRate,
  heldQuantity,
  availableQuantity: null,
  frozenQuantity: null,
  averageCost: null,
  currentPrice: null,
  marketValue: null,
});

function answerRequest(url: string, { body }: RequestInit) {
  const { pathname, searchParams } = new URL(url);
  const quantity = Number(searchParams.get('ticketQty'));
  switch (pathname.split('/').at(-1)) {
    case 'session':
      return success({ session: 'open', serverTime: NOW, nextOpenAt: null });
    case 'account':
      return success({
        availableStandard: '8',
        frozenStandard: '0',
        ptsAvailable: pts,
        ptsFrozen: '0',
        ticketCashAvailable: '0',
        ticketCashFrozen: '0',
        usdtAvailable: '0',
        usdtFrozen: '0',
        holdings: {
          basis: 'revealed_entitlements',
          quantityUnit: 'ticket',
          sealedQuantity: '0',
          tradingEnabled: false,
          revealedQuantity: '8',
          tiers: [
            tierOf('T1', '0.005', '0'),
            tierOf('T2', '0.006', '3'),
            tierOf('T3', '0.007', '5'),
          ],
        },
      });
    case 'quote':
      return success({
        ...BASIS,
        sourceToken: 'PTS',
        ticketQty: quantity,
        session: 'open',
        spotPrice: String(price),
        principal: String(quantity * price),
        fee: String((quantity * price * 3) / 100),
        totalPay: flashCost(quantity),
        creditAt: NOW,
      });
    default:
      return convert(JSON.parse(String(body)));
  }
}

function convert(request: Record<string, unknown>) {
  const quantity = Number(request.ticketQty ?? request.ticketCount);
  if (request.maxPay && Number(request.maxPay) < Number(flashCost(quantity))) {
    return refusal(40005, 'The price has moved');
  }
  conversions.push(request);
  return success({
    ...BASIS,
    found: true,
    requestId: request.idempotencyKey,
    ticketCount: String(quantity),
    fromTier: request.fromTier,
    status: request.fromTier ? 'done' : 'credited',
    price: String(price),
    totalPay: flashCost(quantity),
    deliveredQuantity: String(quantity),
    creditAt: NOW,
    compensationPTS: String((quantity * price * 4) / 10),
    completedAt: NOW,
  });
}

type Content = ComponentType<{ funds: TicketFundsController }>;

function open(index: Content, held = funds, others: Record<string, Content> = {}) {
  client = new QueryClient();
  const routes = Object.entries({ index, ...others }).map(([name, Content]) => [
    name,
    () => (
      <QueryClientProvider client={client}>
        <Content funds={held} />
      </QueryClientProvider>
    ),
  ]);
  renderRoutes(Object.fromEntries(routes), '/');
  jest.useRealTimers();
}

beforeEach(() => {
  price = 20;
  pts = '103';
  conversions = [];
  resetKeyValue();
  resetHttp();
  setAppStatus('active');
  setHttpHandler(answerRequest);
});
afterEach(() => {
  act(() => hideToast());
  client.clear();
});

/** Waits for a notice, and takes it away. */
async function readToast(title: string) {
  await waitFor(() => expect(getToasts()).toMatchObject([{ title }]));
  act(() => hideToast());
}
const countReads = (name: string) => httpRequests.filter(({ url }) => url.includes(name)).length;
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

test('who is signed out isn’t told that something is being processed', () => {
  open(FlashContent, { ...funds, session: null, status: 'unavailable' } as TicketFundsController);
  expect(screen.queryByText(t('ticketConversionFeedback.busy'))).toBeNull();
});

test('Tickets cost what was confirmed; a moved price is refused, and quoted anew', async () => {
  open(FlashContent);
  await press(t('ticketFlashForm.confirm'));
  await readToast(t('ticketFlashForm.placeholder'));
  type(t('ticketFlashForm.quantity'), '5');
  await screen.findByText('3.00 PTS');

  price = 10;
  await press(t('ticketFlashForm.confirm'));
  price = 21;
  await press(t('common.confirm'));
  await readToast('The price has moved');
  expect(conversions).toEqual([]);
  await screen.findByText('108.15 PTS');
  expect([countReads('quote'), countReads('account')]).toEqual([2, 2]);

  await press(t('ticketFlashForm.confirm'));
  const values = { required: '108.15', available: '103.00' };
  await readToast(t('ticketFlashForm.blocked.insufficientBalance', values));
  type(t('ticketFlashForm.quantity'), '4');
  await screen.findByText('86.52 PTS');
  await press(t('ticketFlashForm.confirm'));
  await press(t('common.confirm'));
  await readToast(t('ticketConversionFeedback.credited', { quantity: 4, pts: '86.52' }));
  expect(conversions).toMatchObject([{ ticketQty: 4, maxPay: '86.52' }]);
});

test('Tickets of a tier are changed, no more than there are, and not from the background', async () => {
  open(TierChangeContent);
  const [, t3] = screen.getAllByRole('radio');
  fireEvent.press(t3 ?? screen.root);
  await screen.findByText(/ 5 /);
  type(t('ticketTierChange.quantity'), '0a06');
  await press(t('ticketTierChange.confirm'));
  const values = { tier: 'T3', available: '5' };
  await readToast(t('ticketTierChange.insufficientBalance', values));
  type(t('ticketTierChange.quantity'), '5');
  await press(t('ticketTierChange.confirm'));
  await screen.findByRole('button', { name: t('common.confirm') });
  await act(async () => setAppStatus('background'));
  expect(screen.queryByRole('button', { name: t('common.confirm') })).toBeNull();
  await act(async () => setAppStatus('active'));
  await press(t('ticketTierChange.confirm'));
  await press(t('common.confirm'));
  await readToast(t('ticketConversionFeedback.completed', { quantity: 5, pts: '40' }));
  expect(conversions).toMatchObject([{ fromTier: 'T3', ticketCount: 5 }]);
});

test('whoever leaves before the answer finds the balances from after it', async () => {
  const Home = () => <Text>{usePlatformBalances(funds, true).query.data?.ptsAvailable} PTS</Text>;
  open(Home, funds, { flash: FlashContent });
  await screen.findByText('103 PTS');
  act(() => router.push('/flash'));
  await screen.findByText('103.00 PTS');
  type(t('ticketFlashForm.quantity'), '5');
  await screen.findByText('3.00 PTS');

  let answer = () => {};
  const isAnswered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  setHttpHandler(async (url, init) => {
    if (url.endsWith('/flash')) {
      await isAnswered;
      pts = '0';
    }
    return answerRequest(url, init);
  });
  await press(t('ticketFlashForm.confirm'));
  await press(t('common.confirm'));
  await waitFor(() => expect(countReads('/flash')).toBe(1));
  const reads = countReads('account');
  act(() => router.back());
  await waitFor(() => expect(countReads('account')).toBe(reads + 1));
  await act(async () => answer());
  await screen.findByText('0 PTS');
});

test('an exchange whose answer was lost is looked for while its page is open', async () => {
  open(FlashContent);
  await screen.findByText('103.00 PTS');
  type(t('ticketFlashForm.quantity'), '5');
  await screen.findByText('3.00 PTS');
  let isOffline = false;
  setHttpHandler((url, init) => {
    if (isOffline) throw new TypeError('Network request failed');
    if (!url.endsWith('/flash')) return answerRequest(url, init);
    answerRequest(url, init);
    isOffline = true;
    throw new TypeError('Network request failed');
  });
  await press(t('ticketFlashForm.confirm'));
  jest.useFakeTimers({ advanceTimers: true });
  await press(t('common.confirm'));
  const pending = t('ticketFlashForm.blocked.pending');
  await readToast(pending);
  await act(async () => void (await client.refetchQueries({ type: 'active' })));
  // Nobody is asked for another quantity, and nothing locks.
  await screen.findByText(pending);
  await act(() => jest.advanceTimersByTimeAsync(11_000));
  expect(getToasts()).toEqual([]);

  isOffline = false;
  setHttpHandler(answerRequest);
  await act(() => jest.advanceTimersByTimeAsync(21_000));
  expect(getToasts()).toMatchObject([{ action: 'success' }]);
  await waitFor(() => expect(screen.queryByText(pending)).toBeNull());
  jest.useRealTimers();
});

test('the notice that the balance is missing stays while a look is under way', async () => {
  let wait = Promise.resolve();
  let looks = 0;
  setHttpHandler(async (url, init) => {
    if (!url.includes('account')) return answerRequest(url, init);
    looks += 1;
    await wait;
    throw new TypeError('Network request failed');
  });
  open(FlashContent);
  const notice = t('ticketFunds.balanceUnavailable');
  await screen.findByText(notice);
  type(t('ticketFlashForm.quantity'), '5');
  await act(async () => setAppStatus('background'));
  await act(async () => setAppStatus('active'));
  await screen.findByText(notice);
  let end = () => {};
  wait = new Promise((resolve) => {
    end = resolve;
  });
  const before = looks;
  await waitFor(() => expect(looks).toBe(before + 1), { timeout: 15_000 });
  const isShown = screen.queryByText(notice) !== null;
  await act(async () => end());
  await screen.findByText(notice);
  expect(isShown).toBe(true);
}, 30_000);
