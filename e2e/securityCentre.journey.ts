import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { confirmAction, openSecurity, reopenSecurity, sign } from './support/security';

export const name = 'users see who uses their account, let a second phone in and shut it out';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const { security } = standin.messaging;
  const press = (label: string) =>
    page.getByRole('button', { name: label, exact: true }).first().click();
  const me = await openSecurity(app);
  const account = security.accountOf(me);
  security.addLogins(me, 25, 'denied');

  await press('Sign-in history');
  await page.getByText('Session renewed · Refused').first().waitFor();
  await press('Load more');
  await page.getByText('Sign-in · Succeeded').waitFor();
  await press('Sign-in');
  await page.getByText('Session renewed · Refused').first().waitFor({ state: 'detached' });
  await press('Show details');
  await page.getByText('Full IP address').waitFor();
  await press('Refused');
  await page.getByText('Nothing here yet').waitFor();
  await page.goBack();

  const phone = security.addPhone(me);
  await reopenSecurity(page);
  await page.getByText('Security events · Unread: 1').waitFor();
  await press('Devices and sessions');
  await confirmAction(page, 'Approve device', 'my tablet');
  await sign(page, '135790');
  await page.getByText('Wrong passcode or password.').waitFor();
  await sign(page);
  await page.getByRole('button', { name: 'Approve device' }).waitFor({ state: 'detached' });
  equal(account.deviceOf({ deviceId: phone }).state, 'trusted');

  const sessions = page.getByRole('button', { name: 'End session', exact: true });
  await sessions.first().waitFor();
  equal(await sessions.count(), 2);
  await confirmAction(page, 'End session');
  await sign(page);
  await page.getByText('Revoked', { exact: true }).waitFor();
  equal(await sessions.count(), 1);

  await page.goBack();
  const notice = page.getByRole('button', { name: 'Security events' }).last();
  await notice.getByText('Unread: 3').waitFor();
  await notice.click();
  await press('Mark as read');
  await page.getByRole('button', { name: 'Mark as read' }).nth(2).waitFor({ state: 'detached' });
  await press('Show details');
  await page.getByText('Full IP address').waitFor();
}
