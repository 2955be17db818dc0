import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { AppUnderTest } from './support/journey';
import { addAccount, choosePasscode, importPhrase, typePasscode } from './support/wallet';

export const name = 'wallets and accounts can be added, renamed and deleted down to the last';

const KEY = '0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open } = app;
  await importPhrase(app);
  await addAccount(app);
  await page
    .getByTestId(/^account-/)
    .nth(1)
    .click();
  await rename(page, 'Rename Account', 'Savings');
  await page.getByRole('button', { name: 'Back' }).last().click();
  await page
    .getByTestId(/^account-/)
    .filter({ hasText: 'Savings' })
    .waitFor();

  await page.getByTestId(/^wallet-detail-/).click();
  await rename(page, 'Rename Wallet', 'Family');
  await open('/config/wallet-management');
  await page.getByText('Family').waitFor();
  await page.getByText('Savings').waitFor();

  await page.getByRole('button', { name: 'Add wallet' }).click();
  await page.getByTestId('add-wallet-import').click();
  await page.getByTestId('import-privateKey').click();
  await page.getByTestId('import-secret').fill(KEY);
  await page.getByRole('button', { name: 'Import', exact: true }).click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await page.waitForURL('**/home');

  await open('/config/wallet-management');
  await page.getByRole('tab').last().click();
  await deleteWallet(page);
  await page.getByRole('button', { name: 'Back' }).last().click();
  await page.waitForURL('**/home');
  await page.getByTestId('asset-home-fixed-wallet-header').getByText('0x9858').waitFor();

  await open('/config/wallet-management');
  await deleteWallet(page);
  await page.getByTestId('add-wallet-create').waitFor();
  // While the sheet slides in, a press beside it doesn't count.
  await page.getByRole('button', { name: 'Close' }).click({ delay: 400 });
  await page.getByTestId('add-wallet-create').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Back' }).click();
  await page.waitForURL('**/create-or-import');
  deepEqual(errors, []);
}

async function rename(page: Page, action: string, newName: string): Promise<void> {
  await page.getByRole('button', { name: action }).click();
  await page.getByLabel('Name', { exact: true }).fill(newName);
  await page.getByRole('button', { name: 'Confirm' }).click();
  await page.getByRole('button', { name: `${newName}, ${action}` }).waitFor();
}

async function deleteWallet(page: Page): Promise<void> {
  await page.getByTestId(/^wallet-detail-/).click();
  await page.getByRole('button', { name: 'Delete Wallet' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await typePasscode(page);
  await page.waitForURL('**/wallet-management');
}
