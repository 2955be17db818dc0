import type { Screen } from './screen';

const FRIEND = '0x52908400098527886E0F7030069857D2E4169EE7';

/** From the home screen to the confirmation of a payment to a friend. */
export async function draftTransfer(page: Screen, asset: string, amount: string): Promise<void> {
  await page.getByRole('button', { name: asset }).click();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await page.getByTestId('recipient-address').fill(FRIEND);
  await page.getByTestId('recipient-confirm').click();
  await page.getByLabel('Amount').fill(amount);
  await page.getByRole('button', { name: 'Confirm', exact: true }).click();
  await page.getByText('Confirm your transfer').waitFor();
}
