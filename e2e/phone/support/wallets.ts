import { choosePasscode, PHRASE } from '../../support/wallet';
import type { Phone } from './Phone';

export const HOME = 'asset-home-fixed-wallet-header';

/** From the first start to a new wallet's home; its owner's finger protects it, if there is one. */
export async function createWallet(phone: Phone): Promise<void> {
  const { page, open } = phone;
  await open();
  await page.getByTestId('welcome-create').click();
  await page.getByTestId('ecosystem-evm').click();
  await protectWallet(phone);
}

/** The same for a wallet whose phrase is known, and so backed up. */
export async function importPhrase(phone: Phone): Promise<void> {
  const { page, open } = phone;
  await open();
  await page.getByTestId('welcome-import').click();
  await page.getByTestId('import-mnemonic').click();
  await page.getByTestId('ecosystem-evm').click();
  const secret = page.getByTestId('import-secret');
  await secret.fill(PHRASE);
  const check = page.getByRole('button', { name: 'Check and Import' });
  await check.click();
  await secret.waitFor({ state: 'detached' });
  await check.click();
  await protectWallet(phone);
}

async function protectWallet({ page, device }: Phone): Promise<void> {
  const protection = device.finger ? 'Use Fingerprint' : 'Skip for now';
  await page.getByRole('button', { name: protection }).click();
  await choosePasscode(page);
  await page.getByRole('button', { name: 'Use Wallet' }).click();
  await page.getByTestId(HOME).waitFor();
}
