import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'people read and write in a chat, and the back key leads to the list';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin } = phone;
  const { friend } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label });
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);
  friend.write('Are you coming?');
  await button('Mei, 1 unread message').click();
  await page.getByLabel('Message', { exact: true }).fill('On my way');
  await button('Send').click();
  await until(() => friend.messages().at(-1)?.content.content === 'On my way');
  friend.write('Good!');
  await page.getByText('Good!').last().waitFor();

  phone.pressBack();
  await page.getByRole('button', { name: 'Mei', exact: true }).click();
  await page.getByText('On my way').last().waitFor();
}
