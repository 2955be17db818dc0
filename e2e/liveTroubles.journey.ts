import { deepEqual } from 'node:assert/strict';
import { joinMessages, waitForMedia } from './support/calls';
import type { AppUnderTest } from './support/journey';
import { openRoom, soundsAndPictures } from './support/live';
import { until } from './support/until';

export const name =
  'a guest and a host come back after a lost answer and a lost network, and a host who was away too long is told';

/** The longest wait between two questions to the service, and between two beats of a host. */
const POLL = 10_000;
const BEAT = 20_000;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { company, live } = standin.messaging;
  await page.clock.install();
  const ann = await joinMessages(app);
  ann.nickname = 'Ann';

  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const isOnAir = (roomId: string, ...sources: string[]) =>
    until(() => String(soundsAndPictures(standin, roomId)) === String(sources));
  const loseNetwork = async () => {
    standin.media.fallSilent();
    standin.media.disconnect(4010);
    await page.clock.fastForward(3000);
    standin.media.speak();
    await page.clock.fastForward(5000);
  };

  const room = company.host('Songs by the sea');
  await openRoom(app, room.id);
  await waitForMedia(page, 'pictures');
  room.stage.invite(ann, Date.now());
  await page.clock.fastForward(POLL);
  standin.faults.add({ path: '*/mic-invitations/decision', loseAnswer: true, times: 1 });
  await press('Accept');
  await page.getByRole('alert').filter({ hasText: 'Your answer didn’t arrive' }).waitFor();
  await page.clock.fastForward(POLL);
  const friend = ['Mei’s microphone', 'Mei’s camera'];
  await isOnAir(room.id, ...friend, 'Ann’s microphone');
  await page.getByRole('alert').waitFor({ state: 'detached' });
  await loseNetwork();
  await isOnAir(room.id, ...friend, 'Ann’s microphone');
  await waitForMedia(page, 'sound');

  const own = live.create(ann, { name: 'Night talk' });
  await openRoom(app, own.id);
  await press('Start with video');
  await press('Go on air');
  await isOnAir(own.id, 'Ann’s microphone', 'Ann’s camera');
  await press('Camera off');
  await isOnAir(own.id, 'Ann’s microphone');
  standin.media.fallSilent();
  standin.media.disconnect(4010);
  await page.getByText('The connection broke. Coming back…').waitFor();
  await press('Back');
  await page.getByText('Your broadcast stops when you leave.').waitFor();
  await press('Cancel');
  standin.media.speak();
  await page.clock.fastForward(8000);
  await isOnAir(own.id, 'Ann’s microphone');
  await page.getByRole('button', { name: 'Camera on' }).waitFor();

  live.air.endLease(own);
  await page.clock.fastForward(BEAT);
  await page.getByText('You are disconnected.').waitFor();
  await isOnAir(own.id);
  deepEqual(
    errors.filter((error) => !/net::|409/.test(error)),
    [],
  );
}
