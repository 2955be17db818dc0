import { equal, notEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages, waitForConnection } from './support/messaging';
import { until } from './support/until';
import { choosePasscode, createWallet, PASSCODE } from './support/wallet';

export const name =
  'a wallet that is still unproved asks for its passcode once, and each has its user';

const PROOF = '/wallet-app/v1/im/identity/challenge';
const KEY = '0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const { friend, realtime } = standin.messaging;
  const dialog = page.getByRole('dialog');
  const unread = page.getByRole('tab', { name: 'Chats, 1 unread', exact: true });
  const enter = async (passcode: string) => {
    await dialog.getByLabel('Enter your passcode').fill(passcode);
    await dialog.getByRole('button', { name: 'Confirm' }).click();
  };

  standin.faults.add({ path: PROOF, status: 500 });
  await createWallet(app);
  await page.getByRole('tab', { name: /^Social/ }).click();
  const verify = page.getByRole('button', { name: 'Verify wallet' });
  await verify.waitFor();
  standin.faults.clear();
  await verify.click();
  await enter('135790');
  await dialog.getByText('Wrong passcode').waitFor();
  await enter(PASSCODE);
  const first = await waitForConnection(standin);
  friend.write('Hello');
  await unread.waitFor();

  await open('/create-or-import');
  await page.getByTestId('welcome-import').click();
  await page.getByTestId('import-privateKey').click();
  await page.getByTestId('import-secret').fill(KEY);
  await page.getByRole('button', { name: 'Import', exact: true }).click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await page.waitForURL('**/home');
  const second = await openMessages(app);
  notEqual(second, first);
  equal(realtime.isConnected(first.userId), false);
  equal(await unread.count(), 0);

  await page.getByRole('tab', { name: 'Wallet' }).click();
  await page.getByRole('button', { name: 'Switch account' }).click();
  await page
    .getByTestId(/^wallet-account-/)
    .first()
    .click();
  await page.getByRole('tab', { name: /^Social/ }).click();
  await until(() => realtime.isConnected(first.userId));
  await unread.waitFor();
}
