import { deepEqual } from 'node:assert/strict';
import { createImQrCode } from '../im/model/imQrCode';
import type { Group, GroupTerms } from '../tools/standin/messaging/groups/Group';
import type { AppUnderTest } from './support/journey';
import { openMessages, waitForConnection } from './support/messaging';
import { createWallet } from './support/wallet';

export const name = 'people get into a group at once, after an approval and by invitation, or not';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, groups, desk, admissions } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const create = (name: string, joinPolicy: GroupTerms['joinPolicy']) =>
    groups.create(friend.person, { name, joinPolicy });
  /** As whoever scans the group's code or follows its link. */
  const find = async (group: Group) => {
    const code = createImQrCode({ kind: 'group', groupId: group.id });
    await open(code.replace('zant-wallet:/', ''));
    await page.getByText(group.terms.name).first().waitFor();
  };
  const decide = (group: Group, isApproved: boolean) => {
    const [request] = admissions.waitingFor(group);
    desk.decide(friend.person, request?.requestId, isApproved);
  };
  const isIn = (group: Group) => page.waitForURL(`**/im/groups/${group.id}`);

  await createWallet(app);
  const user = await openMessages(app);
  await button(/^Join · /)
    .first()
    .click();
  await page.waitForURL('**/im/groups/*');

  const hikers = create('Hikers', 'open');
  desk.holdsJoins = true;
  await find(hikers);
  await waitForConnection(standin);
  await button('Join').click();
  await button('Joining…').waitFor();
  desk.finishJoins();
  await isIn(hikers);

  const climbers = create('Climbers', 'approval');
  await find(climbers);
  await button('Ask to join').click();
  await button('Waiting for approval').waitFor();
  decide(climbers, true);
  await button('Refresh status').click();
  await button('Open chat').click();
  await isIn(climbers);

  const divers = create('Divers', 'invite');
  await find(divers);
  await button('By invitation only').waitFor();
  desk.invite(friend.person, divers, user);
  await button('Group requests').click();
  await button('Accept Divers').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Accept' }).click();
  await isIn(divers);

  const skaters = create('Skaters', 'approval');
  await find(skaters);
  await button('Ask to join').click();
  await button('Waiting for approval').waitFor();
  decide(skaters, false);
  await button('Group requests').click();
  await button(/Skaters.*Declined/).waitFor();
  deepEqual(errors, []);
}
