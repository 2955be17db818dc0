/*
 * Runs the market, trading and agreement hooks together against a small service in memory and
 * checks which requests they make as time passes. `open` renders the hooks and copies their
 * results into module variables, `service` decides what the next answers say, `tell` pushes the
 * market's state down the stream, and `pass` moves the clock. `takeRequests` empties the log, so a
 * test calls it first to forget the requests it doesn't mean to count.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act } from '@testing-library/react-native';
import { captureError } from '@/api/log/captureError';
import { getAppApiBaseUrl } from '@/config/environment';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import type { TicketMarketQuery, TicketTradingData } from '../shared/marketState';
import { useTicketAgreement } from './useTicketAgreement';
import { useTicketMarket } from './useTicketMarket';
import { useTicketTradingData } from './useTicketTradingData';

jest.mock('@/api/log/captureError', () => ({ captureError: jest.fn() }));

const funds: TicketFunds = {
  session: { accessToken: 'a', userId: 7, address: '0xA', expiresAt: '2999-01-01T00:00:00Z' },
  userId: 7,
  baseUrl: getAppApiBaseUrl(),
  scopeKey: 'scope',
  refresh: async () => {},
  scopeForCurrent: () => ({ baseUrl: '', address: '', requireCurrent: () => {} }),
};

type Piece = { done: boolean; value?: Uint8Array };

/** The service as the test wants it. */
const service = { session: 'open', price: '2.00', second: 0, broken: '' };
/**
 * Resolves the read that is pending on the newest stream; each new read replaces it.
 */
let give: (piece: Piece) => void;
/**
 * Counts down only on abort, whereas `streamCount` counts each stream ever opened in the test.
 */
let openStreams: number;
let streamCount: number;
let market: TicketMarketQuery;
let trading: TicketTradingData;
let agreement: string;

/**
 * The time moves only when a test raises `second`, not with the timers. Two digits are all it has
 * room for, so it must stay below 60.
 */
const time = () => `2026-05-06T08:00:${String(service.second).padStart(2, '0')}Z`;
const session = () => ({ session: service.session, serverTime: time(), nextOpenAt: null });
const snapshot = () => ({
  ...session(),
  symbol: 'TICKET/USDT',
  asOf: time(),
  quote: null,
  book: { asks: [{ price: service.price, quantity: '1' }], bids: [] },
});
const candles = () => ({ interval: '15m', timeZone: 'Asia/Shanghai', asOf: time(), items: [] });
const BALANCES = [
  'availableStandard',
  'frozenStandard',
  'ptsAvailable',
  'ptsFrozen',
  'ticketCashAvailable',
  'ticketCashFrozen',
  'usdtAvailable',
  'usdtFrozen',
];
const answers: Record<string, () => unknown> = {
  session,
  snapshot,
  candles,
  // Each balance is '1', as the tests only care whether the account is read.
  account: () => Object.fromEntries(BALANCES.map((name) => [name, '1'])),
  orders: () => ({ view: 'current', side: 'all', type: 'all', page: 1, nextPage: null, items: [] }),
  agreement: () => ({ locale: 'en', available: false, agreement: null }),
};

function answer(url: string, { signal }: RequestInit): Response {
  const name = /ticket-market\/(\w+)/.exec(url)?.[1] ?? '';
  // Only the named endpoint fails; the others go on answering.
  if (name === service.broken) return new Response(null, { status: 503 });
  if (name !== 'stream') return Response.json({ success: true, data: answers[name]?.() });
  const response = new Response(null, { headers: { 'content-type': 'text/event-stream' } });
  // `body` is a getter on Response, so an own property has to cover it.
  return Object.defineProperty(response, 'body', { value: { getReader: () => openBody(signal) } });
}

/** Pieces come as the test gives them: real bodies don't keep to the test's clock. */
function openBody(signal: RequestInit['signal']) {
  openStreams += 1;
  signal?.addEventListener('abort', () => {
    openStreams -= 1;
  });
  const read = () =>
    new Promise<Piece>((resolve, reject) => {
      give = resolve;
      // A read still waiting must fail on abort, as that of a real body does, or the reader would
      // hang.
      signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
  streamCount += 1;
  return { read };
}

const pass = (seconds: number) =>
  act(async () => {
    // Ten steps of a tenth each, so that promises settle in between and the timers they set can
    // still fire. `pass(3)` makes ten steps of 300 ms; `pass(0)` moves no time and only lets
    // pending work finish.
    for (let step = 0; step < 10; step += 1) await jest.advanceTimersByTimeAsync(seconds * 100);
  });

/** The market tells on the newest stream how it stands now. */
async function tell() {
  // Gives each message a later server time than the one before, even where nothing else has
  // changed.
  service.second += 1;
  const data = JSON.stringify({ revision: '1', candles: candles(), market: snapshot() });
  // The blank line ends the event; without it the message would be incomplete.
  const value = new TextEncoder().encode(`event: snapshot\ndata: ${data}\n\n`);
  give({ done: false, value });
  // Lets the message be handled and the next read begin, so that `give` has a pending read again.
  await pass(0);
}

/** What was asked since the last call. */
const takeRequests = () =>
  httpRequests.splice(0).map(({ url }) => /ticket-market\/(\w+)/.exec(url)?.[1]);

async function open() {
  function Market() {
    // The variables are set anew on each render, so a test must read them after the clock has
    // moved, not keep an old copy.
    market = useTicketMarket(funds, '15m');
    trading = useTicketTradingData(funds, market.enabled, market.dataUpdatedAt);
    agreement = useTicketAgreement(funds, 'en', market.enabled).status;
    return null;
  }
  // A client for each test, so no cached answer passes from one to the next.
  const client = new QueryClient();
  renderRoutes(
    {
      index: () => (
        <QueryClientProvider client={client}>
          <Market />
        </QueryClientProvider>
      ),
    },
    '/',
  );
  await pass(3);
}

beforeEach(() => {
  Object.assign(service, { session: 'open', price: '2.00', second: 0, broken: '' });
  openStreams = 0;
  streamCount = 0;
  // One test counts the calls, so those of earlier tests must not add up.
  jest.mocked(captureError).mockClear();
  resetHttp();
  setHttpHandler(answer);
  setAppStatus('active');
});
afterEach(() => jest.useRealTimers());

test('opening the market costs one request each; out of sight it costs none', async () => {
  await open();
  expect(takeRequests().sort()).toEqual([
    'account',
    'agreement',
    'candles',
    'orders',
    'snapshot',
    'stream',
  ]);
  // The agreement is 'unavailable' because the service answers `available: false`, which is no
  // error.
  expect([market.isError, agreement, openStreams]).toEqual([false, 'unavailable', 1]);
  await act(async () => setAppStatus('background'));
  // Long enough for polls or new connections to show themselves; none may come.
  await pass(90);
  expect([takeRequests(), openStreams]).toEqual([[], 0]);
});

test('account and records are read again when the market has moved, not when time has passed', async () => {
  await open();
  await tell();
  // Lets the reads that the first message sets off finish, so that they don't count below.
  await pass(3);
  takeRequests();
  const { dataUpdatedAt } = market;
  await tell();
  await pass(3);
  // Only the time differed in this message, so `dataUpdatedAt` stays and neither account nor
  // orders are read.
  expect([takeRequests(), market.dataUpdatedAt]).toEqual([[], dataUpdatedAt]);
  service.price = '2.10';
  await tell();
  // The price is there as soon as the message is handled; the reads that follow from it are
  // awaited afterwards.
  expect(market.data?.market.book?.asks[0]?.price).toBe('2.10');
  await pass(3);
  expect(takeRequests().sort()).toEqual(['account', 'orders']);
});

test('a stream that breaks off is told and opened again', async () => {
  await open();
  await tell();
  give({ done: true });
  // The first retry in `keepStreamOpen` comes after 1000 ms plus a jitter below 500 ms. At 0.9 s
  // there must still be one stream, and at 1.6 s, after the next pass, two.
  await pass(0.9);
  expect([market.error?.message, streamCount]).toEqual(['Ticket stream closed', 1]);
  await pass(0.7);
  expect(streamCount).toBe(2);
  await tell();
  expect(market.isError).toBe(false);
  // The break is reported once, and the recovery adds no second report.
  expect(captureError).toHaveBeenCalledTimes(1);
});

test('a market that closes is asked for its session only, until it opens', async () => {
  await open();
  service.session = 'closed';
  await tell();
  await pass(2);
  // The closing arrives by the stream itself, which is then given up.
  expect([market.data?.market.session, openStreams]).toEqual(['closed', 0]);
  takeRequests();
  // Makes the next session answer differ, so the check of `serverTime` proves that the polled
  // session reached the market's data.
  service.second += 1;
  await pass(30);
  expect(takeRequests()).toContain('session');
  expect(market.data?.market.serverTime).toBe(time());
  service.session = 'open';
  service.second += 1;
  await pass(30);
  // The poll that finds the market open brings a new snapshot and a new stream with it.
  expect(takeRequests()).toEqual(expect.arrayContaining(['session', 'snapshot', 'stream']));
  expect([market.data?.market.session, openStreams]).toEqual(['open', 1]);
});

test('a failed read in an open market is made good by itself', async () => {
  await open();
  service.broken = 'snapshot';
  // Not awaited: the read needs the clock, which only `pass` moves.
  void market.refetch();
  await pass(1);
  // While the snapshot fails, no stream is held open either.
  expect([market.isError, openStreams]).toEqual([true, 0]);
  service.broken = '';
  // No refetch is called here; the hook has to try again by itself within this time.
  await pass(31);
  expect([market.isError, openStreams]).toEqual([false, 1]);
});

test('a change of orders takes the place of the reads on their way, and leaves the agreement alone', async () => {
  await open();
  takeRequests();
  await act(async () => {
    // Both calls start in the same act, so the first reads are still on their way when the second
    // ones begin.
    void trading.refresh();
    void trading.refreshAfterMutation();
  });
  await pass(0);
  // Two of each show that the later call reads anew instead of sharing the earlier answer, which
  // may date from before the change.
  expect(takeRequests().sort()).toEqual(['account', 'account', 'orders', 'orders']);
  // The reads that were replaced must not surface as a failure.
  expect(trading.account.isError).toBe(false);
});
