import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'a bad network, messages that show nothing and a way back into a group neither hide nor double a word';

const SEND = '/wallet-app/v2/im/transport/messages/send';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, groups, desk, realtime } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = page.getByRole('textbox', { name: 'Message' });
  const arrivals = (text: string) =>
    friend.messages().filter(({ content }) => content.content === text).length;
  const fieldHolds = async (text: string) => {
    while ((await field.inputValue()) !== text) await page.waitForTimeout(50);
  };
  await createWallet(app);
  const user = await openMessages(app);

  for (let count = 1; count <= 40; count += 1) friend.write(`Note ${count}`);
  for (let count = 1; count <= 20; count += 1) friend.write(' ');
  await page.reload();
  await button(/^Mei/).click();
  await page.getByText('Note 40', { exact: true }).last().waitFor();

  /** The service takes the text, and nobody here hears of that. */
  const sendUnheard = async (text: string) => {
    realtime.fallSilent();
    standin.faults.add({ path: SEND, loseAnswer: true, times: 1 });
    await field.fill(text);
    await button('Send').click();
    await until(() => arrivals(text) === 1);
    await fieldHolds(text);
  };
  await sendUnheard('Once');
  await button('Send').click();
  await fieldHolds('');
  await sendUnheard('By itself');
  realtime.speak();
  realtime.close();
  await fieldHolds('');
  deepEqual([arrivals('Once'), arrivals('By itself')], [1, 1]);

  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(user, group);
  friend.write('Before', { in: group.id });
  await button('Back').click();
  await button(/^Hikers/).click();
  await page.getByText('Before', { exact: true }).last().waitFor();
  desk.leave(user, group);
  await page.getByText('You have no access to this group').waitFor();
  friend.write('Meanwhile', { in: group.id });
  desk.admit(user, group);
  await page.getByText('Meanwhile', { exact: true }).last().waitFor();
  await field.waitFor();
  equal(errors.filter((error) => !error.includes('Failed to load')).length, 0);
}
