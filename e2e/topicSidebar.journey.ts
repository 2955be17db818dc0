import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'somebody finds a topic beside the group’s chat, joins it, sees its people, pins it and leaves it';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, groups, desk, topics } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(user, group);
  topics.create(group, friend.person, { title: 'Tours', categoryName: 'Outside' });
  const huts = topics.create(group, friend.person, { title: 'Huts' });

  await app.open(`/im/groups/${group.id}`);
  await button(/Switch topic/)
    .first()
    .click();
  await button('Outside').click();
  await button('Tours').waitFor({ state: 'hidden' });
  await button('Huts').click();
  await button('Join').click();
  await until(() => huts.members.has(user));

  await button(/^Members/).click();
  await page.getByText('Members (2)').waitFor();
  await page.getByText('Me', { exact: true }).waitFor();
  await button('Close').last().click();

  await button('Topic details').click();
  await button('Pin for me').click();
  await button('Unpin').waitFor();
  await button('Close').last().click();
  await button(/Switch topic/)
    .first()
    .click();
  await button('Huts, pinned for you').waitFor();
  await button('Outside').click();
  await button('Tours').waitFor();

  await button('Hide topics').last().click();
  await button('Topic details').click();
  await button('Leave topic').click();
  await until(() => !huts.members.has(user));
  // What is being read of the topic then is refused.
  deepEqual(
    errors.filter((error) => !/403/.test(error)),
    [],
  );
}
