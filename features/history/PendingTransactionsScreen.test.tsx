/*
 * Runs the screen against a simulated chain and the app's own database. Each test gets a new
 * `world`, which takes payments, answers HTTP requests and mines on demand; `open` then shows the
 * screen with an empty query cache. The tests cancel payments with a PIN and wait for the texts
 * that tell the outcome, so they depend on real time passing.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { TxStatus } from '@/config/network';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { fetchByTxHash, insertTx } from '@/payments/sent/txRecords';
import { setHttpHandler } from '@/platform/http/http.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import {
  PIN,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { PendingTransactionsScreen } from './PendingTransactionsScreen';

// Else the history would follow ten seconds later.
jest.mock('@/platform/clock/delay', () => ({
  delay: () => new Promise((resolve) => setTimeout(resolve, 50)),
}));

const funds: TicketFunds = {
  session: null,
  userId: null,
  baseUrl: '',
  scopeKey: '',
  refresh: async () => {},
  // Here `requireCurrent` never throws, so the scope counts as current throughout a test.
  scopeForCurrent: () => ({ baseUrl: '', address: '', requireCurrent: () => {} }),
};

let world: StuckPayments;
let client: QueryClient;

beforeAll(initI18n);
beforeEach(async () => {
  world = await startStuckPayments();
  useWalletCacheStore.setState({
    wallets: await db.select().from(wallets),
    walletAccounts: await db.select().from(walletAccounts),
  });
  const { walletId, accountId, network } = world.scope;
  // The screen shows the payments of the selected account, so the selection has to be the account
  // that `world` pays from.
  getWalletSessionActions().setSelectedAccount(walletId, accountId, network);
});
afterEach(() => client.clear());

/**
 * Sends a payment on the simulated chain and also writes its row to the local history, where its
 * status can be looked up later by hash.
 */
async function payAndRecord(nonce: number) {
  const { walletId: wallet_id, accountId: wallet_account_id, network, address } = world.scope;
  // 15 × 10^17 is 1.5 × 10^18 of the smallest unit, which the screen shows as 1.5 BNB. The row
  // below says '1', so that text can't come from the history.
  const tx_hash = await world.pay({ nonce, value: 15n * 10n ** 17n });
  const row = { wallet_id, wallet_account_id, network, tx_hash, from_address: address };
  await insertTx({ ...row, to_address: '', value: '1', fee: '0', block_timestamp: 0, ext: {} });
  return tx_hash;
}

function open() {
  client = new QueryClient();
  renderRoutes(
    {
      'pending-transactions': () => (
        <QueryClientProvider client={client}>
          <PendingTransactionsScreen funds={funds} fundsAccess={null} />
        </QueryClientProvider>
      ),
    },
    '/pending-transactions',
  );
  // The mocked delay and the waits below run on timers that must really elapse.
  jest.useRealTimers();
}

/**
 * The async `act` also lets promise work that the press has started settle before the next step.
 */
const press = (text: string) => act(async () => fireEvent.press(screen.getByText(text)));

/**
 * Goes the whole way from the cancel button through the question to the PIN entry. It ends with
 * the confirmation and leaves the outcome to the caller.
 */
const cancelWith = async (credential: string) => {
  await press(t('pendingTransactions.cancel'));
  await screen.findByText(t('pendingTransactions.cancelTitle'));
  await press(t('pendingTransactions.authorize'));
  fireEvent.changeText(await screen.findByLabelText(t('ticketFunds.pin')), credential);
  await press(t('common.confirm'));
};

test('only the first payment in line can be replaced; a wrong passcode sends nothing', async () => {
  const payment = await payAndRecord(0);
  await payAndRecord(1);
  open();
  await screen.findByText(t('pendingTransactions.queued', { index: 2 }));
  // Both payments are listed, but only nonce 0 has a cancel button; nonce 1 is shown as second in
  // the queue.
  expect(screen.getAllByText('1.5 BNB')).toHaveLength(2);
  expect(screen.getAllByText(t('pendingTransactions.cancel'))).toHaveLength(1);

  await cancelWith('000000');
  await screen.findByText(t('pendingTransactions.errors.credential'));
  await cancelWith(PIN.credential);
  await screen.findByText(t('pendingTransactions.outcomes.cancelPending', { nonce: 0 }));
  // A successful attempt must also take away the error of the one before.
  expect(screen.queryByText(t('pendingTransactions.errors.credential'))).toBeNull();
  await world.mine();
  await screen.findByText(
    t('pendingTransactions.outcomes.cancelled', { nonce: 0 }),
    {},
    { timeout: 10_000 },
  );
  // The replacement used up nonce 0, so the original payment can no longer succeed and its row has
  // to turn to failed.
  await waitFor(async () =>
    expect(await fetchByTxHash(payment)).toMatchObject({ status: TxStatus.FAILED }),
  );
});

test('a replacement whose answer was lost is uncertain only until the page knows better', async () => {
  await payAndRecord(0);
  open();
  const findOutcome = (key: 'cancelPending' | 'cancelled', nonce: number) =>
    screen.findByText(t(`pendingTransactions.outcomes.${key}`, { nonce }), {}, { timeout: 12_000 });
  const uncertain = t('pendingTransactions.errors.broadcast');
  await screen.findByText(t('pendingTransactions.cancel'));
  await cancelWith(PIN.credential);
  await findOutcome('cancelPending', 0);
  await world.mine();
  await findOutcome('cancelled', 0);
  // The outcome for nonce 0 is still known to the page when nonce 1 is sent, so the two must not
  // be mixed up.
  await payAndRecord(1);
  await screen.findByText(t('pendingTransactions.cancel'), {}, { timeout: 12_000 });

  let isOffline = false;
  setHttpHandler(async (url, init) => {
    // The request that carries the raw transaction still reaches `world`; only then does
    // `isOffline` turn true. Its response is thrown away and later requests fail without being
    // passed on, so the chain has the replacement while the app got no answer.
    const response = isOffline ? null : await world.handle(url, init);
    isOffline ||= String(init.body).includes('eth_sendRawTransaction');
    if (isOffline || !response) throw new TypeError('Network request failed');
    return response;
  });
  await cancelWith(PIN.credential);
  // What became of the first says nothing of the second.
  await screen.findByText(uncertain);
  // With the connection back, the page can find the replacement by itself, and the uncertain
  // message has to go.
  setHttpHandler(world.handle);
  await findOutcome('cancelPending', 1);
  expect(screen.queryByText(uncertain)).toBeNull();
  await world.mine();
  await findOutcome('cancelled', 1);
  expect(screen.queryByText(uncertain)).toBeNull();
}, 60_000);

test('a replacement from before the visit is told of, though the list hears of its block first', async () => {
  await payAndRecord(0);
  open();
  await screen.findByText(t('pendingTransactions.cancel'));
  await cancelWith(PIN.credential);
  const pending = t('pendingTransactions.outcomes.cancelPending', { nonce: 0 });
  await screen.findByText(pending);
  // Unmounting and clearing the cache leave the second visit only what was stored outside the
  // screen and its queries.
  screen.unmount();
  client.clear();
  open();
  await screen.findByText(pending);
  const looks = { queryKey: ['wallet-recovery-outcome'] };
  // The outcome query must have seen the replacement as pending before the block is mined;
  // otherwise the order under test wouldn't arise.
  await waitFor(() => expect(client.getQueriesData(looks).at(-1)?.[1]).toBe('pending'));
  await world.mine();
  // Refetches the list alone, so that it learns of the block ahead of the outcome query.
  await act(() => client.refetchQueries({ queryKey: ['wallet-pending-recovery'] }));
  const cancelled = t('pendingTransactions.outcomes.cancelled', { nonce: 0 });
  await screen.findByText(cancelled, {}, { timeout: 10_000 });
}, 20_000);
