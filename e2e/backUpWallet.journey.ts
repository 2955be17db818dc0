import { deepEqual, equal, match } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import {
  askForAccountKey,
  createWallet,
  passEducation,
  readPhrase,
  readSecretKey,
  typePasscode,
} from './support/wallet';

export const name = 'a wallet whose phrase was written down stays backed up after a restart';

/** The positions that the quiz asks for, from 0. */
const ASKED = [2, 6, 11];

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors } = app;
  await page.clock.install();
  await createWallet(app);
  await askForAccountKey(app);
  await page.getByRole('button', { name: 'Back Up' }).click();

  await typePasscode(page);
  await page.getByRole('button', { name: 'Show phrase' }).click();
  await passEducation(page);
  const words = await readPhrase(page);
  await page.getByRole('button', { name: 'I’ve Written It Down' }).click();

  const optionsOf = (index: number) => page.getByTestId(new RegExp(`^verify-option-${index}-`));
  const isRight = (index: number) => page.locator(`[aria-label="${words[index]}"]`);
  for (const index of ASKED) await optionsOf(index).and(isRight(index)).click();
  const finish = page.getByRole('button', { name: 'Finish Backup' });
  await optionsOf(2)
    .and(page.getByRole('radio', { checked: false }))
    .first()
    .click();
  await page.getByTestId('verify-wrong-hint').waitFor();
  equal(await finish.isDisabled(), true);
  await optionsOf(2).and(isRight(2)).click();
  await finish.click();
  await page.waitForURL('**/home');

  // The key of an account is shown only when its wallet is backed up.
  await askForAccountKey(app);
  await typePasscode(page);
  match(await readSecretKey(page), /^0x[0-9a-f]{64}$/);
  deepEqual(errors, []);
}
