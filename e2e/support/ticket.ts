import type { AppUnderTest } from './journey';
import { createWallet, importPhrase, PASSCODE } from './wallet';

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

/**
 * Sets the services' clock to the next business day, or to a later one, six hours before its snapshot:
 * nothing is settled until a journey wants it. The phone's own clock would call an earlier login expired.
 */
export function startBusinessDay({ standin }: AppUnderTest, daysAhead = 1): void {
  const time = new Date();
  time.setUTCDate(time.getUTCDate() + daysAhead);
  standin.conditions.setClock(time.setUTCHours(8, 0, 0, 0));
}

/** All points of the user, as the pages write them. */
export function readPoints({ standin }: AppUnderTest): string {
  const balances = standin.ticket.read().accounts[0]?.balances;
  const points = Number(balances?.ptsAvailable) + Number(balances?.ptsFrozen);
  return points.toLocaleString('en', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
}

/** For the funds account. */
export async function enterPasscode({ page }: AppUnderTest, passcode = PASSCODE): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox').fill(passcode);
  await dialog.getByRole('button', { name: 'Confirm' }).click();
}

/** From a fresh start to the page that moves USDT, signed in; the wallet holds 1250 USDT. */
export async function openTicketTransfer(app: AppUnderTest): Promise<void> {
  const { page } = app;
  await importPhrase(app);
  await page.goto('/ticket/transfer');
  await page.getByRole('button', { name: 'Verify wallet' }).click();
  await enterPasscode(app);
  await page.getByText('1250 USDT available').waitFor();
}

/** Up to the passcode, where one is needed. */
export async function startTransfer({ page }: AppUnderTest, amount: string): Promise<void> {
  await page.getByRole('textbox', { name: 'Amount' }).fill(amount);
  await page.getByRole('button', { name: 'Confirm transfer' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm transfer' }).click();
}
