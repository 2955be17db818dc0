import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'people write on after they follow or are answered, keep quiet hours, and see what goes on in a group';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, relationships, postman, groups, desk, announcements, contexts, pins } =
    standin.messaging;
  const { person } = friend;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = page.getByRole('textbox', { name: 'Message' });
  const write = async (text: string, where?: string) => {
    await field.fill(text);
    await button('Send').click();
    await until(() => friend.messages(where).at(-1)?.content.content === text);
  };

  await createWallet(app);
  const user = await openMessages(app);
  friend.write('Hello');
  await button('Mei, 1 unread message').click();
  await page.getByText('Hello').last().waitFor();
  relationships.unfollow(person, user);
  relationships.unfollow(user, person);
  postman.announcePrivateChange(user);
  await page.getByText('3 more messages until you follow each other.').waitFor();
  for (const text of ['One', 'Two', 'Three']) await write(text);
  await page.getByText('Follow them to start talking.').waitFor();
  relationships.follow(user, person);
  postman.announcePrivateChange(user);
  for (const text of ['Four', 'Five', 'Six']) await write(text);
  await page.getByText('Follow each other to go on writing.').waitFor();
  friend.write('Now I answer');
  await write('Seven');
  await button('Back').click();

  const group = groups.create(person, { name: 'Hikers' });
  const where = group.id;
  desk.join(user, group);
  desk.setRole(person, group, user, 'admin', ['content']);
  const pinned = friend.write('The way up', { in: where });
  pins.pin(group, person, pinned.messageId, pinned.sentAt);
  const expiresAt = new Date(Date.now() + 3_600_000).toISOString();
  const news = { title: 'Sunday', content: 'We meet at nine', status: 'active', expiresAt };
  announcements.add(group, news);
  await button(/^Hikers/).click();
  await button('Group announcements: Sunday · We meet at nine').waitFor();
  await button('View pinned message').waitFor();
  await button('Unpin').click();
  await button('View pinned message').waitFor({ state: 'hidden' });

  await button('Back').click();
  friend.write('Mind the dog', { in: where, mentions: [user.userId] });
  for (let count = 1; count <= 14; count += 1) friend.write(`Step ${count}`, { in: where });
  await button(/^Hikers, 1\d unread messages/).click();
  await button('You were mentioned (1)').click();
  await page.getByText('Mind the dog').last().waitFor();
  await button('You were mentioned (1)').waitFor({ state: 'hidden' });

  const keepQuiet = (enabled: boolean) => {
    const muteSchedule = { enabled, startMinute: 1, endMinute: 0 };
    contexts.changeSettings(group, person, { muteSchedule });
    desk.announce(group, ['info']);
  };
  keepQuiet(true);
  await page.getByText(/^Quiet /).waitFor();
  keepQuiet(false);
  await write('Good morning', where);
  desk.mute(person, group, user, Infinity);
  await page.getByText('You are muted in this group').waitFor();
  desk.mute(person, group, user, 0);
  await write('Free again', where);
  deepEqual(errors, []);
}
