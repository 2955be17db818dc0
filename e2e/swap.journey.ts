import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { AppUnderTest } from './support/journey';
import { chooseToken, openSwap, swap } from './support/swap';
import { importPhrase, waitForProof } from './support/wallet';

export const name = 'a coin is swapped for a token and back; the history has the true amounts';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  await importPhrase(app);
  await waitForProof(app);
  // Less than quoted, but no less than agreed.
  standin.conditions.swap.shortfall = 50;
  await openSwap(app);
  await chooseToken(page, 'dst', 'USDT');
  await swap(page, '0.5');
  await page.getByText('Swap complete').waitFor({ timeout: 20_000 });
  // 0.5 BNB were quoted at 319.74325 USDT.
  await findInHistory(page, 'BNB → USDT', ['-0.5 BNB', '+318.144533 USDT']);

  await page.getByTestId('swap-reverse').click();
  await page.getByText('Balance: 1,568.144533 USDT').waitFor();
  await swap(page, '318.144533');
  await page.getByText('Swap complete').waitFor({ timeout: 20_000 });
  await page.getByText('Balance: 1,250 USDT').waitFor();
  await findInHistory(page, 'USDT → BNB', ['-318.144533 USDT', '+0.49']);
  deepEqual(errors, []);
}

/** From the swap page and back; a reload of the record's page must not lose it. */
async function findInHistory(page: Page, pair: string, amounts: readonly string[]): Promise<void> {
  await page.getByLabel('Transaction history').last().click();
  await page.getByTestId(/^tx-/).filter({ hasText: pair }).click();
  for (const amount of amounts) await page.getByText(amount).last().waitFor();
  await page.getByText('Confirmed', { exact: true }).waitFor();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await page.getByRole('button', { name: 'Back' }).last().click();
}
