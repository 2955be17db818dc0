import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { createWallet, PASSCODE } from './support/wallet';

export const name = 'the owner of a wallet opens the Ticket account with the passcode, once';

const LOGIN = '/wallet-app/v1/funds/auth/';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin, open } = app;
  const balance = page.getByText('10,000').first();
  const verify = page.getByRole('button', { name: 'Verify wallet' });
  const countLogins = () =>
    standin.requests.filter(({ path }) => path === `${LOGIN}complete`).length;

  await createWallet(app);
  await verify.click();
  await enterPasscode(app, '000000');
  await page.getByText(/Wrong passcode/).waitFor();
  await enterPasscode(app, PASSCODE);
  await balance.waitFor();
  equal(countLogins(), 1);

  await open();
  await balance.waitFor();
  standin.ticket.logins.refuseTokens();
  await open();
  await balance.waitFor();
  equal(countLogins(), 1);
  deepEqual(errors, []);
}

async function enterPasscode({ page }: AppUnderTest, passcode: string): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox').fill(passcode);
  await dialog.getByRole('button', { name: 'Confirm' }).click();
}
