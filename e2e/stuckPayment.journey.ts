import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { draftTransfer } from './support/draftTransfer';
import type { AppUnderTest } from './support/journey';
import { importPhrase, PASSCODE } from './support/wallet';

export const name = 'a stuck payment is sped up, then cancelled, and the history tells so';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  await importPhrase(app);
  await page.getByTestId('asset-account-tab-onchain').click();
  await page.getByRole('button', { name: 'BNB 2.5 ' }).waitFor();
  standin.conditions.holdMining();
  await draftTransfer(page, 'BNB 2.5 ', '0.5');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await enter(page, PASSCODE);
  await page.waitForURL('**/home');

  await open('/pending-transactions');
  await replace(page, 'Speed up', '999999');
  await page.getByText('Wrong passcode').waitFor();
  await replace(page, 'Speed up', PASSCODE);
  await page.getByText('the faster transaction was sent').waitFor();
  await replace(page, 'Cancel it', PASSCODE);
  await page.getByText('the cancellation was sent').waitFor();
  standin.conditions.releaseMining();
  await page.getByText('the transaction is cancelled').waitFor({ timeout: 20_000 });

  await open('/record');
  await page.getByTestId(/^tx-/).filter({ hasText: '-0.5' }).filter({ hasText: 'Failed' }).click();
  await page.getByText('Transaction hash').waitFor();
  deepEqual(errors, []);
}

async function replace(page: Page, action: string, passcode: string): Promise<void> {
  await page.getByRole('button', { name: action }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Authorize' }).click();
  await enter(page, passcode);
}

async function enter(page: Page, passcode: string): Promise<void> {
  await page.getByRole('dialog').getByRole('textbox').fill(passcode);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
}
