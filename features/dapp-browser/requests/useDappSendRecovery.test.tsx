/*
 * Runs the send hook in a rendered screen against an account with a stuck payment, and ends the
 * document while the question about that payment is open. The question must disappear, the send
 * must fail and its task must never start.
 */
import { act, waitFor } from '@testing-library/react-native';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { noteSentTransaction } from '@/wallet/evm/sentTransactions';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { startStuckPayments } from '@/wallet/stuck-payments/testing/stuckPayments';
import { useDappSendRecovery } from './useDappSendRecovery';

test('the question about a stuck payment ends with the document that wanted to pay', async () => {
  // The setup and the wait below need time that really passes.
  jest.useRealTimers();
  const { scope, pay } = await startStuckPayments();
  const { accountId, walletId, network, address } = scope;
  await loadWalletCache();
  getWalletSessionActions().setSelectedAccount(walletId, accountId, network);
  // Makes the unfinished payment, with nonce 0, known as one that this address sent.
  noteSentTransaction({ chainId: 56, address }, { hash: await pay(), nonce: 0 });

  // Renewed at each render, so the checks see the hook's latest state.
  let page: ReturnType<typeof useDappSendRecovery> | undefined;
  const Browser = () => {
    const account = { id: accountId, wallet_id: walletId };
    const shown = { focused: true, origin: 'https://shop.example', activityToken: '' };
    page = useDappSendRecovery({ account, network, address, ...shown });
    return null;
  };
  renderRoutes({ index: Browser }, '/');
  const task = jest.fn();
  // Not awaited yet, because the send hangs on the question. The catch is attached at once and
  // turns the later failure into its message.
  const outcome = page?.send(task).catch((error: Error) => error.message);
  await waitFor(() => expect(page?.recovery.quote).toBeTruthy(), { timeout: 10_000 });
  await act(async () => page?.endSends());
  expect(page?.recovery.quote).toBeNull();
  expect(await outcome).toBe('RECOVERY_AUTH_CANCELLED');
  expect(task).not.toHaveBeenCalled();
}, 20_000);
