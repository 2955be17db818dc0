import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';

export const name = 'a new phone shows the first screen';

export async function steps({ page, errors, open }: AppUnderTest): Promise<void> {
  await open();
  await page.waitForURL('**/create-or-import');
  // A face that doesn't tell its weight is drawn bolder than it is.
  const weights = await page.evaluate(() =>
    Array.from(document.fonts)
      .filter(({ family }) => family.includes('IBMPlexSans-Bold'))
      .map(({ weight }) => weight),
  );
  deepEqual(weights, ['700']);
  deepEqual(errors, []);
}
