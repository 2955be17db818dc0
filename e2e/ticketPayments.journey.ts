import { deepEqual } from 'node:assert/strict';
import { ApiCode, ApiRefusal, refusalReply } from '../tools/standin/wallet-core/envelope';
import type { AppUnderTest } from './support/journey';
import { enterPasscode } from './support/ticket';
import { confirmPurchase, openTicketSale, readPurchases } from './support/ticketSale';

export const name = 'a payment for Tickets is refused, another one sped up, a third cancelled';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const button = (text: string) => page.getByRole('button', { name: text, exact: true });
  const buy = async () => {
    await button('Create order').click();
    await confirmPurchase(app);
    await enterPasscode(app);
  };
  const replace = async (action: string, outcome: string) => {
    await open('/pending-transactions');
    await button(action).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Authorize' }).click();
    await enterPasscode(app);
    await page.getByText(outcome).waitFor();
    await open('/ticket/buy');
    await page.getByText('This payment was sped up or cancelled').waitFor();
    standin.conditions.releaseMining();
  };
  /** The chain takes its time. */
  const refreshUntil = async (status: string) => {
    const shown = page.getByText(status, { exact: true });
    while (!(await shown.isVisible())) {
      await button('Refresh order').click();
      await button('Refresh order').and(page.locator(':enabled')).waitFor();
    }
    await button('Done, buy more').click();
  };

  await openTicketSale(app);
  const refusal = refusalReply(new ApiRefusal(400, ApiCode.refused, 'Too late'));
  standin.faults.add({ path: '*/bind-tx', times: 1, ...refusal });
  await buy();
  await page.getByText('No money was sent').waitFor();
  await button('Cancel purchase').click();

  standin.conditions.holdMining();
  await buy();
  await page.getByText('Payment submitted').waitFor();
  await button('Continue payment').and(page.locator(':enabled')).waitFor();
  await replace('Speed up', 'the faster transaction was sent');
  await refreshUntil('Completed');

  standin.conditions.holdMining();
  await buy();
  await page.getByText('Payment submitted').waitFor();
  await button('Continue payment').and(page.locator(':enabled')).waitFor();
  await replace('Cancel it', 'the cancellation was sent');
  await refreshUntil('Failed');
  deepEqual(await readPurchases(app), {
    payments: 2,
    orders: ['failed', 'completed', 'preflight_ready'],
  });
}
