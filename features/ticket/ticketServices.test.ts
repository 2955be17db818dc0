/*
 * Drives the Ticket clients against one standin service, which is started and signed in to before
 * the first test and closed after the last. Where a test needs a certain market, it sets one up
 * through `standin.ticket` or `standin.conditions.ticket`, then checks what the client functions
 * return. Nothing here resets the standin between tests, so they all work on the same instance in
 * the order written.
 */
import '../../tools/standin/startStandinForApp';
import { getAppApiBaseUrl } from '@/config/environment';
import { signIn } from '@/payments/funds/testing/signIn';
import type { Standin } from '../../tools/standin/startStandin';
import { startStandinForApp } from '../../tools/standin/startStandinForApp';
import { fetchTicketAssetActivities, fetchTicketAssetSummary } from './assets/fetchTicketAssets';
import { readTicketMarketStream } from './market/readTicketMarketStream';
import {
  amendTicketOrder,
  cancelTicketOrder,
  fetchTicketCandles,
  fetchTicketMarketSession,
  fetchTicketOrders,
  fetchTicketSnapshot,
  fetchTicketTrades,
  fetchTicketTradingAccount,
  lookupTicketOrderByRequestKey,
} from './market/ticketMarketClient';
import { ticketCancelBatchClient } from './orders/changes/ticketCancelBatchClient';
import { TICKET_CANDLE_INTERVALS } from './shared/candles';

/**
 * Filters that leave nothing out; a test overrides the one field it cares about by spreading this
 * first.
 */
const ALL = { view: 'all', side: 'all', type: 'all' } as const;
const baseUrl = getAppApiBaseUrl();
let standin: Standin;
let token: string;

beforeAll(async () => {
  standin = await startStandinForApp();
  // The sign-in is a request too, so it has to wait until the standin is up.
  token = (await signIn()).accessToken;
});
afterAll(() => standin.close());

test('whoever has signed in sees the market, his account and his past', async () => {
  expect(await fetchTicketMarketSession(baseUrl, token)).toMatchObject({ session: 'open' });
  expect((await fetchTicketSnapshot(baseUrl, token)).book?.asks).toHaveLength(5);
  for (const interval of TICKET_CANDLE_INTERVALS) {
    const { items } = await fetchTicketCandles({ baseUrl, accessToken: token, interval });
    expect(items.length).toBeGreaterThan(50);
  }
  expect(await fetchTicketTradingAccount(baseUrl, token)).toMatchObject({ usdtAvailable: '10000' });
  const orders = await fetchTicketOrders(baseUrl, token, 1, { ...ALL, view: 'history' });
  // Sets ignore order and repetition: each of the four statuses must occur on the page and no
  // other may, however many orders there are.
  expect(new Set(orders.items.map(({ status }) => status))).toEqual(
    new Set(['filled', 'canceled', 'expired', 'rejected']),
  );
  expect((await fetchTicketTrades(baseUrl, token, 1, { ...ALL, side: 'sell' })).items).toHaveLength(
    2,
  );
  const movements = await fetchTicketAssetActivities(baseUrl, token, 'ticket', 1);
  expect(movements.items.at(-1)).toMatchObject({ change: '80' });
  // Nothing is compared here; the test fails only if this call rejects.
  await fetchTicketAssetSummary(baseUrl, token);
});

test('a waiting order is amended and cancelled', async () => {
  standin.ticket.placeOrders({ count: 21, side: 'sell' });
  const query = { ...ALL, view: 'current' } as const;
  // 21 orders in pages of 20 leave 21 - 20 = 1 for the second page.
  expect((await fetchTicketOrders(baseUrl, token, 2, query)).items).toHaveLength(1);
  const [order] = (await fetchTicketOrders(baseUrl, token, 1, query)).items;
  const key = `amend:${order?.id}:abc`;
  // The same key is looked up before and after the amendment: first it must be unknown, then lead
  // to the amended order.
  expect(await lookupTicketOrderByRequestKey(baseUrl, token, key)).toBeNull();
  const price = (await fetchTicketSnapshot(baseUrl, token)).quote?.upperLimit ?? '';
  const amended = await amendTicketOrder(baseUrl, token, order?.id ?? '', price, key);
  expect(await lookupTicketOrderByRequestKey(baseUrl, token, key)).toEqual(amended);
  // Goes by the id in the amendment's answer, so the test holds whether or not amending gives the
  // order a new id.
  expect(await cancelTicketOrder(baseUrl, token, amended.id)).toMatchObject({ status: 'canceled' });
});

test('a batch cancels its orders page by page, but for those that got lost', async () => {
  standin.ticket.placeOrders({ count: 25, side: 'buy' });
  standin.conditions.ticket.lostOrders = 1;
  const { prepare, execute, fetch: read } = ticketCancelBatchClient(baseUrl, token);
  const intent = { batchId: 'cb-12345', side: 'buy', after: '', confirmed: true } as const;
  // One of the 25 orders is lost, which leaves 25 - 1 = 24 to cancel.
  expect(await prepare(intent)).toMatchObject({ summary: { active: 24, unavailable: 1 } });
  const { nextCursor } = await execute(intent);
  // The second call carries on from the first one's cursor. Its summary covers the whole batch, 24
  // + 1 = 25, and the null cursor says that no page is left.
  expect(await execute({ ...intent, after: nextCursor ?? '' })).toMatchObject({
    summary: { canceled: 24, unavailable: 1 },
    nextCursor: null,
  });
  // Once the lost order can be found again it still counts as active: the batch passed over it
  // without cancelling it.
  standin.conditions.ticket.lostOrders = 0;
  expect(await read(intent)).toMatchObject({ summary: { active: 1 } });
});

test('the market is followed until the phone or the service ends it', async () => {
  const stop = new AbortController();
  const prices: unknown[] = [];
  const read = () =>
    readTicketMarketStream({
      ...{ baseUrl, accessToken: token, interval: '15m', signal: stop.signal },
      onSnapshot({ market }) {
        prices.push(market.quote?.lastPrice);
        // The first snapshot changes the price, and only a later one that shows 15.55 aborts. The
        // test therefore ends only if the stream brings news after its start.
        standin.conditions.ticket.price = '15.55';
        if (prices.at(-1) === '15.55') stop.abort();
      },
    });
  // The failing stream has to come first: both reads share `stop`, which stays aborted after the
  // second.
  standin.conditions.ticket.stream = 'fails';
  await expect(read()).rejects.toThrow('Ticket market snapshot unavailable');
  standin.conditions.ticket.stream = 'live';
  await expect(read()).rejects.toThrow('Ticket stream aborted');
  // Asks every 50 ms until the standin counts no open stream; one left open would keep this loop
  // going until the test times out.
  while (standin.ticket.read().openStreams) await new Promise((wait) => setTimeout(wait, 50));
});
