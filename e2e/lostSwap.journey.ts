import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { chooseToken, openSwap, swap } from './support/swap';
import { importPhrase, waitForProof } from './support/wallet';

export const name =
  'a swap whose answer is lost is found again after a reload, and never made twice';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  await importPhrase(app);
  await waitForProof(app);
  await openSwap(app);
  await chooseToken(page, 'dst', 'USDT');
  standin.conditions.holdMining();
  const lost = { path: '/rpc/evm/56', asking: 'eth_sendRawTransaction', loseAnswer: true };
  standin.faults.add({ ...lost, times: 1 });
  await swap(page, '0.5');
  const warning = page.getByText('Check it before you swap again');
  await warning.waitFor();

  await page.reload();
  await warning.waitFor();
  await page.getByRole('button', { name: 'Waiting for confirmation' }).waitFor();
  standin.conditions.releaseMining();
  await page.getByText('Balance: 1.9999').waitFor({ timeout: 20_000 });
  await page.getByLabel('Transaction history').last().click();
  const row = page.getByTestId(/^tx-/).filter({ hasText: 'BNB → USDT' });
  await row.filter({ hasNotText: 'Pending' }).click();
  await page.getByText('+319.74325 USDT').waitFor();
  await page.reload();
  await page.getByText('+319.74325 USDT').waitFor();
  // The lost answer itself.
  deepEqual(errors, ['console: Failed to load resource: net::ERR_EMPTY_RESPONSE']);
}
