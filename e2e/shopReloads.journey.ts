import { deepEqual, equal, match } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { importPhrase, PASSCODE, PHRASE_ADDRESS } from './support/wallet';

export const name =
  'a shop that loads anew takes its payment sheet along, and the next payment is made once';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open, standin } = app;
  await importPhrase(app);
  const chain = await standin.chains.openFor(56, [PHRASE_ADDRESS]);
  const countPayments = () => chain.request('eth_getTransactionCount', [PHRASE_ADDRESS, 'pending']);
  await open(`/dapp-browser?url=${encodeURIComponent('https://shop.example/')}`);
  const shop = page.frameLocator('iframe');
  const press = (button: string) => shop.getByRole('button', { name: button, exact: true }).click();
  const sheet = page.getByTestId('dapp-confirm');
  const loadAnew = () => shop.locator('body').evaluate(() => window.location.reload());

  await press('Connect');
  await page.getByRole('dialog').getByRole('button', { name: 'Connect' }).click();
  await press('Send coins');
  await sheet.waitFor();
  await loadAnew();
  await sheet.waitFor({ state: 'detached' });
  equal(await countPayments(), '0x0');

  // The new page's own request has the way free.
  await press('Send coins');
  await sheet.click();
  await page.getByLabel('Enter your passcode').fill(PASSCODE);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  const answer = shop.getByRole('listitem').filter({ hasText: 'Send coins: ' });
  match(await answer.innerText(), /^Send coins: 0x[\da-f]{64}$/);
  equal(await countPayments(), '0x1');
  deepEqual(errors, []);
}
