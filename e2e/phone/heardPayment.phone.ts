import { equal } from 'node:assert/strict';
import type { Phone } from './support/Phone';
import { readScreen } from './support/talkBack';
import { importPhrase } from './support/wallets';

export const name = 'whoever only listens meets no nameless heading on the way to a payment';

const FRIEND = '0x52908400098527886E0F7030069857D2E4169EE7';

export async function steps(phone: Phone): Promise<void> {
  const { page } = phone;
  const requireNames = () => equal(readScreen(phone).includes('heading'), false);
  await importPhrase(phone);
  await page.getByTestId('asset-account-tab-onchain').click();
  await page.getByRole('button', { name: 'BNB 2.5 ' }).click();
  const send = page.getByRole('button', { name: 'Send', exact: true });
  await send.waitFor();
  requireNames();
  await send.click();
  const recipient = page.getByTestId('recipient-address');
  await recipient.waitFor();
  requireNames();
  await recipient.fill(FRIEND);
  await page.getByTestId('recipient-confirm').click();
  await page.getByLabel('Amount').waitFor();
  requireNames();
}
