import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { createWallet, PASSCODE } from './support/wallet';

export const name = 'the passcode opens the Ticket account, once for all restarts';

const LOGIN = '/wallet-app/v1/funds/auth/';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin, open } = app;
  const balance = page.getByText('10000.00');
  const count = (step: string) =>
    standin.requests.filter(({ path }) => path === LOGIN + step).length;

  await createWallet(app);
  await page.getByRole('button', { name: 'Verify wallet' }).click();
  await enterPasscode(app, '000000');
  await page.getByText('Wrong passcode').waitFor();
  await enterPasscode(app, PASSCODE);
  await balance.waitFor();

  await open();
  await balance.waitFor();
  deepEqual(errors, []);
  standin.ticket.logins.refuseTokens();
  standin.conditions.ticket.sessionLife = 5;
  const before = count('session');
  await open();
  await balance.waitFor();
  // A session that runs out is followed by another.
  while (count('session') < before + 2) await page.waitForTimeout(100);
  await balance.waitFor();
  equal(count('complete'), 1);

  standin.faults.add({ path: `${LOGIN}*`, status: 503 });
  await open();
  await page.getByText("can't be reached").waitFor();
  standin.faults.clear();
  await page.getByRole('button', { name: 'Try again' }).click();
  await balance.waitFor();

  standin.conditions.ticket.account = false;
  await open();
  await page.getByText('Platform $0.00').waitFor();
}

async function enterPasscode({ page }: AppUnderTest, passcode: string): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox').fill(passcode);
  await dialog.getByRole('button', { name: 'Confirm' }).click();
}
