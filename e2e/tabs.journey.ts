import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { createWallet } from './support/wallet';

export const name = 'every tab and mode opens, and the way back leads home';
export const deployment = 'both';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open } = app;
  // What is unread there follows the title.
  const tab = (title: string) => page.getByRole('tab', { name: new RegExp(`^${title}(,|$)`) });
  const isAt = (path: string) => page.waitForURL((url) => url.pathname === path);

  await createWallet(app);
  for (const [title, path] of [
    ['Events', '/tab-slot-1'],
    ['Ticket', '/tab-slot-2'],
    ['Discover', '/discover'],
    ['Me', '/config'],
  ] as const) {
    await tab(title).click();
    await isAt(path);
  }

  // The other tabs lie underneath, and no key gets there.
  await page.getByLabel('Enter a dapp address').focus();
  equal(await page.locator('input:focus').count(), 0);

  // Each mode remembers where it was left.
  await tab('Social').click();
  await isAt('/im');
  await tab('Contacts').click();
  await isAt('/im/contacts');
  await tab('Wallet').click();
  await isAt('/config');
  await tab('Social').click();
  await isAt('/im/contacts');

  // A page that was opened from outside has nothing behind it.
  await open('/config/wallet-management');
  await page.getByRole('button', { name: 'Back' }).click();
  await isAt('/home');
  await tab('Discover').click();
  await isAt('/discover');
}
