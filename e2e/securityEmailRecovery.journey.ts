import { equal } from 'node:assert/strict';
import { EMAIL_CODE } from '../tools/standin/emailCode';
import type { AppUnderTest } from './support/journey';
import { waitForConnection } from './support/messaging';
import { openSecuritySettings } from './support/security';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name = 'a messaging account comes back by e-mail, with a look at the mail in between';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const { people, recovery } = standin.messaging;
  const press = (label: string) => page.getByRole('button', { name: label, exact: true }).click();
  const code = page.getByLabel('6-digit code');
  const ada = people.add('Ada');
  recovery.bind('ada@example.com', ada);

  // Else the wallet gets an account of its own at once.
  standin.faults.add({ path: '/wallet-app/v1/im/identity/challenge', status: 500 });
  await createWallet(app);
  await openSecuritySettings(page);
  await page.getByRole('button', { name: /^Email/ }).click();
  await press('Recover an account by email');
  await page.getByLabel('Email address').fill(' Ada@Example.com ');
  await press('Send code');
  await page.getByText('We’ve sent a code to this address.').waitFor();
  await code.fill('111111');
  await press('Recover account');
  await page.getByText('That code isn’t right.').waitFor();

  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await code.fill(EMAIL_CODE);
  await press('Recover account');
  await page.getByText('Your messaging account is back.').waitFor();
  await press('Go to messages');
  await page.waitForURL((url) => /^\/im\/?$/.test(url.pathname));
  equal(await waitForConnection(standin), ada);
}
