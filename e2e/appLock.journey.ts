import { equal } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { addAuthenticator } from './support/authenticator';
import type { AppUnderTest } from './support/journey';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name = 'the lock covers an open sheet until its owner returns, also over a restart';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open } = app;
  await page.clock.install();
  await createWallet(app);
  await page.evaluate(() =>
    localStorage.setItem('zanthorel/app-lock-storage-v3', '{"state":{"timeout":"1m"},"version":0}'),
  );
  const owner = await addAuthenticator(page);
  await open('/record');
  await page.getByRole('button', { name: 'Select network' }).click();
  const network = page.getByRole('button', { name: 'Ethereum' });
  await network.waitFor();

  await leaveFor(page, 59_000);
  equal(await isWithinReach(page, 'Ethereum'), true);

  await owner.recognise(false);
  await leaveFor(page, 60_000);
  const unlock = page.getByRole('button', { name: 'Unlock' });
  await unlock.waitFor();
  equal(await isWithinReach(page, 'Ethereum'), false);
  await page.keyboard.press('Escape');

  await owner.recognise(true);
  await unlock.click();
  await unlock.waitFor({ state: 'detached' });
  await network.click();
  await network.waitFor({ state: 'detached' });

  await owner.recognise(false);
  await leaveFor(page, 60_000);
  await unlock.waitFor();
  await open();
  await unlock.waitFor();
}

/** Another app comes to the front for a while. */
async function leaveFor(page: Page, milliseconds: number): Promise<void> {
  await setVisibility(page, 'hidden');
  await page.getByText('Hidden for your privacy').waitFor();
  await page.clock.fastForward(milliseconds);
  await setVisibility(page, 'visible');
}

/** Whether a press on the text would arrive there. */
async function isWithinReach(page: Page, text: string): Promise<boolean> {
  return page
    .getByText(text, { exact: true })
    .last()
    .click({ trial: true, timeout: 1000 })
    .then(
      () => true,
      () => false,
    );
}
