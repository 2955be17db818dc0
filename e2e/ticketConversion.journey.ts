import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket, readPoints, startBusinessDay } from './support/ticket';
import { setVisibility } from './support/visibility';

export const name = 'points and T3 Tickets become T1 Tickets, and no press costs twice';

const FLASH = '*/ticket-market/flash';
const SWAP = '*/ticket-market/swap';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const market = standin.conditions.ticket;
  const quantity = page.getByRole('textbox', { name: 'Quantity' });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const see = (text: string) => page.getByText(text).first().waitFor();
  const convert = async () => {
    await press('Confirm conversion');
    await press('Confirm');
  };

  startBusinessDay(app);
  await openTicketMarket(app);
  await page.goto('/ticket/flash');
  await quantity.fill('500');
  await see('7,725.00 PTS');
  await press('Confirm conversion');
  await see(`Not enough PTS: you need 7,725.00 and have ${readPoints(app)}`);
  await quantity.fill('4');
  await see('61.80 PTS');
  await press('Confirm conversion');
  market.price = '16.00';
  await press('Confirm');
  await see('The price has moved');
  await see('65.92 PTS');
  await convert();
  await see('Tickets credited: 4. You paid 65.92 PTS.');

  // Another app is in front until the conversion is long over: its outcome waits for the user.
  await quantity.fill('1');
  await see('16.48 PTS');
  standin.faults.add({ path: FLASH, times: 1, delay: 500 });
  await convert();
  await setVisibility(page, 'hidden');
  await page.waitForTimeout(6000);
  await setVisibility(page, 'visible');
  await see('Tickets credited: 1. You paid 16.48 PTS.');

  // The service acts, but its answer and the connection are lost; then comes a second press.
  await quantity.fill('2');
  await see('32.96 PTS');
  market.exchanges = 'frozen';
  standin.faults.add({ path: FLASH, times: 1, loseAnswer: true });
  standin.faults.add({ path: FLASH, times: 1, status: 0 });
  await convert();
  await see("We don't know yet whether your conversion went through");
  await convert();
  await see('You paid 32.96 PTS. Tickets still to be credited: 2.');
  await press('Conversions');
  await see('To be credited');

  // The app ends before it knows of a change.
  await page.goto('/ticket/swap');
  await page.getByRole('radio').last().click();
  await see('You have 20 Tickets');
  await quantity.fill('3');
  standin.faults.add({ path: SWAP, times: 1, loseAnswer: true });
  standin.faults.add({ path: SWAP, times: 1, status: 0 });
  await press('Confirm change');
  await press('Confirm');
  await see("Tier change: we don't know yet whether it went through");
  await page.goto('/ticket/swap');
  await see('Changed into T1: 3. You received 19.2 PTS.');

  const [account] = standin.ticket.read().accounts;
  deepEqual(
    account?.exchanges.map(({ totalPay }) => totalPay),
    ['32.96', '16.48', '65.92', '72.1'],
  );
  await page.goto('/ticket/asset?asset=pts');
  await see(readPoints(app));
  await see('+19.20 PTS');
  await see('-65.92 PTS');
}
