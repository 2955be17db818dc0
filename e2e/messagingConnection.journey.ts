import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name =
  'messages arrive by themselves after every outage, and by a press after a second login';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const { friend, realtime } = standin.messaging;
  const chats = (unread: number) =>
    page.getByRole('tab', { name: `Chats, ${unread} unread`, exact: true });
  const outage = { path: '/wallet-app/*', status: 0 };

  await createWallet(app);
  await openMessages(app);
  friend.write('One');
  await chats(1).waitFor();

  standin.faults.add(outage);
  realtime.endLeases();
  realtime.close();
  await page.getByRole('heading', { name: 'Connecting' }).waitFor();
  friend.write('Two');
  standin.faults.clear();
  await chats(2).waitFor();

  realtime.kick();
  const notice = page.getByRole('button', { name: /^Your messages are open on another device/ });
  await notice.waitFor();
  friend.write('Three');
  await notice.click();
  await chats(3).waitFor();

  standin.faults.add(outage);
  await open('/im');
  await page.getByText('Messages aren’t available').waitFor();
  friend.write('Four');
  standin.faults.clear();
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await chats(4).waitFor();
}
