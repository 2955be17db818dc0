import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openTicketMarket, startBusinessDay } from './support/ticket';

export const name =
  'a watch goes on after it was taken over, doubted, left or lost, and counts once';

const REPORTS = '*/yield/watch/progress';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const { watches } = standin.ticket;
  const press = (button: string) => page.getByRole('button', { name: button, exact: true }).click();

  startBusinessDay(app);
  standin.conditions.ticket.video = false;
  await openTicketMarket(app);
  await page.goto('/ticket/video');
  await page.getByText("Today's video isn't out yet").waitFor();
  standin.conditions.ticket.video = true;
  await press('Refresh');

  await press('Start watching');
  await page.getByRole('button', { name: 'Pause' }).waitFor();
  watches.takeOver();
  await press('Pause');
  await page.getByText("Your progress couldn't be saved").waitFor();
  await press('Try again');
  await page.getByRole('button', { name: 'Pause' }).waitFor();
  watches.doubt();
  await press('Pause');
  await page.getByText("Part of what you watched wasn't confirmed").waitFor();

  await press('View payouts');
  await page.getByText('PTS paid').waitFor();
  await page.goBack();
  standin.faults.add({ path: REPORTS, asking: '"ended":true', loseAnswer: true, times: 1 });
  await press('Start watching');
  await page.getByText("Your progress couldn't be saved").waitFor({ timeout: 30_000 });
  await press('Try again');
  await page.getByText("You have finished today's task").waitFor();

  const day = watches.video('en').businessDay;
  standin.conditions.setClock(`${day}T14:00:01Z`);
  await page.goto('/ticket/yield');
  await page.getByLabel(`${day}, Done, Paid`).waitFor();
  const payouts = standin.ticket.read().accounts[0]?.payouts ?? [];
  equal(payouts.filter(({ settleDate }) => settleDate === day).length, 1);
}
