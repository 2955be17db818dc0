import type { AppUnderTest } from './journey';
import { enterPasscode } from './ticket';
import { createWallet } from './wallet';

/** The service mails the same code to everybody. */
const EMAIL_CODE = '246810';

/** From a fresh start to the cards page, signed in. */
export async function openCards(app: AppUnderTest): Promise<void> {
  const { page } = app;
  await createWallet(app);
  await page.getByRole('button', { name: 'UCard', exact: true }).click();
  await page.getByRole('button', { name: 'Verify wallet' }).last().click();
  await enterPasscode(app);
  await page.getByRole('button', { name: 'Verify wallet' }).last().waitFor({ state: 'hidden' });
}

/** From the email form to a reservation that only has to be made. */
export async function proveEmail({ page }: AppUnderTest): Promise<void> {
  await page.getByLabel('Email').fill('holder@mail.example');
  await page.getByRole('button', { name: 'Send a code' }).click();
  await page.getByText('The code is on its way').waitFor();
  await page.getByLabel('Code', { exact: true }).fill(EMAIL_CODE);
  await page.getByRole('button', { name: 'Verify the address' }).click();
}

/** From the confirmation to the payment's last question. */
export async function choosePayment(
  { page }: AppUnderTest,
  option = /BNB Smart Chain.*USDT/,
): Promise<void> {
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Reserve', exact: true }).click();
  await page.getByRole('radio', { name: option }).first().click();
  await page.getByRole('button', { name: 'Continue to payment' }).click();
  await page.getByRole('button', { name: 'Sign and pay' }).waitFor();
}
