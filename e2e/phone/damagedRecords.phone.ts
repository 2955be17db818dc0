import { waitForConnection } from '../support/messaging';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'a damaged file of messaging’s records is replaced, and messages arrive again';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, device, open } = phone;
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);
  phone.end();
  device.replaceDatabase('/data/files/SQLite/zant_records.db', Buffer.alloc(8192, 'damaged'));
  standin.messaging.friend.write('One');
  await open('/im');
  await page.getByRole('tab', { name: 'Chats, 1 unread' }).waitFor();
}
