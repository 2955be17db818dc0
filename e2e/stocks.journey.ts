import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { setVisibility } from './support/visibility';
import { createWallet, waitForProof } from './support/wallet';

export const name = 'the stock page opens for a proved wallet, is kept, and follows the app';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open, standin, errors } = app;
  const stocks = page.frameLocator('iframe');
  const signedIn = stocks.getByText(/^Signed in as /);
  const countLaunches = () =>
    standin.requests.filter(({ path }) => path.endsWith('/pelvastra/launch')).length;
  const openMode = (title: string) => page.getByRole('tab', { name: title, exact: true }).click();

  await createWallet(app);
  await waitForProof(app);
  await openMode('Stocks');
  await signedIn.waitFor();
  await stocks.locator('html[data-zanthorel-theme=dark]').waitFor();

  // A look at the wallet, at another app and at another theme keeps the page.
  await openMode('Wallet');
  await openMode('Stocks');
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await page.getByRole('button', { name: 'Light', exact: true }).click();
  await stocks.locator('html[data-zanthorel-theme=light]').waitFor();
  equal(await signedIn.isVisible(), true);
  equal(countLaunches(), 1);

  standin.conditions.stocks.launch = 'account_required';
  await open('/stocks');
  await page.getByText("Your stock account isn't ready yet").waitFor();
  standin.conditions.stocks.launch = 'page';
  await page.getByRole('button', { name: 'Set up the account' }).click();
  await signedIn.waitFor();
  deepEqual(errors, []);
}
