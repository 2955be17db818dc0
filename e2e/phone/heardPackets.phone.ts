import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import { waitForProof } from '../support/wallet';
import type { Phone } from './support/Phone';
import { hear, readScreen } from './support/talkBack';
import { createWallet } from './support/wallets';

export const name =
  'whoever only listens knows what was written last, allows a request and learns what a red packet held';
export const deployment = 'open';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin } = phone;
  const { friend, people, money } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label, exact: true });
  const isRead = (stop: RegExp) => until(() => readScreen(phone).some((text) => stop.test(text)));
  await createWallet(phone);
  await waitForProof(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  const user = await waitForConnection(standin);

  friend.write('May I ask something?', { as: people.add('Ana') });
  await isRead(/^Ana, 1 unread message, May I ask something\?, .+, button$/);
  phone.followLink('/im/requests');
  await page.getByRole('button', { name: 'Allow chat' }).click();
  await hear(phone, 'There are no requests here');

  phone.followLink('/im/search/friends');
  await page.getByLabel('Search', { exact: true }).last().fill('zzz');
  await hear(phone, 'Nothing found');

  money.packets.give(friend.person, user.userId, { blessing: 'For tea' });
  phone.followLink(`/im/private/${friend.person.userId}`);
  await button('Open the red packet').click();
  await button('Open').click();
  await hear(phone, 'Your share, 5.00, USDT');
}
