import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name =
  'damaged files of messaging’s records and history are replaced: messages arrive again, and a chat can be cleared';

const FOLDER = '/data/files/SQLite';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, device, open } = phone;
  const { chats, friend } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  const user = await waitForConnection(standin);
  phone.end();
  for (const file of ['zant_records', 'zant_im_history']) {
    device.replaceDatabase(`${FOLDER}/${file}.db`, Buffer.alloc(8192, 'damaged'));
  }
  friend.write('One');
  await open('/im');
  await page.getByRole('tab', { name: 'Chats, 1 unread' }).waitFor();

  await button(/^Mei/).click();
  await page.getByText('One').last().waitFor();
  await button('Chat settings').click();
  await button('Clear my chat history').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Clear my chat history' }).click();
  await until(() => chats.side(user, 'PERSON', friend.person.userId).messages.length === 0);
  phone.pressBack();
  await page.getByText('One').last().waitFor({ state: 'detached' });
}
