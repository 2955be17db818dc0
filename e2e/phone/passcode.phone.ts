import { equal } from 'node:assert/strict';
import { askForAccountKey, typePasscode } from '../support/wallet';
import type { Phone } from './support/Phone';
import { importPhrase } from './support/wallets';

export const name = 'on a phone without a fingerprint the passcode opens a secret, and no other';

export async function steps(phone: Phone): Promise<void> {
  const { page, device } = phone;
  device.finger = null;
  await importPhrase(phone);
  await askForAccountKey(phone);
  const dialog = page.getByRole('dialog');
  await typePasscode(page, '111111');
  await dialog.getByText(/\b4\b/).waitFor();
  await typePasscode(page);
  await dialog.waitFor({ state: 'detached' });
  const key = await page.getByTestId('secret-key').innerText();
  equal(key, '0x1ab42cc412b618bdea3a599e3c9bae199ebf030895b039e9db1e30dafb12b727');
}
