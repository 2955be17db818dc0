import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { setClockAhead } from './support/setClockAhead';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'a chat is pinned, muted, deleted and brought back, and a group is made once';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, context, standin, errors } = app;
  const { friend, live, chats, groups, desk } = standin.messaging;
  const button = (title: string | RegExp) => page.getByRole('button', { name: title });
  /** Opens what a long press on the chat offers. */
  const act = async (action: string, chat = /^Mei/) => {
    await button(chat).click({ delay: 600 });
    await button(action).click();
  };

  await setClockAhead(context, 3_600_000);
  await createWallet(app);
  const me = await openMessages(app);
  friend.write('Shall we go climbing?');
  await button('Mei, 1 unread message').waitFor();
  await page.getByText('Shall we go climbing?').waitFor();
  live.start(friend.person, 'Old songs');
  await button('Live notices, 1 unread').waitFor();

  await act('Pin');
  await until(() => chats.side(me, 'PERSON', friend.person.userId).pinned);
  await act('Delete chat');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete chat' }).click();
  await button('Undo').waitFor();
  equal(await button(/^Mei/).count(), 0);
  await button('Undo').click();
  await page.getByText('Shall we go climbing?').waitFor();

  const group = groups.create(friend.person, { name: 'Neighbours' });
  desk.join(me, group);
  await act('Mute', /^Neighbours/);
  await page.getByText('Chat muted').waitFor();
  equal(chats.side(me, 'GROUP', group.id).muted, true);

  standin.faults.add({ path: '*/im/groups', method: 'POST', loseAnswer: true, times: 1 });
  await button('Quick actions').click();
  await page.getByRole('menuitem', { name: 'New group' }).click();
  await page.getByLabel('Group name').fill('Climbing');
  await button('Create').click();
  await page.getByRole('alert').filter({ hasText: 'couldn’t be created' }).waitFor();
  await button('Create').dblclick({ delay: 60 });
  await page.waitForURL('**/im/groups/*');
  equal(groups.listOf(me).length, 2);
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
