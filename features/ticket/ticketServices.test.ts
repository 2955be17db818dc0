import '../../tools/standin/startStandinForApp';
import { privateKeyToAccount } from 'viem/accounts';
import { ensureSession } from '@/api/wallet-core/session';
import { registerWallet } from '@/api/wallet-core/walletRegistry';
import { getAppApiBaseUrl } from '@/config/environment';
import type { Standin } from '../../tools/standin/startStandin';
import { startStandinForApp } from '../../tools/standin/startStandinForApp';
import { fetchTicketAssetActivities, fetchTicketAssetSummary } from './assets/fetchTicketAssets';
import {
  completeTicketFundsLogin,
  requestTicketFundsChallenge,
  resumeTicketFundsSession,
} from './funds/ticketFundsLogin';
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
import { TICKET_CANDLE_INTERVALS } from './shared/candles';

const ALL = { view: 'all', side: 'all', type: 'all' } as const;
const owner = privateKeyToAccount(`0x${'ab'.repeat(32)}`);
const baseUrl = getAppApiBaseUrl();
let standin: Standin;
let token: string;

beforeAll(async () => {
  standin = await startStandinForApp();
  const address = owner.address.toLowerCase();
  const wallet = await registerWallet({ name: 'Mine', source: 'created', address });
  const id = wallet.addresses[0]?.id ?? '';
  const device = await ensureSession();
  const scope = { baseUrl, address, requireCurrent: () => {} };
  expect(await resumeTicketFundsSession(scope, device, id)).toBeNull();
  const challenge = await requestTicketFundsChallenge(scope, device, id);
  const signature = await owner.signMessage({ message: challenge.message });
  token = (await completeTicketFundsLogin(scope, device, challenge, signature)).accessToken;
  expect(await resumeTicketFundsSession(scope, device, id)).toMatchObject({ address });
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
  expect(new Set(orders.items.map(({ status }) => status))).toEqual(
    new Set(['filled', 'canceled', 'expired', 'rejected']),
  );
  expect((await fetchTicketTrades(baseUrl, token, 1, { ...ALL, side: 'sell' })).items).toHaveLength(
    2,
  );
  const movements = await fetchTicketAssetActivities(baseUrl, token, 'ticket', 1);
  expect(movements.items.at(-1)).toMatchObject({ change: '80' });
  await fetchTicketAssetSummary(baseUrl, token);
});

test('a waiting order is amended and cancelled', async () => {
  standin.ticket.placeOrders({ count: 21, side: 'sell' });
  const query = { ...ALL, view: 'current' } as const;
  expect((await fetchTicketOrders(baseUrl, token, 2, query)).items).toHaveLength(1);
  const [order] = (await fetchTicketOrders(baseUrl, token, 1, query)).items;
  const key = `amend:${order?.id}:abc`;
  expect(await lookupTicketOrderByRequestKey(baseUrl, token, key)).toBeNull();
  const price = (await fetchTicketSnapshot(baseUrl, token)).quote?.upperLimit ?? '';
  const amended = await amendTicketOrder(baseUrl, token, order?.id ?? '', price, key);
  expect(await lookupTicketOrderByRequestKey(baseUrl, token, key)).toEqual(amended);
  expect(await cancelTicketOrder(baseUrl, token, amended.id)).toMatchObject({ status: 'canceled' });
});
