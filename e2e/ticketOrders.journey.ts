import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket } from './support/ticket';

export const name = 'each order of Tickets is placed once, whatever gets lost on the way';

const ORDERS = '/tessamund/ticket-market/orders';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin } = app;
  const buy = page.getByRole('button', { name: 'Buy', exact: true });
  const confirm = page.getByRole('button', { name: 'Confirm', exact: true });
  const countOrders = () => standin.ticket.read().accounts[0]?.orders.length ?? 0;
  const toast = (text: string) => page.getByText(text, { exact: true }).first();

  await openTicketMarket(app);
  const before = countOrders();
  await buy.click();
  await confirm.dblclick();
  await toast('Filled').waitFor();
  const { usdtAvailable } = standin.ticket.read().accounts[0]?.balances ?? {};
  await page.getByText(`Available ${usdtAvailable} USDT`).waitFor();
  equal(countOrders(), before + 1);
  deepEqual(errors, []);

  // The market acts, but its answer is lost, and so is the one about what became of the order.
  const loseAnswers = () => {
    standin.faults.add({ path: ORDERS, method: 'POST', loseAnswer: true, times: 1 });
    standin.faults.add({ path: '/tessamund/ticket-market/order-requests', status: 0, times: 1 });
  };
  loseAnswers();
  await buy.click();
  await confirm.click();
  await page.getByRole('button', { name: 'Check', exact: true }).click();
  await toast('Filled').waitFor();
  equal(countOrders(), before + 2);

  loseAnswers();
  await buy.click();
  await confirm.click();
  await page.getByText("It isn't known yet").waitFor();
  standin.faults.clear();
  await page.goto('/ticket/trade');
  await buy.click();
  await confirm.click();
  await toast('Filled').waitFor();
  equal(countOrders(), before + 4);
}
