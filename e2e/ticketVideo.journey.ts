import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket, startBusinessDay } from './support/ticket';

export const name =
  "the day's video is watched with breaks, and brings its yield after the snapshot";

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const press = (button: string) => page.getByRole('button', { name: button, exact: true }).click();
  const listReports = () =>
    standin.requests
      .filter(({ path }) => path.endsWith('/yield/watch/progress'))
      .map(({ body }) => JSON.parse(body));

  startBusinessDay(app);
  await openTicketMarket(app);
  await page.goto('/ticket/yield');
  await press('Check in');
  await page.getByRole('dialog').getByRole('button', { name: 'Watch' }).click();

  await press('Start watching');
  await press('Full screen');
  await page.waitForTimeout(2000);
  await press('Exit full screen');
  await press('Pause');
  await page.getByText('Paused. Go on whenever you like.').waitFor();
  const { positionMs, playing } = listReports().at(-1);
  equal(playing, false);

  await page.goto('/ticket/video');
  await press('Continue watching');
  await press('Pause');
  const [resumed] = listReports()
    .filter(({ sequence }) => sequence === 1)
    .slice(-1);
  deepEqual(resumed.positionMs, positionMs);
  await press('Continue watching');
  await page.getByText("You have finished today's task").waitFor({ timeout: 30_000 });

  await page.goto('/ticket/yield');
  await page.getByRole('button', { name: 'Checked in today' }).waitFor();
  const day = standin.ticket.watches.video('en').businessDay;
  standin.conditions.setClock(`${day}T14:00:01Z`);
  await page.goto('/ticket/yield');
  await page.getByLabel(`${day}, Done, Paid`).waitFor();
  await press('Payout history');
  await page.getByText(day.replaceAll('-', '/')).waitFor();
}
