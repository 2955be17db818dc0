import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet, typePasscode } from './support/wallet';

export const name =
  'a Tron wallet messages too, until it is deleted; an old app leads to its update and back';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const { identities, realtime, versions } = standin.messaging;
  const press = (button: string) => page.getByRole('button', { name: button, exact: true }).click();

  await createWallet(app, 'tron');
  const me = await openMessages(app);
  equal(await page.getByRole('dialog').count(), 0);
  deepEqual(
    identities.walletsOf(me).map(({ namespace }) => namespace),
    ['tron'],
  );

  await open('/config/wallet-management');
  await page.getByTestId(/^wallet-detail-/).click();
  await press('Delete Wallet');
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await typePasscode(page);
  await page.getByTestId('add-wallet-create').waitFor();
  await until(() => !realtime.isConnected(me.userId));

  await createWallet(app);
  await openMessages(app);
  versions.newestRefused = '99.0.0';
  await open('/im');
  await press('Check for updates');
  await page.waitForURL('**/config/about');
  await press('Back');
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await page.waitForURL('**/home');
}
