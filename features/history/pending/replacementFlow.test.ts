import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { setHttpHandler } from '@/platform/http/http.node';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import { PIN, startStuckPayments } from '@/wallet/stuck-payments/testing/stuckPayments';
import { createReplacementFlow } from './replacementFlow';

async function openPage() {
  setAppStatus('active');
  const { scope, pay, handle } = await startStuckPayments();
  const funds = { session: null, baseUrl: '' } as TicketFunds;
  const flow = createReplacementFlow({ account: scope, funds, items: [], refresh: () => {} });
  flow.enterScreen();
  return { scope, handle, flow, stuck: await pay() };
}

test('nothing is replaced while the address sends something else', async () => {
  const { scope, flow, stuck } = await openPage();
  await flow.prepare(stuck, 'cancel');
  await flow.authorize();
  await withEvmSendLock(scope, () => flow.submitCredential(PIN.credential));
  expect(flow.state.getState().error).toMatchObject({ message: 'RECOVERY_SEND_BUSY' });
  expect(await listRecoveryAttempts(scope)).toEqual([]);
});

// Another app is in front while the node takes the second replacement, and answers or doesn't.
test.each([true, false])(
  'what was sent unseen is not offered again, nor taken for the one before (answered: %s)',
  async (isAnswered) => {
    const { scope, handle, flow, stuck } = await openPage();
    await flow.prepare(stuck, 'accelerate');
    await flow.authorize();
    await flow.submitCredential(PIN.credential);
    const { submitted } = flow.state.getState();
    await flow.prepare(submitted?.txHash ?? '', 'cancel');
    await flow.authorize();
    setHttpHandler(async (url, init) => {
      if (!String(init.body).includes('eth_sendRawTransaction')) return handle(url, init);
      setAppStatus('background');
      const answer = await handle(url, init);
      if (!isAnswered) throw new TypeError('Network request failed');
      return answer;
    });
    await flow.submitCredential(PIN.credential);
    setAppStatus('active');
    expect(await listRecoveryAttempts(scope)).toHaveLength(2);
    expect(flow.state.getState()).toMatchObject({ quote: null, submitted: null });
  },
);
