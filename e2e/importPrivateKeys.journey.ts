import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { choosePasscode } from './support/wallet';

export const name = 'a private key of each family becomes a wallet';

const EVM_KEY = '0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318';
const KEYS: readonly [family: string, key: string][] = [
  ['EVM', EVM_KEY],
  ['Tron', EVM_KEY.slice(2)],
  ['Pi', 'SCZANGBA5YHTNYVVV4C3U252E2B6P6F5T3U6MM63WBSBZATAQI3EBTQ4'],
];

export async function steps({ page, errors, open }: AppUnderTest): Promise<void> {
  for (const [family, key] of KEYS) {
    await open('/create-or-import');
    await page.getByTestId('welcome-import').click();
    await page.getByTestId('import-privateKey').click();
    await page.getByTestId('import-family').click();
    await page.getByRole('button', { name: family }).last().click();
    await page.getByTestId('import-secret').fill(` ${key}\n`);
    await page.getByRole('button', { name: 'Import', exact: true }).click();
    await choosePasscode(page);
    await page.getByText('Welcome back to your wallet').waitFor();
  }
  deepEqual(errors, []);
}
