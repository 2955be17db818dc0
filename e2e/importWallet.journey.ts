import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { choosePasscode, importPhrase, PHRASE } from './support/wallet';

export const name = 'a phrase can be pasted as it comes, and imported once';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open } = app;
  const pasted = ` ${PHRASE.toUpperCase().replaceAll(' ', '\r\n\u200B ')}\t`;
  await importPhrase(app, pasted);
  deepEqual(errors, []);

  await open('/create-or-import');
  await page.getByTestId('welcome-import').click();
  await page.getByTestId('import-mnemonic').click();
  await page.getByTestId('ecosystem-evm').click();
  await page.getByTestId('import-secret').fill(PHRASE);
  await page.getByRole('button', { name: 'Check and Import' }).click();
  await page.waitForURL('**/import-mnemonic-review');
  await page.getByRole('button', { name: 'Check and Import' }).last().click();
  await choosePasscode(page);
  await page.getByText('This wallet is already in the app').waitFor();
}
