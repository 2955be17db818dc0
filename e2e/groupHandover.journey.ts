import { deepEqual, equal } from 'node:assert/strict';
import { DAY } from '../tools/standin/messaging/governance/GroupLife';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet, PASSCODE } from './support/wallet';

export const name =
  'an owner hands one group over, closes another, and follows what becomes of them';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, groups, desk, governance } = standin.messaging;
  const { person } = friend;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const dialog = page.getByRole('dialog');
  const sign = async () => {
    await dialog.getByRole('textbox').fill(PASSCODE);
    await dialog.getByRole('button', { name: 'Confirm' }).click();
  };

  await createWallet(app);
  const user = await openMessages(app);
  const [hikers, readers] = ['Hikers', 'Readers'].map((name) => groups.create(user, { name }));
  if (!hikers || !readers) throw new Error('There are no groups');
  desk.join(person, hikers);
  desk.setRole(user, hikers, person, 'admin', ['members']);

  await open(`/im/groups/${hikers.id}/governance`);
  await button('Transfer ownership').click();
  await page.getByRole('textbox', { name: 'Find the new owner' }).fill('mei');
  await button(/^Mei/).click();
  await button('Send the invitation').click();
  standin.faults.add({ path: '*/ownership-transfers', loseAnswer: true, times: 1 });
  await dialog.getByRole('button', { name: 'Send the invitation' }).click();
  await sign();
  await page.getByText('Waiting to be accepted').first().waitFor();
  const offer = governance.lifeOf(hikers).current;
  if (!offer) throw new Error('Nobody was asked');
  governance.accept(person, offer, offer.version);
  governance.pass(DAY);
  equal(hikers.requireMember(person.userId).role, 'owner');

  await open(`/im/groups/${readers.id}/governance`);
  await button('Close group').click();
  const start = button('Start closing the group');
  await page.getByRole('textbox', { name: 'Reason' }).fill('Nobody reads');
  await page.getByRole('textbox', { name: /^Type the group number/ }).fill(`${readers.number} `);
  await button('I know what this does').click();
  equal(await start.isDisabled(), true);
  await page.getByRole('textbox', { name: /^Type the group number/ }).fill(readers.number);
  await start.click();
  await sign();
  await page.getByText('Scheduled').first().waitFor();
  governance.pass(DAY);

  await open('/im');
  await button('Quick actions').click();
  await page.getByText('Closed groups').click();
  await button('Read the messages').waitFor();
  await button('Details').click();
  await page.getByText('Closed', { exact: true }).last().waitFor();
  await open('/im');
  await button('Quick actions').click();
  await page.getByText('Group notices').click();
  const unread = button(/Readers.*New$/);
  await unread.nth(1).waitFor();
  await unread.first().click();
  await page.getByText('Group governance').waitFor();
  await page.goBack();
  await unread.nth(1).waitFor({ state: 'detached' });
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
