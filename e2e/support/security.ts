import type { Page } from 'playwright-core';
import type { Person } from '../../tools/standin/messaging/people/People';
import type { AppUnderTest } from './journey';
import { openMessages } from './messaging';
import type { Screen } from './screen';
import { createWallet, PASSCODE } from './wallet';

/** From a fresh app to the security centre, the way a user finds it. */
export async function openSecurity(app: AppUnderTest): Promise<Person> {
  const { page } = app;
  await createWallet(app);
  const person = await openMessages(app);
  await page.getByRole('tab', { name: 'Wallet' }).click();
  await openSecuritySettings(page);
  await page.getByRole('button', { name: /^Account Security/ }).click();
  await page.getByText('Not frozen').waitFor();
  return person;
}

export async function openSecuritySettings(page: Screen): Promise<void> {
  await page.getByRole('tab', { name: 'Me', exact: true }).click();
  await page.getByRole('button', { name: /^Security Center/ }).click();
}

/** So that the app hears of what has happened since. */
export async function reopenSecurity(page: Page): Promise<void> {
  await page.goBack();
  // The browser's way back is a little longer than what one sees of it: a press before its end is lost.
  await page.getByRole('button', { name: 'Devices and sessions' }).waitFor({ state: 'detached' });
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: /^Account Security/ }).click();
}

/** Presses an action and confirms it. */
export async function confirmAction(page: Screen, action: string, reason = ''): Promise<void> {
  await page.getByRole('button', { name: action, exact: true }).first().click();
  const dialog = page.getByRole('dialog');
  if (reason) await dialog.getByLabel('Reason').fill(reason);
  await dialog.getByRole('button', { name: action, exact: true }).click();
}

/** Types what a signature needs. */
export async function sign(page: Screen, credential = PASSCODE): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Passcode', { exact: true }).fill(credential);
  await dialog.getByRole('button', { name: 'Confirm', exact: true }).click();
}
