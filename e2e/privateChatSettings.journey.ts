import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'somebody gets a name of the user’s own, is blocked for a while and recommended';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { chats, contactNotes, friend, people, relationships } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const toggle = (label: string) => page.getByRole('switch', { name: label });
  const confirm = (label: string) =>
    page.getByRole('dialog').getByRole('button', { name: label, exact: true }).click();
  const openSettings = () => button('Chat settings').click();

  await createWallet(app);
  const user = await openMessages(app);
  const mei = friend.person;
  const ana = people.add('Ana');
  relationships.follow(user, ana);
  friend.write('Hello');

  await button(/^Mei/).click();
  await openSettings();
  await button(/^Name and tags/).click();
  await page.getByLabel('Your name for them').fill('Big sister');
  await page.getByLabel('Tags', { exact: true }).fill('family, Berlin，family');
  await button('Save').click();
  await button(/family、Berlin/).waitFor();
  deepEqual(contactNotes.listOf(user)[0]?.tags, ['family', 'Berlin']);
  await button('Back').click();
  await page.getByRole('heading', { name: 'Big sister' }).waitFor();
  await app.open('/im');
  await button(/^Big sister/).click();

  await openSettings();
  const side = chats.side(user, 'PERSON', mei.userId);
  await toggle('Pin to top').click();
  await until(() => side.pinned);
  await toggle('Do not disturb').click();
  await button('Clear my chat history').click();
  await confirm('Clear my chat history');
  await until(() => side.messages.length === 0);

  // The user doesn't wait for the answer, and looks back at once.
  standin.faults.add({ path: '*/social/block', delay: 1500, times: 1 });
  await toggle('Block').click();
  await confirm('Block');
  await button('Back').click();
  await until(() => relationships.blocks(user, mei));
  await page.getByText('one of you has blocked the other').waitFor();
  await openSettings();
  await toggle('Block').and(page.locator('[aria-checked=true]')).click();
  await confirm('Unblock');
  await until(() => !relationships.blocks(user, mei));
  await button('Follow').waitFor();

  await button('Recommend to a friend').click();
  await button('Ana').click();
  await button('Send').click();
  await page.waitForURL((url) => url.pathname === `/im/private/${ana.userId}`);
  const [card] = chats.side(ana, 'PERSON', user.userId).messages;
  // The name that the user has given stays with them.
  equal(JSON.stringify(card?.content).includes('Big sister'), false);

  await page.getByText('Contact', { exact: true }).last().click();
  await page.waitForURL((url) => url.pathname === `/im/social/user/${mei.userId}`);
  await button('Your name for them: Big sister').waitFor();

  deepEqual(errors, []);
}
