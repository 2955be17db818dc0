import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { until } from './support/until';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name =
  'packages are checked before they are installed; new code can wait or run at once';

export async function steps(app: AppUnderTest): Promise<void> {
  await createWallet(app);
  await takeForcedPackage(app);
  await takeNewCode(app);
}

async function takeForcedPackage({ page, open, standin }: AppUnderTest): Promise<void> {
  const { package: newest } = standin.conditions;
  const updateNow = page.getByRole('button', { name: 'Update now' });
  const countInstallers = () =>
    page.evaluate(() => (globalThis as { zantIntents?: unknown[] }).zantIntents?.length ?? 0);
  const fails = async (reason: string) => {
    await updateNow.click();
    await page.getByText(reason).waitFor();
    equal(await countInstallers(), 0);
    await page.getByRole('button', { name: 'Confirm' }).click();
  };

  Object.assign(newest, { offer: 'force', digest: 'wrong' });
  await open();
  await fails('was not the official package');
  equal(await page.getByRole('button', { name: 'Later' }).count(), 0);
  Object.assign(newest, { digest: 'right' });
  await open();
  standin.faults.add({ path: '/zanthorel-*.apk', status: 200, body: 'Log in', times: 1 });
  await fails('was not the official package');
  standin.faults.add({ path: '/zanthorel-*.apk', status: 502, body: '', times: 1 });
  await fails('The download failed');
  await updateNow.click();
  await page.getByText(/Downloading/).waitFor({ state: 'detached' });
  equal(await countInstallers(), 1);

  // Whoever cancels the installer is asked again, until the server no longer insists.
  await leaveAndReturn(page);
  await updateNow.waitFor();
  await updateNow.click();
  Object.assign(newest, { offer: 'none' });
  await page.getByText(/Downloading/).waitFor({ state: 'detached' });
  equal(standin.requests.filter(({ path }) => path.endsWith('.apk')).length, 4);
  await leaveAndReturn(page);
  await updateNow.waitFor({ state: 'detached' });
}

async function takeNewCode({ page, open, standin }: AppUnderTest): Promise<void> {
  const offer = page.getByText('New content is ready');
  standin.updates.publish('external');
  await open();
  await page.getByRole('button', { name: 'Later' }).click();
  await open();
  await page.waitForTimeout(1500);
  equal(await offer.count(), 0);

  const { updateId } = standin.updates.publish('external');
  await open();
  await offer.waitFor();
  const restarted = page.waitForEvent('load');
  await page.getByRole('button', { name: 'Update now' }).click();
  await restarted;
  await open('/config/about');
  await page.getByText(`Content update ${updateId.slice(0, 8)}`).waitFor();
  await page.getByText('Check for updates').click();
  await page.getByText('You are up to date').waitFor();
  const countTold = () =>
    JSON.stringify(standin.clients.events).split('"type":"ota","stage":"download_completed"')
      .length - 1;
  await until(() => countTold() > 0);
  equal(countTold(), 1);
}

/** As when another app's screen was in front for a while. */
async function leaveAndReturn(page: AppUnderTest['page']): Promise<void> {
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
}
