import { deepEqual, equal } from 'node:assert/strict';
import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { hear, readScreen } from './support/talkBack';
import { createWallet } from './support/wallets';

export const name =
  'whoever only listens writes, hears the answer, and knows what has opened over the chat';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin } = phone;
  const { friend, groups, desk } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label });
  const field = page.getByLabel('Message', { exact: true });
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  const user = await waitForConnection(standin);
  await button('Quick actions').click();
  await hear(phone, 'Quick actions, heading');
  phone.pressBack();

  friend.write('Are you coming?');
  await button('Mei, 1 unread message').click();
  await until(() => readScreen(phone).some((stop) => stop.includes('Are you coming?')));
  await field.fill('On my way');
  await button('Send').click();
  await until(() => friend.messages().at(-1)?.content.content === 'On my way');
  phone.device.spoken.length = 0;
  friend.write('Good!');
  await hear(phone, 'Mei: Good!');
  deepEqual(phone.device.spoken, []);
  phone.pressBack();

  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(user, group);
  friend.write('In the valley', { in: group.id });
  await button('Hikers, 1 unread message').click();
  await field.waitFor();
  await button('Switch topic').first().click();
  await hear(phone, 'Topics, heading');
  const isAtField = () => readScreen(phone).some((stop) => stop.startsWith('Message'));
  equal(isAtField(), false);
  phone.pressBack();
  await until(isAtField);
  await button('Switch topic').first().click();
  await hear(phone, 'Topics, heading');
  phone.followLink('/im/contacts');
  await button('Hide topics').first().waitFor({ state: 'detached' });
}
