import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { enterPasscode, openTicketTransfer, startTransfer } from './support/ticket';

export const name = 'a stuck deposit to the platform is cancelled, and the next one goes through';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  await openTicketTransfer(app);
  standin.conditions.holdMining();
  await startTransfer(app, '25');
  await enterPasscode(app);
  await page.getByText('Payment sent').waitFor();
  await startTransfer(app, '40');
  await page.getByRole('dialog').getByRole('button', { name: 'Authorize' }).click();
  await enterPasscode(app);
  await page.getByText('Waiting for the transaction').waitFor();
  standin.conditions.releaseMining();
  await page.getByText('Approve the deposit').waitFor({ timeout: 20_000 });
  await enterPasscode(app);
  await page.getByText('1210 USDT available').waitFor();

  await page.getByRole('button', { name: 'Transfer records' }).click();
  await page.getByText('+ 40 USDT').waitFor();
  const [account] = standin.ticket.read().accounts;
  deepEqual(
    account?.transfers.map(({ amount, status }) => [amount, status]),
    [
      ['40', 'completed'],
      ['25', 'cancelled'],
    ],
  );
  deepEqual(errors, []);
}
