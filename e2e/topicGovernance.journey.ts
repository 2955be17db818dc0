import { deepEqual, equal } from 'node:assert/strict';
import { DAY } from '../tools/standin/messaging/governance/GroupLife';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet, PASSCODE } from './support/wallet';

export const name =
  'an owner archives, deletes and restores a topic and appoints a moderator; a moderator changes a topic as long as they may';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { groups, desk, friend, topics, governance } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label, exact: true });
  const field = (label: string) => page.getByRole('textbox', { name: label, exact: true });
  const dialog = page.getByRole('dialog');
  const agree = async (label: string) => {
    await button(label).click();
    await dialog.getByRole('button', { name: label }).click();
  };
  const sign = async (pin: string) => {
    await dialog.getByRole('textbox').fill(pin);
    await dialog.getByRole('button', { name: 'Confirm' }).click();
  };

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(user, { name: 'Hikers' });
  desk.join(friend.person, group);
  const maps = topics.create(group, user, { title: 'Maps' });
  await open(`/im/groups/${group.id}/topics/${maps.id}/settings`);

  await field('Description').fill('Where to go');
  await button('Device security').click();
  await page.waitForURL('**/governance-security');
  await button('Back').last().click();
  await button('Archive').waitFor();
  equal(await field('Description').inputValue(), 'Where to go');

  await agree('Archive');
  await agree('Reopen');
  await field('To delete it, type “Maps”').fill('Maps');
  standin.faults.add({ path: '*/governance/delete', loseAnswer: true, times: 1 });
  await agree('Delete');
  await sign('000000');
  await dialog.getByText('4 tries left').waitFor();
  await sign(PASSCODE);
  await button('Submit it again').click();
  await sign(PASSCODE);
  await button('Cancel the deletion').waitFor();
  equal(maps.status, 'deleting');
  governance.pass(DAY);
  await open(`/im/groups/${group.id}/topics/${maps.id}/settings`);
  await agree('Restore');
  await sign(PASSCODE);
  await button('Archive').waitFor();
  equal(maps.status, 'active');

  const member = field('Find a member of the group').last();
  await member.fill('mei');
  await button('Search members').last().click();
  await button(/^Mei/).click();
  await agree('Appoint as moderator');
  await button(/appointed by/).waitFor();
  equal(maps.moderators[0]?.person, friend.person);

  const others = groups.create(friend.person, { name: 'Readers' });
  desk.join(user, others);
  const books = topics.create(others, friend.person, { title: 'Books' });
  const appointedBy = friend.person;
  const capabilities = ['content', 'profile'];
  const right = { person: user, capabilities, active: true, appointedBy, appointedAt: 0 };
  books.moderators.push(right);
  await open(`/im/groups/${others.id}/topics/${books.id}/settings`);
  await field('Name').fill('Novels');
  right.active = false;
  await button('Save').click();
  await page.getByText('you have no access to it').waitFor();
  equal(books.title, 'Books');
  right.active = true;
  await button('Save').click();
  await page.waitForURL((url) => url.pathname === `/im/groups/${others.id}`);
  equal(books.title, 'Novels');
  deepEqual(
    errors.filter((error) => !/net::|status of 40[34]/.test(error)),
    [],
  );
}
