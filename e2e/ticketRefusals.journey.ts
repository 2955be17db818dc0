import { equal } from 'node:assert/strict';
import { ApiCode, ApiRefusal, refusalReply } from '../tools/standin/wallet-core/envelope';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket } from './support/ticket';

export const name = 'people are told why an order of Tickets is held back, and can order again';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const market = standin.conditions.ticket;
  const price = page.getByRole('textbox', { name: 'Price' });
  const quantity = page.getByRole('textbox', { name: 'Quantity' });
  const buy = page.getByRole('button', { name: 'Buy', exact: true });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const countOrders = () => standin.ticket.read().accounts[0]?.orders.length ?? 0;

  await openTicketMarket(app);
  const before = countOrders();
  await page.getByRole('radio', { name: 'Limit' }).click();
  await price.fill('20.01');
  await page.getByText("outside today's limits").waitFor();
  await price.fill('15.50');
  await quantity.fill('5000');
  await page.getByText("You don't have enough").waitFor();
  await quantity.fill('5');

  const refusal = refusalReply(new ApiRefusal(400, ApiCode.refused, 'Not today'));
  standin.faults.add({ path: '*/ticket-market/orders', method: 'POST', times: 1, ...refusal });
  await buy.click();
  await press('Confirm');
  await page.getByText("It isn't known yet").waitFor();
  market.agreement = '2026.2';
  await press('Check');
  await page.getByText("can't be sent again").waitFor();
  await page.getByText('Close', { exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await page.getByText('Order in progress').waitFor({ state: 'detached' });
  equal(countOrders(), before + 1);

  // The order on the form outlives the funds session.
  standin.requests.length = 0;
  standin.ticket.logins.refuseTokens();
  market.price = '15.20';
  const isRenewed = () => standin.requests.some(({ path }) => path.endsWith('/funds/auth/session'));
  while (!isRenewed()) await page.waitForTimeout(50);
  await page.getByText('Available 10000').waitFor();
  equal(await quantity.inputValue(), '5');
  await buy.click();
  await press('Confirm');
  await page.getByText('Filled', { exact: true }).first().waitFor();
  equal(countOrders(), before + 2);
}
