import { deepEqual, equal } from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { CHART_PAGE } from '../tools/web/buildChartPage';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket } from './support/ticket';

export const name = 'the Ticket market is followed while it is in sight, and only then';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin } = app;
  const market = standin.conditions.ticket;
  const waitForStreams = async (count: number) => {
    while (standin.ticket.read().openStreams !== count) await page.waitForTimeout(50);
  };
  const listReads = () =>
    standin.requests
      .filter(({ path }) => path.startsWith('/tessamund/ticket-market/'))
      .map(({ path }) => path.split('/').at(-1))
      .sort();

  await openTicketMarket(app);
  standin.requests.length = 0;
  await page.goto('/ticket/trade');
  await waitForStreams(1);
  await page.waitForTimeout(2000);
  deepEqual(listReads(), ['account', 'agreement', 'candles', 'orders', 'snapshot', 'stream']);

  market.price = '15.40';
  await page.getByText('15.40').first().waitFor();
  await page.getByRole('tab', { name: '1h' }).click();
  await page.getByRole('tab', { name: '1h', selected: true }).waitFor();
  await page.getByRole('button', { name: 'Full screen' }).click();
  market.price = '15.70';
  await page.getByText('15.70').first().waitFor();
  await page.getByRole('button', { name: 'Leave full screen' }).click();

  market.stream = 'fails';
  await page.getByText("Market data isn't available").waitFor();
  market.stream = 'live';
  await page.getByText('The market is open').waitFor();

  market.session = 'closed';
  await page.getByText('The market is closed').waitFor();
  await waitForStreams(0);
  market.session = 'open';
  await page.goto('/ticket/trade');
  await page.getByText('The market is open').waitFor();
  await waitForStreams(1);

  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await waitForStreams(0);
  equal(errors.length, 0, errors.join('\n'));

  // Without data the chart knows no colours: it would be a white flash on a dark page.
  await page.setContent(readFileSync(CHART_PAGE, 'utf8'));
  equal(await page.locator('canvas').first().isVisible(), false);
}
