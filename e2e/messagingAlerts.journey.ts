import { deepEqual } from 'node:assert/strict';
import { readAlerts, recordAlerts, tapLatestAlert } from './support/alerts';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet } from './support/wallet';

export const name = 'whoever writes is told of by name and counted everywhere, once';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, groups, desk, chats, realtime } = standin.messaging;
  const tab = (title: string) => page.getByRole('tab', { name: title, exact: true });

  await recordAlerts(app);
  await createWallet(app);
  const me = await openMessages(app);
  // The welcome of the message center.
  await tab('Social, 1 unread').waitFor();
  realtime.repeat();
  friend.write('Hello');
  await tab('Chats, 1 unread').waitFor();
  await tab('Social, 2 unread').waitFor();

  const group = groups.create(friend.person, { name: 'Climbing' });
  desk.join(me, group);
  chats.side(me, 'GROUP', group.id).muted = true;
  friend.write('To the rocks!', { in: group.id });
  await tab('Chats, 2 unread').waitFor();
  const alerts = await readAlerts(page);
  deepEqual(
    alerts.map(({ title, body }) => [title, body.endsWith('Hello')]),
    [['Mei', true]],
  );

  await open('/home');
  await tab('Social, 3 unread').waitFor();
  await openMessages(app);
  await tab('Wallet').click();
  friend.write('Where are you?');
  await tab('Social, 4 unread').waitFor();
  await tapLatestAlert(page);
  await page.waitForURL(`**/im/private/${friend.person.userId}*`);
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await page.waitForURL((url) => url.pathname === '/im');
  deepEqual(errors, []);
}
