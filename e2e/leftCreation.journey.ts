import type { AppUnderTest } from './support/journey';
import { choosePasscode, PHRASE } from './support/wallet';

export const name = 'nobody gets a wallet that they did not choose, nor the way back to none';

export async function steps({ page, open }: AppUnderTest): Promise<void> {
  await open();
  await page.getByTestId('welcome-import').click();
  await page.getByTestId('import-mnemonic').click();
  await page.getByTestId('ecosystem-evm').click();
  await page.getByTestId('import-secret').fill(PHRASE);
  await page.getByRole('button', { name: 'Check and Import' }).click();
  await page.waitForURL('**/import-mnemonic-review');
  await page.getByRole('button', { name: 'Check and Import' }).last().click();
  await page.waitForURL('**/config-password');
  await page.reload();
  await page.waitForURL('**/create-or-import');

  await page.getByTestId('welcome-create').click();
  await page.getByTestId('ecosystem-evm').click();
  await choosePasscode(page);
  await page.getByText('You have your own wallet').waitFor();
  await page.goBack();
  await page.waitForURL('**/home');
}
