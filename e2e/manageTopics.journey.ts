import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet } from './support/wallet';

export const name =
  'a manager creates a topic whose answer is lost, and orders topics while somebody else does';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { groups, desk, friend, topics } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = (label: string) => page.getByRole('textbox', { name: label, exact: true });

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(user, group);
  group.appoint(group.requireMember(user.userId), 'owner');
  const title = { titleId: 'a'.repeat(32), name: 'Guide', color: 'blue', sortOrder: 0 };
  group.titles.push(title);
  const openDirectory = async () => {
    await button(/^Hikers/)
      .first()
      .click();
    await button(/Switch topic/)
      .first()
      .click();
    await button('Manage topics').click();
  };
  const places = ['Choose a country', 'Choose a state or province', 'Choose a city'];

  await openDirectory();
  await button('New topic').click();
  await field('Name').fill(' Huts ');
  for (const [index, place] of [/Germany/, /Bavaria/, /Munich/].entries()) {
    await button(places[index] ?? '').click();
    await button(place).click();
  }
  await page.getByRole('radio', { name: 'By title' }).press('Space');
  await page.getByRole('checkbox', { name: 'Guide' }).first().click();
  standin.faults.add({ path: '*/topics', method: 'POST', loseAnswer: true, times: 1 });
  await button('Save').click();
  await page.getByText('hasn’t been confirmed yet').waitFor();

  await open('/im');
  await openDirectory();
  await button('New topic').click();
  await page.getByText('hasn’t been confirmed yet').waitFor();
  equal(await field('Name').inputValue(), 'Huts');
  await button('Save').click();
  await page.getByText('New topic').waitFor({ state: 'hidden' });
  const [huts, ...others] = topics.listOf(group);
  equal(others.length, 0);
  equal(huts?.profile.region.cityName, 'Munich');
  deepEqual(huts?.access.post.titleIds, [title.titleId]);
  await button('Back').last().click();
  await page.waitForURL((url) => url.pathname === '/im');

  const [maps, news] = ['Maps', 'News'].map((name) => topics.create(group, user, { title: name }));
  if (!huts || !maps || !news) throw new Error('There are no topics');
  await openDirectory();
  await button('Change the order of the topics').click();
  await button('Move “News” up').click();
  topics.reorder(group, [maps.id, huts.id]);
  await button('Done').click();
  await page.getByText('Somebody else changed the order').waitFor();
  await button('Try again').click();
  await button('Change the order of the topics').waitFor();
  deepEqual(topics.listOf(group), [huts, news, maps]);
  deepEqual(
    errors.filter((error) => !/net::|status of 409/.test(error)),
    [],
  );
}
