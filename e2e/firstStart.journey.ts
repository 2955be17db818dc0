import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';

export const name = 'a new phone shows the first screen';

export async function steps({ page, errors, open }: AppUnderTest): Promise<void> {
  await open();
  await page.waitForURL('**/create-or-import');
  deepEqual(errors, []);
}
