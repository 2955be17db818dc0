/*
 * Renders the packages screen against a service held in memory and follows purchases through
 * double presses, the background, a change of account and a lost answer. `answerRequest` serves
 * requests from `sold` and `points`, so each sale lowers the balance by 100 at the next read. The
 * selected `account` reaches the screen through `select` and `Page`, and changing it also ends the
 * scopes of the account that was left. A test begins with `open`, which resets the sales and
 * selects '0xa'; then `choose` opens an offer and `press` confirms it.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useSyncExternalStore } from 'react';
import { success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { setHttpHandler } from '@/platform/http/http.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { PackagesContent } from './PackagesContent';
import { packageAnswer, packagePageAnswer } from './testing/packageAnswers';

const SERVER_TIME = '2026-05-06T15:00:00Z';
const OFFER = { principalPTS: '100', totalOutputPTS: '150', dailyOutputPTS: '3' };
// Has to run before `t` is called for the label below.
initI18n();
const CONFIRM = t('ticketPackages.confirmAction');
const BALANCES = ['availableStandard', 'frozenStandard', 'ptsFrozen', 'ticketCashAvailable'];

/** Each account's packages by the key that bought them. */
let sold: Record<string, Map<string, string>>;
/** Purchases wait for it before they are answered. */
let answer: Promise<void>;
let account = '';
/**
 * `open` leaves this as it is; a test that needs another balance sets it before opening.
 */
let points = 1000;
const listeners = new Set<() => void>();

function answerRequest(url: string, { method, body, headers }: RequestInit) {
  const { pathname } = new URL(url);
  const owner = new Headers(headers).get('Authorization') ?? '';
  const bought = sold[owner] ?? new Map<string, string>();
  sold[owner] = bought;
  if (method === 'POST') {
    const { kind, idempotencyKey } = JSON.parse(String(body));
    // A known key gets its old number again. A new one is stored before `answer` is awaited, so a
    // test can count the sale while its answer is still held back.
    const packageNo = bought.get(idempotencyKey) ?? `${owner}-${bought.size}`;
    bought.set(idempotencyKey, packageNo);
    return answer.then(() => success({ kind, packageNo, status: 'producing' }));
  }
  const items = [...bought.values()].map((packageNo, index) =>
    packageAnswer({ packageNo, id: String(index + 1) }),
  );
  const answers: Record<string, object> = {
    session: { session: 'open', serverTime: SERVER_TIME, nextOpenAt: null },
    packages: {
      items: ['regular_basic', 'regular_mid', 'regular_high'].map((kind) => ({ ...OFFER, kind })),
    },
    mine: packagePageAnswer(items, { status: new URL(url).searchParams.get('status') }),
    payouts: { page: 1, nextPage: null, items: [] },
    account: {
      ...Object.fromEntries(BALANCES.map((name) => [name, '0'])),
      ptsAvailable: String(points - 100 * bought.size),
      ticketCashFrozen: '0',
      usdtAvailable: '0',
      usdtFrozen: '0',
    },
  };
  return success(answers[pathname.split('/').at(-1) ?? ''] ?? {});
}

/** The funds account that is selected now; a scope ends with the selection. */
function createFunds(owner: string): TicketFundsController {
  return {
    session: { accessToken: owner, userId: 7, address: owner, expiresAt: '2999-01-01T00:00:00Z' },
    baseUrl: getAppApiBaseUrl(),
    scopeKey: owner,
    status: 'ready',
    refresh: async () => {},
    scopeForCurrent: () => ({
      baseUrl: '',
      address: '',
      requireCurrent: () => {
        if (account !== owner) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    }),
  } as unknown as TicketFundsController;
}
/**
 * Made once, so that the screen gets the same controller at each render and after a return to the
 * account.
 */
const accounts: Record<string, TicketFundsController> = {
  '0xa': createFunds('0xa'),
  '0xb': createFunds('0xb'),
};

function select(owner: string) {
  // The listeners lead to a fresh read of `account`, so it has to change before they are called.
  account = owner;
  for (const listener of listeners) listener();
}

function Page() {
  const owner = useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    () => account,
  );
  const funds = accounts[owner];
  // The key mounts the content anew for each account, so component state doesn't pass from one to
  // the other.
  return funds ? <PackagesContent key={owner} funds={funds} /> : null;
}

/**
 * Sales are filed under the whole Authorization header, hence the 'Bearer ' before the owner.
 */
const countSold = (owner: string) => sold[`Bearer ${owner}`]?.size ?? 0;

async function press(name: string) {
  await waitFor(() => expect(screen.getAllByRole('button', { name })[0]).toBeEnabled());
  fireEvent.press(screen.getAllByRole('button', { name })[0] ?? screen.root);
}

async function choose() {
  // All three offers cost 100 and share this label; `press` takes the first.
  await press(`${t('ticketPackages.exchange')} 100.00 PTS`);
  await waitFor(() => expect(screen.getByRole('button', { name: CONFIRM })).toBeEnabled());
}

function open() {
  sold = {};
  answer = Promise.resolve();
  account = '0xa';
  setAppStatus('active');
  setHttpHandler(answerRequest);
  const client = new QueryClient();
  const Index = () => (
    <QueryClientProvider client={client}>
      <Page />
    </QueryClientProvider>
  );
  renderRoutes({ index: Index }, '/');
  jest.useRealTimers();
  return client;
}

test('two presses, a look at another app, another account: every purchase happens once', async () => {
  const client = open();

  await choose();
  let release = () => {};
  // A promise runs its callback at once, so `release` is the real one before anything is pressed.
  answer = new Promise((resolve) => {
    release = resolve;
  });
  const confirm = screen.getByRole('button', { name: CONFIRM });
  fireEvent.press(confirm);
  fireEvent.press(confirm);
  await waitFor(() => expect(countSold('0xa')).toBe(1));
  // The answer arrives while the app is in the background: the sale has been made but, as the
  // return to '0xa' shows below, isn't settled yet.
  await act(async () => setAppStatus('background'));
  await act(async () => release());
  await act(async () => setAppStatus('active'));
  await waitFor(() => expect(confirm).toBeEnabled());

  await act(async () => select('0xb'));
  await choose();
  await press(CONFIRM);
  await screen.findByText(t('ticketPackages.yesterday'), { exact: false });
  expect([countSold('0xa'), countSold('0xb')]).toEqual([1, 1]);

  await act(async () => select('0xa'));
  await choose();
  await press(CONFIRM);
  // The content was mounted anew, so this is a later confirmation: its first press only settles
  // the earlier sale, and its second one buys.
  await screen.findByText(t('ticketPackages.earlierSettled'));
  expect(countSold('0xa')).toBe(1);
  await press(CONFIRM);
  await screen.findByText(t('ticketPackages.yesterday'), { exact: false });
  expect(countSold('0xa')).toBe(2);
  client.clear();
});

test('whoever paid with the last points and lost the answer can press again', async () => {
  points = 100;
  const client = open();
  await choose();
  let isOffline = false;
  setHttpHandler((url, init) => {
    if (isOffline) throw new TypeError('Network request failed');
    if (init.method !== 'POST') return answerRequest(url, init);
    // The sale is stored but its answer is dropped, and from then on every request fails until the
    // connection is back.
    answerRequest(url, init);
    isOffline = true;
    throw new TypeError('Network request failed');
  });
  // The clock is fake but moves along with real time, so `waitFor` and `findByText` still get on.
  jest.useFakeTimers({ advanceTimers: true });
  await press(CONFIRM);
  await screen.findByText(t('ticketPackages.purchaseError'));
  await act(async () => setAppStatus('background'));
  await act(async () => setAppStatus('active'));
  await screen.findByText(t('ticketPackages.balanceUnavailable'));
  isOffline = false;
  setHttpHandler(answerRequest);
  await act(() => jest.advanceTimersByTimeAsync(21_000));
  await waitFor(() =>
    expect(screen.queryByText(t('ticketPackages.balanceUnavailable'))).toBeNull(),
  );
  // The balance is now 100 - 100 * 1 = 0, yet the screen must not call it too low: the next press
  // repeats the old key and costs nothing more.
  expect(screen.queryByText(t('ticketPackages.insufficientPTS'))).toBeNull();
  await press(CONFIRM);
  await screen.findByText(t('ticketPackages.yesterday'), { exact: false });
  expect(countSold('0xa')).toBe(1);
  jest.useRealTimers();
  client.clear();
});
