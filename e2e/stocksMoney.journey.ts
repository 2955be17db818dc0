import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { createWallet, PASSCODE, waitForProof } from './support/wallet';

export const name = 'money goes into the stock account and back, and the wallet signs for the page';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const stocks = page.frameLocator('iframe');
  const press = (title: string) => stocks.getByRole('button', { name: title, exact: true }).click();
  const showsBalance = async (text: string) => {
    await press('Show balances');
    await stocks.getByText(text).waitFor();
  };
  const enterPasscode = async () => {
    await page.getByLabel('Passcode', { exact: true }).fill(PASSCODE);
    await page.getByRole('dialog').last().getByRole('button', { name: 'Confirm' }).click();
  };

  await createWallet(app);
  await waitForProof(app);
  await page.getByRole('tab', { name: 'Stocks', exact: true }).click();
  await stocks.getByText(/^Signed in as /).waitFor();

  await press('Deposit on BSC');
  await page.getByRole('textbox').fill('12.5');
  await page.getByRole('button', { name: 'Confirm transfer' }).click();
  await page.getByText('12.5 USDT').waitFor();
  await page.getByRole('button', { name: 'Confirm transfer' }).click();
  await enterPasscode();
  await page.getByText('Confirm transfer').waitFor({ state: 'hidden' });
  await showsBalance('262.5 USDT');

  await press('Withdraw');
  await page.getByLabel('Amount').fill('262.51');
  await page.getByText('This is more than is available.').waitFor();
  equal(await page.getByRole('button', { name: 'Review withdrawal' }).isDisabled(), true);
  await page.getByLabel('Amount').fill('20');
  await page.getByRole('button', { name: 'Review withdrawal' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await enterPasscode();
  await page.getByText('Completed').waitFor();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await page.getByRole('button', { name: 'Close', exact: true }).last().click();
  await showsBalance('242.5 USDT');

  await press('Pay out to the wallet');
  await page.getByText('25 USDT').waitFor();
  await page.getByRole('button', { name: 'Confirm', exact: true }).click();
  await enterPasscode();
  await stocks.getByText('Pay out to the wallet: authorized').waitFor();

  const { deposits, withdrawals } = standin.stocks.read();
  equal(deposits.length, 1);
  equal(withdrawals.length, 1);
  deepEqual(errors, []);
}
