import { deepEqual, equal } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { AppUnderTest } from './support/journey';
import { storeOldWallets } from './support/oldWallets';
import { PASSCODE, readSecretKey, requestKey, typePasscode } from './support/wallet';

export const name = 'old wallets get the new passcode, though the app ends during their upgrade';

const WALLETS = [
  { name: 'One', privateKey: `0x${'11'.repeat(32)}`, password: 'first password' },
  { name: 'Two', privateKey: `0x${'22'.repeat(32)}`, password: 'shared password' },
  { name: 'Three', privateKey: `0x${'33'.repeat(32)}`, password: 'shared password' },
] as const;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open } = app;
  await page.clock.install();
  await open();
  await page.waitForURL('**/create-or-import');
  const accountIds = await storeOldWallets(page, WALLETS);

  await open();
  await upgradeFirst(page, WALLETS[0].password);
  await page.getByRole('heading', { name: '1 of 3' }).waitFor();

  await open();
  await page.waitForURL('**/home');
  await page.getByRole('button', { name: 'Switch account' }).click();
  await page.getByTestId(`wallet-account-${accountIds[1]}`).click();
  await upgradeFirst(page, WALLETS[1].password);
  await page.getByRole('button', { name: 'Try It on the Others' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.waitForURL('**/home');

  for (const [index, { privateKey }] of WALLETS.entries()) {
    await open(`/config/wallet-account-detail?accountId=${accountIds[index]}`);
    await requestKey(page);
    await typePasscode(page);
    equal(await readSecretKey(page), privateKey);
  }
  deepEqual(errors, []);
}

/** Chooses the new passcode and upgrades the first of the wallets that are left. */
async function upgradeFirst(page: Page, oldPassword: string): Promise<void> {
  await page.waitForURL('**/upgrade-security*');
  await page.getByLabel('App Security Passcode').fill(PASSCODE);
  await page.getByLabel('Confirm Passcode').fill(PASSCODE);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByLabel('Old password').fill(oldPassword);
  await page.getByRole('button', { name: 'Upgrade' }).click();
}
