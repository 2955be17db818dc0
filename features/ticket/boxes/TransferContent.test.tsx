/*
 * Renders the transfer screen with a transfer already kept on the device and lets the service
 * report it as done. The receipt has to appear, and it has to be there still after the app has
 * gone to the background and come back.
 */
import { act, screen } from '@testing-library/react-native';
import { getAddress } from 'viem';
import { success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { setHttpHandler } from '@/platform/http/http.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { ticketOwner } from '../shared/ticketOwner';
import { boxIntents } from './boxIntents';
import { TransferContent } from './TransferContent';

const session = { accessToken: 'a', userId: 7, address: '0xa', expiresAt: '2999-01-01T00:00:00Z' };
const baseUrl = getAppApiBaseUrl();
/**
 * The scope stays current throughout, since requireCurrent never throws and refresh does nothing.
 */
const funds: TicketFunds = {
  session,
  userId: 7,
  baseUrl,
  scopeKey: 'scope',
  refresh: async () => {},
  scopeForCurrent: () => ({ baseUrl, address: '', requireCurrent: () => {} }),
};
const transfer = {
  boxNo: 'BOX_NO',
  requestId: `bt-${'0'.repeat(32)}`,
  recipientAddress: getAddress('0x70997970c51812dc3a010c7d01b50e0d17dc79c8'),
  ticketCount: 3 as const,
};

test('what became of a box stays in sight while its owner looks at another app', async () => {
  initI18n();
  setAppStatus('active');
  // Saved before rendering, under the owner made from the same base URL and session as the funds,
  // so that the screen finds an intent to ask about.
  boxIntents(ticketOwner(baseUrl, session), transfer.boxNo).transfer.save(transfer);
  const facts = { channel: 'app', ptsAmount: '10', transferredAt: '2026-05-06T08:00:00Z' };
  // Each request gets this same answer, whatever its path.
  setHttpHandler(() => success({ found: true, transfer: { ...transfer, ...facts } }));
  renderRoutes({ index: () => <TransferContent funds={funds} boxNo={transfer.boxNo} /> }, '/');
  jest.useRealTimers();
  await screen.findByText(t('ticketBoxTransfer.completed'));
  await act(async () => setAppStatus('background'));
  await act(async () => setAppStatus('active'));
  // getByText throws at once when nothing matches, so the receipt must be in sight without another
  // wait.
  screen.getByText(t('ticketBoxTransfer.completed'));
});
