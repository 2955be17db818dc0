import '../../tools/standin/startStandinForApp';
import { privateKeyToAccount } from 'viem/accounts';
import { walletCoreRequest } from '@/api/wallet-core/request';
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
import { parsePlatformTicketAccount } from './platformTicketAccount';
import { parseTicketSnapshot } from './ticketSnapshot';
import type { TicketFundsSession } from './useTicketFundsSession';

const owner = privateKeyToAccount(`0x${'ab'.repeat(32)}`);
let standin: Standin;
let session: TicketFundsSession;

beforeAll(async () => {
  standin = await startStandinForApp();
  const address = owner.address.toLowerCase();
  const wallet = await registerWallet({ name: 'Mine', source: 'created', address });
  const id = wallet.addresses[0]?.id ?? '';
  const device = await ensureSession();
  const scope = { baseUrl: getAppApiBaseUrl(), address, requireCurrent: () => {} };
  expect(await resumeTicketFundsSession(scope, device, id)).toBeNull();
  const challenge = await requestTicketFundsChallenge(scope, device, id);
  const signature = await owner.signMessage({ message: challenge.message });
  session = await completeTicketFundsLogin(scope, device, challenge, signature);
});
afterAll(() => standin.close());

const ask = (path: string) =>
  walletCoreRequest(`/tessamund/ticket-market/${path}`, { accessToken: session.accessToken });

test('x', async () => {
  const out = [
  parseTicketSnapshot(await ask('snapshot')),
  parsePlatformTicketAccount(await ask('account')),
  JSON.stringify(await ask('orders')).slice(0, 1500),
  JSON.stringify(await ask('candles?interval=1w')).slice(0, 800),
  await fetchTicketAssetSummary(getAppApiBaseUrl(), session.accessToken),
  await fetchTicketAssetActivities(getAppApiBaseUrl(), session.accessToken, 'ticket', 1)];
  process.stdout.write(JSON.stringify(out,null,1));
});
