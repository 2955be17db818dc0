import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket, readPoints, startBusinessDay } from './support/ticket';

export const name = 'the assets of the funds account show what they hold, or nothing of it';

/** What a newcomer has, besides points, as its page writes it. */
const BALANCES = { ticket: '2625.00', cash: '40.13', usdt: '10000', rwa: '0.25' };
/** Times, prices, rates and pages are everybody's. */
const PUBLIC = /\d{4}-\d\d-\d\d \d\d:\d\d · UTC\+8|Last price 15.00|0\.\d% a day|T[123]|Page 1/g;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page } = app;
  const listFigures = async () => {
    const text = await page.locator('body').innerText();
    return text.replace(PUBLIC, '').match(/.*\d.*/g) ?? [];
  };

  startBusinessDay(app);
  await openTicketMarket(app);
  const balances = { ...BALANCES, pts: readPoints(app) };
  for (const [asset, balance] of Object.entries(balances)) {
    await page.goto(`/ticket/asset?asset=${asset}`);
    await page.getByText(balance, { exact: true }).waitFor();
  }
  await page.getByRole('button', { name: 'Hide balance' }).click();
  for (const asset of Object.keys(balances)) {
    await page.goto(`/ticket/asset?asset=${asset}`);
    await page
      .getByText(/^•+ (Ticket|PTS|Ticket Cash|USDT|Golden RWA)$/)
      .first()
      .waitFor();
    deepEqual(await listFigures(), []);
  }
}
