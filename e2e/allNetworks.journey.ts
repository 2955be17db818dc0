import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { importPhrase } from './support/wallet';

export const name = 'all networks together show what lies on those that were never opened';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors } = app;
  await importPhrase(app);
  await page.getByTestId('asset-account-tab-onchain').click();
  await page.getByRole('button', { name: 'BNB 2.5 ' }).waitFor();
  await page.getByTestId('asset-summary-network-select').click();
  await page.getByText('All networks').click();

  // Each network's node starts with its first question.
  const ownCoin = page.getByRole('button', { name: 'ETH 2.5 ' });
  await ownCoin.first().waitFor({ timeout: 60_000 });
  await ownCoin.nth(1).waitFor({ timeout: 60_000 });
  const tops = await page
    .getByRole('button', { name: /^\w+ [\d.,]+ / })
    .evaluateAll((rows) =>
      rows.map((row) => row.getBoundingClientRect().top).sort((a, b) => a - b),
    );
  const steps = tops.slice(1).map((top, index) => Math.round(top - (tops[index] ?? 0)));
  deepEqual([...new Set(steps)], [76], 'the page shows between two rows');
  deepEqual(errors, []);
}
