import type { AppUnderTest } from './journey';
import { createWallet, PASSCODE } from './wallet';

/**
 * From a fresh start to the market, signed in; its price stands at 15.00 until told otherwise. Start
 * the app anew with `page.goto`: followed like this, the network never gets quiet.
 */
export async function openTicketMarket(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const stillMarket = { price: '15.00', lowerLimit: '10.00', upperLimit: '20.00' };
  Object.assign(standin.conditions.ticket, stillMarket);
  await createWallet(app);
  await open('/ticket/trade');
  await page.getByRole('button', { name: 'Verify wallet' }).click();
  await enterPasscode(app);
  await page.getByText('Available 10000 USDT').waitFor();
}

/** For the funds account. */
export async function enterPasscode({ page }: AppUnderTest, passcode = PASSCODE): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox').fill(passcode);
  await dialog.getByRole('button', { name: 'Confirm' }).click();
}
