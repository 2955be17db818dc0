import { deepEqual, equal, match, ok } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { AppUnderTest } from './support/journey';
import { importPhrase, PASSCODE, PHRASE_ADDRESS } from './support/wallet';

export const name =
  'a dapp is connected, gets a signature and a payment on another chain, and is disconnected';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open, standin } = app;
  await importPhrase(app);
  // Accounts get their coins when somebody first looks at them there.
  await standin.chains.openFor(1, [PHRASE_ADDRESS]);
  await open('/discover');
  await page.getByLabel('Enter a dapp address').fill('dapp.example');
  await page.keyboard.press('Enter');
  await page.getByText('Risk statement').click();
  await page.getByRole('button', { name: 'I understand and agree' }).click();
  await page.getByRole('button', { name: 'Go to dapp.example' }).click();
  const dapp = page.frameLocator('iframe');
  const ask = (request: string) => dapp.getByRole('button', { name: request, exact: true }).click();
  /** The newest line that the page wrote. */
  const answer = async (request: string) => {
    const line = dapp
      .getByRole('listitem')
      .filter({ hasText: `${request}: ` })
      .first();
    return (await line.innerText()).slice(request.length + 2);
  };

  await ask('Connect');
  await page.getByRole('dialog').getByRole('button', { name: 'Connect' }).click();
  equal(await answer('Connect'), JSON.stringify([PHRASE_ADDRESS]));
  await ask('Switch to Ethereum');
  await page.getByText('Account 1').click();
  equal(await answer('Switch to Ethereum'), 'done');
  // A page that loses its account for a moment signs its user out.
  equal(await dapp.getByText('accountsChanged: []').count(), 0);

  await ask('Sign text');
  await page.getByText('Hello from the dapp').waitFor();
  await confirm(page);
  await dapp.getByText('Sign text: 0x').waitFor();
  await ask('Sign typed data');
  // Its name is longer than the screen is wide.
  const buyer = await page.getByText(PHRASE_ADDRESS, { exact: true }).boundingBox();
  ok(buyer && buyer.width > 200 && buyer.x + buyer.width <= (page.viewportSize()?.width ?? 0));
  await page.getByRole('button', { name: 'Reject' }).click();
  await ask('Send coins');
  await page.getByText('0.001', { exact: true }).waitFor();
  // Keys go to the prompt, and afterwards to the page again.
  await page.locator('[role=dialog] [role=heading]:focus').waitFor();
  await confirm(page);
  await page.waitForFunction(() => document.activeElement?.tagName === 'IFRAME');
  const hash = await answer('Send coins');
  match(hash, /^0x/);

  await page.getByRole('button', { name: 'More' }).click();
  await page.getByText('Disconnect', { exact: true }).click();
  await dapp.getByText('accountsChanged: []').waitFor();
  await open('/record');
  await page
    .getByTestId(/^tx-/)
    .filter({ hasText: hash.slice(0, 10) })
    .click();
  await page.getByText('Transaction hash').waitFor();
  deepEqual(errors, []);
}

async function confirm(page: Page): Promise<void> {
  await page.getByTestId('dapp-confirm').click();
  await page.getByLabel('Enter your passcode').fill(PASSCODE);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
}
