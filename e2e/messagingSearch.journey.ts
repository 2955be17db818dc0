import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'people, groups and old messages are found, and lead where they stand';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, people, groups, relationships } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = page.getByRole('textbox', { name: 'Search' }).last();
  const countOf = (path: string) =>
    standin.requests.filter((request) => request.path.endsWith(path)).length;

  await createWallet(app);
  const user = await openMessages(app);
  friend.write('The pineapple is ripe', { in: user.userId });
  for (let count = 1; count <= 60; count += 1) friend.write(`Note ${count}`, { in: user.userId });
  const ana = people.add('Ana Costa');

  // After a restart the phone holds the latest messages only.
  await open('/im');
  await button('Search').first().click();
  await field.pressSequentially('pineapple', { delay: 20 });
  // The phone may find it before it has asked the service.
  await until(() => countOf('/transport/messages/search') > 0);
  await button(/^Mei The pineapple/).click();
  await page.waitForURL('**/im/private/**');
  await page.getByText('The pineapple is ripe').last().waitFor();
  equal(countOf('/transport/messages/search'), 1);
  equal(countOf('/directory/search'), 0);
  await page.goBack();

  // Nobody knows her here: only the directory does.
  for (const sought of ['Ana Cos', ana.publicUid.toLowerCase(), ana.address.slice(0, 10)]) {
    await field.fill(sought);
    await field.press('Enter');
    await button('Ana Costa').first().waitFor();
  }
  await button('Follow Ana Costa').click();
  await button('Following Ana Costa').waitFor();
  equal(relationships.follows(user, ana), true);
  await button('Following Ana Costa').click();
  await button('Stop following').click();
  await button('Follow Ana Costa').waitFor();
  equal(relationships.follows(user, ana), false);

  const hikers = groups.create(friend.person, { name: 'Hikers of the north' });
  await field.fill('hikers');
  await page.getByRole('radio', { name: 'Find groups' }).click();
  await button('Join Hikers of the north').click();
  await page.waitForURL(`**/im/groups/${hikers.id}`);
  deepEqual(errors, []);
}
