import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'messages go on arriving after a look into a live room during a reconnection';

/** As long as the app's first lease lasts, and more. */
const LEASE = 360_000;
const LONGEST_RETRY = 30_000;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const { friend, live, realtime } = standin.messaging;
  await page.clock.install();
  await createWallet(app);
  const { userId } = await openMessages(app);
  live.start(friend.person, 'Songs');
  await page.getByRole('tab', { name: /^Live/ }).click();
  const room = page.getByRole('button', { name: /^Songs · / });
  await room.waitFor();

  standin.conditions.setClock(Date.now() + LEASE);
  await page.clock.fastForward(LEASE);
  standin.faults.add({ path: '*/transport/session', status: 0 });
  realtime.close();
  await until(() => !realtime.isConnected(userId));
  // The more attempts have failed, the longer the app waits before the next one.
  for (let attempt = 0; attempt < 8; attempt += 1) {
    const asked = page.waitForRequest('**/transport/session');
    await page.clock.fastForward(LONGEST_RETRY);
    await asked;
  }
  standin.faults.clear();
  await room.click();
  await page.getByRole('button', { name: 'Room tools' }).waitFor();
  await until(() => realtime.isConnected(userId));
  friend.write('One');
  await page.goBack();
  await page.getByRole('tab', { name: 'Chats, 1 unread', exact: true }).waitFor();
}
