import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openSecurity, sign } from './support/security';

export const name = 'users shut out another installation, then their own, and come back';

export async function steps({ page, ...app }: AppUnderTest): Promise<void> {
  const revoke = page.getByRole('button', { name: 'Revoke installation', exact: true });
  const confirm = async () => {
    await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
    await sign(page);
  };
  await openSecurity({ page, ...app });
  await page.getByRole('button', { name: 'Devices and sessions' }).click();
  await page.getByText('Second phone').waitFor();
  await revoke.last().click();
  await confirm();
  await page.getByText('Revoked', { exact: true }).waitFor();
  equal(await revoke.count(), 1);

  await revoke.click();
  await page.getByText('This is the device you are using.').waitFor();
  await confirm();
  await page.getByRole('alert').filter({ hasText: 'This device was revoked.' }).waitFor();
  equal(await page.getByText('That didn’t work.').count(), 0);

  await page.goBack();
  await page.getByRole('button', { name: 'Verify this device again' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Verify this device again' }).click();
  await page.getByText('Not frozen').waitFor();
  equal(await page.getByText('This device was signed out').count(), 0);
}
