import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'the back key leaves a page that a link to another one led to';

export async function steps(phone: Phone): Promise<void> {
  const { page, open } = phone;
  await createWallet(phone);
  const form = page.getByLabel('Email');
  for (const follow of [phone.followLink.bind(phone), open]) {
    await follow('/im/social/email');
    await form.first().waitFor();
    phone.pressBack();
    await form.first().waitFor({ state: 'detached' });
    await page.getByRole('tab', { name: 'Chats' }).waitFor();
  }
}
