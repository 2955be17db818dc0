import type { Phone } from './support/Phone';
import { createWallet, HOME } from './support/wallets';

export const name = 'a tapped notification brings the app back, or starts it, at its screen';

export async function steps(phone: Phone): Promise<void> {
  const { page } = phone;
  await createWallet(phone);
  const welcome = { messageCode: 'welcome' };
  const messages = page.getByText('Message Center');

  phone.leave();
  phone.tapNotification(welcome);
  await messages.waitFor();
  phone.pressBack();
  await page.getByTestId(HOME).waitFor();

  phone.end();
  phone.tapNotification(welcome);
  await messages.waitFor();
  phone.pressBack();
  await page.getByTestId(HOME).waitFor();
}
