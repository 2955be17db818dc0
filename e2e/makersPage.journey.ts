import { deepEqual } from 'node:assert/strict';
import { PRODUCTION_ACTIVITY_ORIGIN } from '../config/deployment';
import type { AppUnderTest } from './support/journey';
import { addAccount, importPhrase, PASSCODE, PHRASE_ADDRESS } from './support/wallet';

export const name =
  "the maker's page signs its user in, and out again once another account is chosen";

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open } = app;
  await importPhrase(app);
  await addAccount(app);

  await open(`/dapp-browser?url=${encodeURIComponent(PRODUCTION_ACTIVITY_ORIGIN)}`);
  const site = page.frameLocator('iframe');
  await site.getByRole('button', { name: 'Sign in' }).click();
  await page.getByTestId('dapp-confirm').click();
  await page.getByLabel('Enter your passcode').fill(PASSCODE);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await site.getByText(`Signed in as ${PHRASE_ADDRESS}`).waitFor();

  await site.getByRole('button', { name: 'Choose a wallet' }).click();
  await page.getByRole('button', { name: 'Switch account' }).click();
  await page.getByText('Account 2').click();
  await site.getByText('Wallet changed: sign in again').waitFor();
  await site.getByText('Signed out').waitFor();
  deepEqual(errors, []);
}
