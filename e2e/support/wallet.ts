import type { Page } from 'playwright-core';
import type { AppUnderTest } from './journey';

export const PASSCODE = '246810';

/** A phrase that everybody knows; its first EVM account is 0x9858EfFD232B4033E47d90003D41EC34EcaEda94. */
export const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';

/** From the welcome screen to a new wallet's home. */
export async function createWallet(app: AppUnderTest, ecosystem = 'evm'): Promise<void> {
  const { page } = app;
  await app.open();
  await page.getByTestId('welcome-create').click();
  await page.getByTestId(`ecosystem-${ecosystem}`).click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await page.waitForURL('**/home');
}

export async function importPhrase(app: AppUnderTest, phrase = PHRASE): Promise<void> {
  const { page } = app;
  await app.open();
  await page.getByTestId('welcome-import').click();
  await page.getByTestId('import-mnemonic').click();
  await page.getByTestId('ecosystem-evm').click();
  await page.getByTestId('import-secret').fill(phrase);
  await page.getByRole('button', { name: 'Check and Import' }).click();
  await page.waitForURL('**/import-mnemonic-review');
  await page.getByRole('button', { name: 'Check and Import' }).last().click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await page.waitForURL('**/home');
}

/** Types the passcode twice. */
export async function choosePasscode(page: Page, passcode = PASSCODE): Promise<void> {
  await page.getByLabel('App Security Passcode').fill(passcode);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByLabel('Confirm Passcode').fill(passcode);
  await page.getByRole('button', { name: 'Done' }).click();
}
