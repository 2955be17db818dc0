import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { confirmAction, openSecurity, reopenSecurity, sign } from './support/security';

export const name = 'an account is frozen at once, unfrozen with a PIN, and recovered with a word';

const DEVICES = '*/im/security/devices';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const { security, people } = standin.messaging;
  const press = (label: string) =>
    page.getByRole('button', { name: label, exact: true }).first().click();
  const me = await openSecurity(app);
  const account = security.accountOf(me);
  const phone = security.addPhone(me);
  await reopenSecurity(page);

  await press('Devices and sessions');
  await page.getByRole('button', { name: 'Approve device' }).waitFor();
  standin.faults.add({ path: DEVICES, delay: 10_000, times: 1 });
  await confirmAction(page, 'Approve device');
  await page.goBack();
  await confirmAction(page, 'Freeze account', 'stolen');
  await page.getByText('Frozen', { exact: true }).waitFor();
  await page.getByText('stolen').waitFor();
  equal(await page.getByRole('dialog').count(), 0);
  equal(account.deviceOf({ deviceId: phone }).state, 'pending');

  await confirmAction(page, 'Unfreeze account');
  await sign(page);
  await page.getByText('Not frozen').waitFor();
  await confirmAction(page, 'Ask for recovery', 'somebody else signs in');
  await sign(page);
  await page.getByText('Account recovery').waitFor();
  equal(account.recovery?.reason, 'somebody else signs in');

  security.reviewers.add(me);
  security.askForReview(people.add('Ada'), 'lost my phone');
  await reopenSecurity(page);
  await press('Show open requests');
  await page.getByText('lost my phone').waitFor();
  await press('Review this one');
  await page.getByLabel('Reason').fill(' I called her ');
  await page.getByLabel('Evidence reference').fill('call-7');
  await confirmAction(page, 'Approve recovery');
  await sign(page);
  await page.getByText('lost my phone').waitFor({ state: 'detached' });
  deepEqual(security.reviews, []);
}
