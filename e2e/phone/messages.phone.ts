import { waitForConnection } from '../support/messaging';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name =
  'messages arrive over the phone’s own connection, also those of the time it was off';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, open } = phone;
  const { friend } = standin.messaging;
  const unread = (count: number) => page.getByRole('tab', { name: `Chats, ${count} unread` });
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);
  friend.write('One');
  await unread(1).waitFor();

  phone.end();
  friend.write('Two');
  await open('/im');
  await unread(2).waitFor();
}
