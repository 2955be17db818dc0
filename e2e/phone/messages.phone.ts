import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name =
  'messages arrive over the phone’s own connection, also those of the time it was off, and stay on another phone until their user takes them back';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, open } = phone;
  const { chats, company, friend, realtime } = standin.messaging;
  const unread = (count: number) => page.getByRole('tab', { name: `Chats, ${count} unread` });
  // The libraries' loggers look for their settings there, and bear that it's missing.
  phone.expectFault('The phone has no localStorage');
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  const user = await waitForConnection(standin);
  friend.write('One');
  await unread(1).waitFor();

  phone.end();
  friend.write('Two');
  await open('/im');
  await unread(2).waitFor();

  const room = company.host('Songs by the sea', 'audio');
  const hearsComments = () => until(() => chats.rooms.listenersOf(room.id).has(user.userId));
  phone.followLink(`/im/live/${room.id}`);
  await page.getByText('Voice, on air').waitFor();
  realtime.kick();
  const notice = page.getByRole('button', { name: /^Your messages are open on another device/ });
  await notice.waitFor();
  // The other phone was in the room, too.
  company.leave(room, user);
  phone.leave();
  phone.comeBack();
  await hearsComments();
  await notice.waitFor();
  company.leave(room, user);
  await notice.click();
  await hearsComments();
  await waitForConnection(standin);
  await notice.waitFor({ state: 'detached' });
  company.comment(room, 'Hello again');
  await page.getByText('Hello again').waitFor();
}
