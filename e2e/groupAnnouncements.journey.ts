import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'announcements are written once, put in order and deleted, and the group keeps its name';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { groups, announcements } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const write = async (title: string, text: string) => {
    await button('Publish announcement').first().click();
    await page.getByRole('textbox', { name: 'Title' }).fill(title);
    await page.getByRole('textbox', { name: 'Text' }).fill(text);
    await button('1 day').click();
    await button('Publish announcement').last().click();
    await page.getByRole('textbox', { name: 'Title' }).waitFor({ state: 'hidden' });
  };

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(user, { name: 'Hikers' });
  group.announcement = 'Mind the dog';
  const titles = () => announcements.listOf(group).map(({ title }) => title);

  await open(`/im/groups/${group.id}/announcements`);
  await page.getByText('Mind the dog').waitFor();
  group.terms.name = 'Climbers';
  await button('Delete announcement').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete announcement' }).click();
  await page.getByText('No announcements').waitFor();
  deepEqual([group.terms.name, group.announcement], ['Climbers', '']);

  const path = '*/groups/announcements';
  standin.faults.add({ path, method: 'POST', loseAnswer: true, times: 1 });
  await write('Sunday', 'We meet at nine');
  await write('Monday', 'We rest');
  deepEqual(titles(), ['Sunday', 'Monday']);
  await button('Move up').click();
  await until(() => titles()[0] === 'Monday');

  await button(/^Sunday, /).click();
  await page.getByRole('heading', { name: 'Sunday' }).waitFor();
  await button('Back').click();
  await button('Delete announcement').last().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete announcement' }).click();
  await page.getByText('Announcement deleted').waitFor();
  equal(titles().join(), 'Monday');
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
