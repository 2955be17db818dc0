import { equal } from 'node:assert/strict';
import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name =
  'a lost answer, messages that show nothing and a way back into a group neither hide nor double a word';

const SEND = '/wallet-app/v2/im/transport/messages/send';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, open } = phone;
  const { friend, groups, desk, realtime } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const arrivals = () =>
    friend.messages().filter(({ content }) => content.content === 'Once').length;
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  const user = await waitForConnection(standin);

  phone.end();
  friend.write('Before the blanks');
  for (let count = 1; count <= 20; count += 1) friend.write(' ');
  await open('/im');
  await button(/^Mei/).click();
  await page.getByText('Before the blanks').last().waitFor();

  realtime.fallSilent();
  standin.faults.add({ path: SEND, loseAnswer: true, times: 1 });
  await page.getByLabel('Message', { exact: true }).fill('Once');
  await button('Send').click();
  await until(() => arrivals() === 1);
  await page.getByText('The message couldn’t be sent').waitFor();
  await button('Send').click();
  await page.getByText('The message couldn’t be sent').waitFor({ state: 'detached' });
  equal(arrivals(), 1);
  realtime.speak();
  realtime.close();

  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(user, group);
  friend.write('Hello', { in: group.id });
  phone.pressBack();
  await button(/^Hikers/).click();
  await page.getByText('Hello', { exact: true }).last().waitFor();
  desk.leave(user, group);
  friend.write('Meanwhile', { in: group.id });
  desk.admit(user, group);
  await page.getByText('Meanwhile', { exact: true }).last().waitFor();
}
