import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { draftTransfer } from './support/draftTransfer';
import type { AppUnderTest } from './support/journey';
import { importPhrase, PASSCODE } from './support/wallet';

export const name =
  'a coin and a token are sent: the row goes from pending to done, the balance follows';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin } = app;
  await importPhrase(app);
  await page.getByTestId('asset-account-tab-onchain').click();
  await page.getByRole('button', { name: 'BNB 2.5 ' }).waitFor();

  standin.conditions.holdMining();
  await draftTransfer(page, 'BNB 2.5 ', '0.5');
  await page.getByText('You haven’t sent to this address before').waitFor();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await typePasscode(page, '999999');
  await page.getByRole('heading', { name: 'Wrong passcode' }).waitFor();
  await page.getByRole('dialog').last().getByRole('button', { name: 'Confirm' }).click();
  await typePasscode(page, PASSCODE);
  await page.getByText('Transfer submitted').waitFor();
  await page.waitForURL('**/home');

  await page.getByRole('button', { name: 'BNB 2.5 ' }).click();
  const row = page.getByTestId(/^tx-/).filter({ hasText: '-0.5' });
  await row.filter({ hasText: 'Pending' }).waitFor();
  standin.conditions.releaseMining();
  await page.getByText('Transfer complete').waitFor({ timeout: 30_000 });
  await row.filter({ hasNotText: 'Pending' }).waitFor();
  await page.getByRole('button', { name: 'Back' }).last().click();

  // The fee is paid in coins, too.
  await page.getByRole('button', { name: /^BNB 1\.99/ }).waitFor();
  await draftTransfer(page, 'USDT 1,250 ', '20');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await typePasscode(page, PASSCODE);
  await page.waitForURL('**/home');
  await page.getByRole('button', { name: 'USDT 1,230 ' }).waitFor({ timeout: 30_000 });
  deepEqual(errors, []);
}

async function typePasscode(page: Page, passcode: string): Promise<void> {
  await page.getByLabel('Enter your passcode').fill(passcode);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
}
