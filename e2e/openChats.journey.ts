import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'people read and write in a chat, go to another one and back, and retry one that fails';

const HISTORY = '/wallet-app/v2/im/transport/messages/history';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { messaging, requests, faults } = standin;
  const { friend, people, groups, desk } = messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const write = async (text: string) => {
    await page.getByRole('textbox', { name: 'Message' }).fill(text);
    // Neither tap too many may reach what comes up under the finger.
    await button('Send').dblclick({ delay: 60 });
    equal(await button('Photo').count(), 0);
  };
  const lastWords = (where?: string) => friend.messages(where).at(-1)?.content.content;
  /** Of the chat with the friend. */
  const countLoads = () =>
    requests.filter(({ path, body }) => path === HISTORY && body.includes(friend.person.userId))
      .length;

  await createWallet(app);
  const user = await openMessages(app);
  friend.write('Are you coming?');
  await button('Mei, 1 unread message').click();
  await page.getByText('Are you coming?').last().waitFor();
  await write('On my way');
  await until(() => lastWords() === 'On my way');
  friend.write('Good!');
  await page.getByText('Good!').last().waitFor();
  await until(() => countLoads() === 1);

  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(user, group);
  friend.write('Welcome', { in: group.id });
  // The field of the first chat still holds the keyboard for a moment.
  await write('See you');
  await button('Back').dblclick({ delay: 60 });
  await button(/^Hikers/).click();
  await write('Hello all');
  await until(() => lastWords(group.id) === 'Hello all');
  await page.getByText('Welcome').last().waitFor();

  await button('Back').click();
  await button(/^Mei$/).waitFor();
  // The first chat is still mounted; what arrives there is unread until the user comes back.
  friend.write('Still there?');
  await button('Mei, 1 unread message').click();
  await page.getByText('Still there?').last().waitFor();
  await until(() => messaging.chats.side(user, 'PERSON', friend.person.userId).unread === 0);
  equal(countLoads(), 1);

  const stranger = people.add('Bo');
  faults.add({ path: HISTORY, delay: 60_000 });
  await page.goto(`/im/private/${stranger.userId}`);
  await page.getByText('Messages aren’t available').waitFor();
  faults.clear();
  await button('Try again').click();
  await page.getByText('You haven’t talked yet. Say hello.').waitFor();
  deepEqual(errors, []);
}
