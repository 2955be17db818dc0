import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { waitForConnection } from './support/messaging';
import { openTicketMarket, startBusinessDay } from './support/ticket';

export const name = "a call pauses the day's video, which goes on afterwards where it was";

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, context, standin } = app;
  const { friendPhone } = standin.messaging;
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const isPlaying = () =>
    page.evaluate(() => [...document.querySelectorAll('video')].some((film) => !film.paused));

  startBusinessDay(app);
  await openTicketMarket(app);
  await context.grantPermissions(['microphone']);
  await page.goto('/ticket/video');
  await waitForConnection(standin);
  await press('Start watching');
  await press('Full screen');
  friendPhone.call('audio');
  await press('Accept');
  await page.getByText('Voice call', { exact: true }).waitFor();
  equal(await isPlaying(), false);
  friendPhone.hangUp();
  await page.getByText('Voice call', { exact: true }).waitFor({ state: 'detached' });
  await press('Exit full screen');
  await page.getByText('Paused. Go on whenever you like.').waitFor();
  await press('Continue watching');
  await page.getByRole('button', { name: 'Pause', exact: true }).waitFor();
  equal(await isPlaying(), true);
}
