import { equal } from 'node:assert/strict';
import { addAuthenticator } from './support/authenticator';
import { joinMessages, passPollGap, sourcesOf, waitForMedia } from './support/calls';
import type { AppUnderTest } from './support/journey';
import { until } from './support/until';
import { setVisibility } from './support/visibility';

export const name =
  'a call comes over a sheet and behind the lock, which turns only the camera off';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open, standin } = app;
  const { calls, friendPhone } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label, exact: true });
  const network = page.getByRole('button', { name: 'Ethereum' });

  await page.clock.install();
  const ann = await joinMessages(app);
  const sends = (...sources: string[]) =>
    until(() => String(sourcesOf(standin, ann)) === String(sources));
  await page.evaluate(() =>
    localStorage.setItem('zanthorel/app-lock-storage-v3', '{"state":{"timeout":"1m"},"version":0}'),
  );
  const owner = await addAuthenticator(page);
  await open('/record');
  await button('Select network').click();
  await network.waitFor();

  /** After a minute with another app. */
  const lock = async () => {
    await owner.recognise(false);
    await setVisibility(page, 'hidden');
    await page.clock.fastForward(60_000);
    await setVisibility(page, 'visible');
    await button('Unlock').waitFor();
  };
  const unlock = async () => {
    await owner.recognise(true);
    await button('Unlock').click();
  };

  await lock();
  friendPhone.call('video');
  await passPollGap(page);
  await until(() => standin.requests.some(({ path }) => path.endsWith('/private-calls/state')));
  equal(await button('Accept').count(), 0);
  await unlock();
  await button('Accept').click();
  await waitForMedia(page, 'pictures');
  await sends('microphone', 'camera');

  await lock();
  await sends('microphone');
  equal(await button('Hang up').count(), 0);
  await waitForMedia(page, 'sound');
  await unlock();
  await page.getByRole('switch', { name: 'Camera' }).click();
  await sends('microphone', 'camera');

  calls.isOffered = false;
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await until(() => calls.latest.status === 'ended');
  await network.click();
}
