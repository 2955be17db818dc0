import { mnemonicToAccount } from 'viem/accounts';
import { askForAccountKey, passEducation, readPhrase } from '../support/wallet';
import type { Phone } from './support/Phone';
import { createWallet, HOME } from './support/wallets';

export const name = 'a new wallet shows its phrase and opens after a restart to its owner alone';

export async function steps(phone: Phone): Promise<void> {
  const { page, device, open } = phone;
  await createWallet(phone);
  await askForAccountKey(phone);
  await page.getByRole('button', { name: 'Back Up' }).click();
  await page.getByRole('button', { name: 'Show phrase' }).click();
  await passEducation(page);
  const { address } = mnemonicToAccount((await readPhrase(page)).join(' '));

  phone.prefer('app-lock-storage-v3', '{"state":{"timeout":"immediate"},"version":0}');
  device.finger = 'stranger';
  await open();
  const unlock = page.getByRole('button', { name: 'Unlock' });
  await unlock.waitFor();
  device.finger = 'owner';
  await unlock.click();
  await page.getByTestId(HOME).getByText(address.slice(0, 6)).waitFor();
}
