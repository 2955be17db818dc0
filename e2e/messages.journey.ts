import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'messages stay read whatever happens to the answer; pushes can be turned off';

const READ_WELCOME = '/wallet-app/v1/messages/welcome/read';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open, standin, context } = app;
  await createWallet(app);
  const unread = page.getByTestId('message-unread');
  const welcome = page.getByRole('button', { name: 'Welcome to Zanthorel' });

  await open('/config/messages');
  await unread.waitFor();
  await context.setOffline(true);
  const refused = page.waitForEvent('requestfailed', (request) =>
    request.url().includes(READ_WELCOME),
  );
  await welcome.click();
  await refused;
  await unread.waitFor();
  await context.setOffline(false);
  standin.faults.add({ path: READ_WELCOME, loseAnswer: true, times: 1 });
  await welcome.click();
  await until(() => standin.requests.some(({ path }) => path === READ_WELCOME));
  await unread.waitFor({ state: 'detached' });
  await open('/config/messages');
  await welcome.waitFor();
  equal(await unread.count(), 0);

  const pushes = page.getByRole('switch', { name: 'Push notifications' });
  await pushes.and(page.locator('[aria-checked=true]')).click();
  await pushes.and(page.locator('[aria-checked=false]')).waitFor();
  await until(() => standin.clients.pushToken === null);
  await pushes.click();
  await pushes.and(page.locator('[aria-checked=true]')).waitFor();
  await until(() => standin.clients.pushToken !== null);

  Object.assign(standin.conditions.package, { offer: 'optional' });
  await open('/config/messages');
  const later = page.getByRole('button', { name: 'Later' });
  await later.click();
  await page.getByRole('button', { name: 'New version available' }).click();
  await later.click();
  await later.waitFor({ state: 'detached' });
  await until(() => standin.clients.events.some(({ name }) => name === 'message_opened'));
}
