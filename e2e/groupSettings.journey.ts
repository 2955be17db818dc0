import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'an owner runs a group, and an administrator sees what others change and loses a right on the way';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, groups, desk, people } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const toggle = (label: string) => page.getByRole('switch', { name: label, exact: true });
  const exactly = (label: string) => page.getByRole('button', { name: label, exact: true });

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(user, { name: 'Hikers' });
  const [ann, ben] = ['Ann', 'Ben'].map((nickname) => people.add(nickname));
  if (!ann || !ben) throw new Error('Nobody joined');
  for (const person of [ann, ben]) desk.join(person, group);

  await open(`/im/groups/${group.id}/settings`);
  await button(/^Group name/).click();
  await page.getByRole('textbox', { name: 'Group name' }).fill('Climbers');
  await exactly('Save').click();
  await button(/^Group name.*Climbers/).waitFor();
  equal(group.terms.name, 'Climbers');
  const opening = page.waitForEvent('filechooser');
  await button(/^Group picture/).click();
  const picture = { name: 'hill.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await (await opening).setFiles(picture);
  await until(() => group.portraitUri !== '');
  await toggle('Mute all members').click();
  await toggle('Only administrators invite').click();
  await until(() => group.muteAll && group.rules.managerInvitesOnly);
  equal(group.terms.name, 'Climbers');

  await exactly('Administrators').click();
  await exactly('Make administrator').first().click();
  await toggle('Messages').click();
  await toggle('Invitations').click();
  standin.faults.add({ path: '*/group-members/role', loseAnswer: true, times: 1 });
  await exactly('Save rights').click();
  await until(() => group.members.get(ann.userId)?.role === 'admin');
  await page.getByRole('alert').last().waitFor();
  await exactly('Save rights').click();
  await exactly('Save rights').waitFor({ state: 'hidden' });
  deepEqual(group.members.get(ann.userId)?.capabilities, ['content', 'invites']);
  await exactly('Close').last().click();

  await button(/^See all/).click();
  const mute = exactly('Mute').last();
  await mute.click();
  await button('Mute: 1 hour').click();
  await page.getByText('Muted', { exact: true }).waitFor();
  await exactly('Unmute').click();
  await exactly('Unmute').last().click();
  await page.getByText('Muted', { exact: true }).waitFor({ state: 'hidden' });
  await exactly('Close').last().click();
  await exactly('Remove').click();
  await exactly('Remove from group').last().click();
  await exactly('Remove').last().click();
  await until(() => !group.members.has(ben.userId));

  const other = groups.create(friend.person, { name: 'Neighbours' });
  desk.join(user, other);
  desk.setRole(friend.person, other, user, 'admin', ['content']);
  await open(`/im/groups/${other.id}/settings`);
  await toggle('Mute all members').waitFor();
  equal(await toggle('Only administrators invite').count(), 0);
  other.terms.name = 'Ridge walkers';
  desk.announce(other, ['info']);
  await page.getByText('Ridge walkers').last().waitFor();
  Object.assign(other.members.get(user.userId) ?? {}, { capabilities: [] });
  await toggle('Mute all members').click();
  await page.getByText('Not allowed in this group').waitFor();
  await toggle('Mute all members').waitFor({ state: 'hidden' });
  equal(other.muteAll, false);
  await button('Back').click();
  await button(/^Ridge walkers/).waitFor();
  deepEqual(
    errors.filter((error) => !/403|net::/.test(error)),
    [],
  );
}
