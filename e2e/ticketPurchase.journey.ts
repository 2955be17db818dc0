import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { enterPasscode } from './support/ticket';
import { confirmPurchase, openTicketSale, readPurchases } from './support/ticketSale';

export const name = 'Tickets and boxes are bought once, whatever gets lost on the way';

const ORDERS = '/tessamund/box/orders';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const button = (text: string) => page.getByRole('button', { name: text, exact: true });
  const completed = page.getByText('Completed', { exact: true });

  await openTicketSale(app);
  await page.getByRole('radio', { name: 'Ticket box' }).click();
  await button('More').click();
  await page.getByText('1000 USDT').waitFor();
  standin.faults.add({ path: ORDERS, method: 'POST', loseAnswer: true, times: 1 });
  await button('Create order').click();
  await confirmPurchase(app);
  await enterPasscode(app, '111111');
  await page.getByText('not the right code').waitFor();

  countRequests(app);
  await confirmPurchase(app);
  deepEqual(countRequests(app), { sale: 2, chain: 4 });
  standin.faults.add({ path: `${ORDERS}/bind-tx`, loseAnswer: true, times: 1 });
  standin.faults.add({ path: '*', asking: 'eth_sendRaw', loseAnswer: true, times: 1 });
  await enterPasscode(app);
  await completed.waitFor();
  deepEqual(countRequests(app), { sale: 4, chain: 5 });
  deepEqual(await readPurchases(app), { payments: 1, orders: ['completed'] });

  await button('Done, buy more').click();
  await button('Create order').click();
  await confirmPurchase(app);
  // The app ends while the service takes note of the payment, which was never sent.
  standin.faults.add({ path: `${ORDERS}/bind-tx`, delay: 1000, times: 1 });
  const isBinding = page.waitForRequest(`**${ORDERS}/bind-tx`);
  await enterPasscode(app);
  await isBinding;
  await open('/ticket/buy');
  await button('Continue payment').click();
  await completed.waitFor();
  deepEqual(await readPurchases(app), { payments: 2, orders: ['completed', 'completed'] });

  await button('Purchases').click();
  await page.getByText('Orders: 2').waitFor();
  await page.getByRole('button', { name: 'Details' }).last().click();
  await button('See what you bought').click();
  await page.getByText('Boxes: 3').waitFor();
  equal(await page.getByRole('button', { name: 'View and open' }).count(), 3);
}

/** How often the sale and the chain were asked since the last look. */
function countRequests({ standin }: AppUnderTest) {
  const paths = standin.requests.splice(0).map(({ path }) => path);
  const count = (root: string) => paths.filter((path) => path.startsWith(root)).length;
  return { sale: count('/tessamund/box/'), chain: count('/rpc/') };
}
