import type { Page } from 'playwright-core';
import type { AppUnderTest } from './journey';
import type { DrivenApp, Screen, TimedScreen } from './screen';
import { until } from './until';

export const PASSCODE = '246810';

/** A phrase that everybody knows, and its first EVM account. */
export const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';
export const PHRASE_ADDRESS = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94';

/** From the welcome screen to a new wallet's home. */
export async function createWallet({ page, open }: DrivenApp, ecosystem = 'evm'): Promise<void> {
  await open();
  await page.getByTestId('welcome-create').click();
  await page.getByTestId(`ecosystem-${ecosystem}`).click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await page.getByTestId('asset-home-fixed-wallet-header').waitFor();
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

/** A second one, in the list of wallets. */
export async function addAccount({ page, open }: AppUnderTest): Promise<void> {
  await open('/config/wallet-management');
  await page.getByTestId(/^add-account-/).click();
  await page.getByLabel('Security passcode or wallet password').fill(PASSCODE);
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page
    .getByTestId(/^account-/)
    .nth(1)
    .waitFor();
}

/** A new wallet proves by itself whose it is, in the background, for messaging and all that asks later. */
export async function waitForProof({ standin }: Pick<AppUnderTest, 'standin'>): Promise<void> {
  const isProved = ({ path }: { path: string }) => path === '/wallet-app/v1/im/identity/complete';
  await until(() => standin.requests.some(isProved));
}

/** Types the passcode twice. */
export async function choosePasscode(page: Screen, passcode = PASSCODE): Promise<void> {
  await page.getByLabel('App Security Passcode').fill(passcode);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByLabel('Confirm Passcode').fill(passcode);
  await page.getByRole('button', { name: 'Done' }).click();
}

/** Enters the passcode that a dialog asks for. */
export async function typePasscode(page: Screen, passcode = PASSCODE): Promise<void> {
  await page.getByLabel('App Security Passcode').fill(passcode);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
}

/** From a fresh start to the request for the private key of the first account. */
export async function askForAccountKey({ page, open }: DrivenApp): Promise<void> {
  await open('/config/wallet-management');
  await page
    .getByTestId(/^account-/)
    .first()
    .click();
  await requestKey(page);
}

/** On the page of an account. */
export async function requestKey(page: TimedScreen): Promise<void> {
  await page.getByRole('button', { name: 'Show Private Key' }).click();
  await passEducation(page);
}

/** Ticks what must be known before a secret is shown. The page's clock must be installed. */
export async function passEducation(page: TimedScreen): Promise<void> {
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('checkbox').first().waitFor();
  for (const warning of await dialog.getByRole('checkbox').all()) await warning.click();
  await page.clock.runFor(10_000);
  await dialog.getByRole('button').last().click();
}

/** The words of the phrase that is on screen. */
export async function readPhrase(page: Screen): Promise<string[]> {
  const cells = await page.getByTestId(/^mnemonic-cell-/).allInnerTexts();
  return cells.map((text) => text.split('\n').at(-1) ?? '');
}

/** The private key on screen, once it is no longer masked. */
export async function readSecretKey(page: Page): Promise<string> {
  return page.getByTestId('secret-key').filter({ hasNotText: '•' }).innerText();
}
