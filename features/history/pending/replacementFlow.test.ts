import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { PIN, startStuckPayments } from '@/wallet/stuck-payments/testing/stuckPayments';
import { createReplacementFlow } from './replacementFlow';

test('nothing is replaced while the address sends something else', async () => {
  setAppStatus('active');
  const { scope, pay } = await startStuckPayments();
  const funds = { session: null, baseUrl: '' } as TicketFunds;
  const flow = createReplacementFlow({ account: scope, funds, items: [], refresh: () => {} });
  flow.enterScreen();
  await flow.prepare(await pay(), 'cancel');
  await flow.authorize();
  await withEvmSendLock(scope, () => flow.submitCredential(PIN.credential));
  expect(flow.state.getState().error).toMatchObject({ message: 'RECOVERY_SEND_BUSY' });
  expect(await listRecoveryAttempts(scope)).toEqual([]);
});
