import { addAuthenticator } from './support/authenticator';
import type { AppUnderTest } from './support/journey';
import { storeOldWallets } from './support/oldWallets';
import { choosePasscode, PASSCODE } from './support/wallet';

export const name = 'a fingerprint and the password of an old wallet open the Ticket account, too';

const OLD = { name: 'Old', privateKey: `0x${'11'.repeat(32)}`, password: 'old password' } as const;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open } = app;
  const verify = page.getByRole('button', { name: 'Verify wallet' });
  const balance = page.getByText('10000.00');

  const owner = await addAuthenticator(page);
  await open();
  await page.getByTestId('welcome-create').click();
  await page.getByTestId('ecosystem-evm').click();
  await page.getByRole('button', { name: 'Use Fingerprint' }).click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await owner.recognise(false);
  await verify.click();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await owner.recognise(true);
  await verify.click();
  await balance.waitFor();

  const [accountId] = await storeOldWallets(page, [OLD]);
  await open();
  await page.getByRole('button', { name: 'Switch account' }).click();
  await page.getByTestId(`wallet-account-${accountId}`).click();
  await page.getByLabel('App Security Passcode').fill(PASSCODE);
  await page.getByLabel('Confirm Passcode').fill(PASSCODE);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'Skip for now' }).click();
  await page.getByRole('button', { name: 'Skip', exact: true }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await verify.click();
  await page.getByRole('dialog').getByRole('textbox').fill(OLD.password);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await balance.waitFor();
}
