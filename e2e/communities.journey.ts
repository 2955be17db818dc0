import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'an owner makes a group a community, people talk and discuss there, and articles come out though an answer is lost and somebody else was faster';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, groups, desk, communities } = standin.messaging;
  const { person } = friend;
  const button = (label: string | RegExp) =>
    page.getByRole('button', { name: label, exact: true }).last();
  const field = (label: string | RegExp) => page.getByRole('textbox', { name: label }).last();
  const back = () => button('Back').click();

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(person, { name: 'Hikers' });
  desk.join(user, group);
  group.appoint(group.requireMember(user.userId), 'owner');
  const createChannel = async (title: string, kind: string) => {
    await button('New channel').click();
    await field('Name').fill(title);
    await page.getByRole('radio', { name: kind, exact: true }).click();
    await button('Save').click();
  };

  await open('/im/communities');
  await button('Turn a group into a community').click();
  await button('Hikers').click();
  await createChannel('Talk', 'Chat');
  await button('Open the chat').click();
  await field('Write a message').fill('Hello all');
  await button('Send').click();
  const [talk] = communities.channels;
  await until(() => talk?.topic.talk.messages.length === 1);
  await back();
  await back();

  await createChannel('Help', 'Forum');
  await button('New topic').click();
  await field('Title').fill('Which boots?');
  await field('Text').fill('For snow');
  await field(/^Tags/).fill('gear, winter，');
  await button('New topic').click();
  await page.waitForURL((url) => url.pathname.includes('/threads/h'));
  const [boots] = communities.threads;
  deepEqual(boots?.tags, ['gear', 'winter']);
  boots?.talk.write(person, 'High ones');
  await page.getByText('High ones').waitFor();
  await field('Write a message').fill('Thanks');
  await button('Send').click();
  await until(() => boots?.talk.messages.at(-1)?.content.content === 'Thanks');
  await button('Lock').click();
  await page.getByText('Locked').waitFor();
  await back();
  await back();

  await createChannel('News', 'Articles');
  await button('Write an article').click();
  await field('Title').fill('The new hut');
  await field('Text').fill('It opens in May');
  standin.faults.add({ path: '*/articles', method: 'POST', loseAnswer: true, times: 1 });
  await button('Save draft').click();
  await button('Submit it again').waitFor();

  await open('/im/communities');
  await button('Unsent items').click();
  await button(/^New article/).click();
  await button('Submit it again').click();
  await button('Publish').waitFor();
  const [hut, ...others] = communities.articles;
  equal(others.length, 0);
  hut?.revisions.push({ title: 'A new hut', body: 'Soon', status: 'draft' });
  await field('Text').fill('It opens in June');
  await button('Publish').click();
  await button('See the newest version').click();
  await page.getByText('A new hut').waitFor();
  await button('Keep what I wrote and replace it').click();
  await button('Publish').click();
  await button('Withdraw').waitFor();
  deepEqual(hut?.revisions.at(-1), {
    title: 'The new hut',
    body: 'It opens in June',
    status: 'published',
  });
  deepEqual(
    errors.filter((error) => !/net::|status of 409/.test(error)),
    [],
  );
}
