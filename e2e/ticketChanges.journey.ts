import { deepEqual, equal } from 'node:assert/strict';
import { ApiCode, ApiRefusal, refusalReply } from '../tools/standin/wallet-core/envelope';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket } from './support/ticket';
import { setVisibility } from './support/visibility';

export const name =
  'waiting orders of Tickets get another price, and are cancelled one or all at once';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin } = app;
  const button = (text: string) => page.getByRole('button', { name: text, exact: true });
  const dialog = page.getByRole('dialog');
  const confirm = () => dialog.getByRole('button', { name: 'Confirm', exact: true }).click();
  const listOpen = () =>
    standin.ticket.read().accounts[0]?.orders.filter(({ canCancel }) => canCancel) ?? [];
  const changePrice = async (price: string) => {
    await button('Change price').first().click();
    await page.getByRole('textbox', { name: 'Price' }).last().fill(price);
    await button('Change price').last().click();
  };

  await openTicketMarket(app);
  // A level of the book gives the price.
  await page.getByRole('radio', { name: 'Limit' }).click();
  await page.getByRole('button', { name: 'Bids, level 5' }).click();
  await page.getByRole('textbox', { name: 'Quantity' }).fill('4');
  await button('Buy').click();
  await button('Confirm').click();
  await page.getByText('0 filled, 4 left').first().waitFor();
  const [order] = listOpen();
  equal(order?.quantity, '4');

  await changePrice('14.20');
  await page.getByText('The new price is 14.20 USDT').waitFor();
  deepEqual(errors, []);
  const refusal = refusalReply(new ApiRefusal(400, ApiCode.refused, 'Not this price'));
  standin.faults.add({ path: '*/amend', times: 1, ...refusal });
  await changePrice('14.10');
  await page.getByText('Not this price').waitFor();
  equal(listOpen()[0]?.price, '14.20');

  // Another app is in front until the order is cancelled; the price doesn't move.
  standin.faults.add({ path: '*/cancel', times: 1, delay: 500 });
  await button('Cancel').click();
  const isCancelled = page.waitForResponse('**/cancel');
  await confirm();
  await setVisibility(page, 'hidden');
  await isCancelled;
  await page.waitForTimeout(300);
  await setVisibility(page, 'visible');
  await page.getByText('No open orders').waitFor();
  await page.getByText('Available 10000 USDT').waitFor();

  standin.ticket.placeOrders({ count: 45, side: 'buy' });
  await page.goto('/ticket/trade');
  await button('Cancel several').click();
  await dialog.getByRole('button', { name: 'Review' }).click();
  await dialog.getByText('Still to cancel: 45').waitFor();
  await confirm();
  await button('Pause').click();
  await page.getByText('Paused', { exact: true }).waitFor();
  const rest = listOpen().length;
  equal(rest > 0 && rest < 45, true, `${rest} orders are left`);

  await page.goto('/ticket/trade');
  await button('Continue').click();
  await confirm();
  await page.getByText('No open orders').waitFor();
  equal(listOpen().length, 0);
}
