import type { Phone } from './support/Phone';
import { createWallet, HOME } from './support/wallets';

export const name = 'the app hides when it is left, locks after a minute, and follows a link later';

export async function steps(phone: Phone): Promise<void> {
  const { page, device } = phone;
  phone.prefer('app-lock-storage-v3', '{"state":{"timeout":"1m"},"version":0}');
  await createWallet(phone);
  const cover = page.getByText('Hidden for your privacy');
  const unlock = page.getByRole('button', { name: 'Unlock' });

  phone.leave();
  await cover.waitFor();
  await page.clock.runFor(59_000);
  phone.comeBack();
  await cover.waitFor({ state: 'detached' });
  await page.getByTestId(HOME).waitFor();

  phone.leave();
  await page.clock.runFor(61_000);
  device.finger = 'stranger';
  phone.comeBack();
  phone.followLink('/config/wallet-management');
  await unlock.waitFor();
  device.finger = 'owner';
  await unlock.click();
  await page.getByTestId(/^account-/).waitFor();

  phone.pressBack();
  await page.getByTestId(HOME).waitFor();
}
