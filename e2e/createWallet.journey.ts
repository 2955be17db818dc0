import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { createWallet } from './support/wallet';

export const name = 'a new wallet is there after a restart';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open } = app;
  await createWallet(app);
  await open();
  await page.waitForURL('**/home');
  deepEqual(errors, []);
}
