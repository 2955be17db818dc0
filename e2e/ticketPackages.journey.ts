import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket, readPoints, startBusinessDay } from './support/ticket';

export const name = 'a package of points is bought once, pays day by day and explains itself';

const WEEK = 7 * 24 * 60 * 60;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const button = (text: string) => page.getByRole('button', { name: text, exact: true });
  const see = (text: string) => page.getByText(text).first().waitFor();
  const countPackages = () => standin.ticket.read().accounts[0]?.packages.length ?? 0;

  startBusinessDay(app);
  standin.conditions.ticket.sessionLife = WEEK;
  await openTicketMarket(app);
  const before = countPackages();

  // The package is sold, but the answer is lost and the app ends.
  await page.goto('/ticket/packages');
  await button('Exchange 100.00 PTS').click();
  await see(`${readPoints(app)} PTS`);
  standin.faults.add({ path: '*/packages/buy', times: 1, loseAnswer: true });
  await button('Exchange').click();
  await see("We don't know yet whether this went through");
  await page.goto('/ticket/packages');
  await button('Exchange 100.00 PTS').click();
  await button('Exchange').click();
  await see('Your earlier exchange did go through');
  await see(`${readPoints(app)} PTS`);
  equal(countPackages(), before + 1);
  await button('Exchange').click();
  await page.getByRole('tab', { name: 'My packages', selected: true }).waitFor();
  equal(countPackages(), before + 2);

  startBusinessDay(app, 4);
  await page.goto('/ticket/packages');
  // Once the login has been renewed.
  await see('Basic package');
  await page.getByRole('tab', { name: 'My packages' }).click();
  await button('Show details').first().click();
  await see('9.00 / 150.00 PTS');
  await button('How payouts work').last().click();
  await see('They pay 2% a day until all has been paid.');
  await button('Payouts').last().click();
  await see('+3.00 PTS');
  await button('Next page').click();
  await see('Page 2');
}
