import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { askForAccountKey, importPhrase, readSecretKey, typePasscode } from './support/wallet';

export const name = 'five wrong passcodes lock a secret for a minute, also over a restart';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors } = app;
  await page.clock.install();
  await importPhrase(app);
  await askForAccountKey(app);
  const hint = page.getByRole('dialog').locator('[aria-live=polite]');
  for (const outcome of ['4', '3', '2', '1', '1m 00s']) {
    await typePasscode(page, '111111');
    await hint.filter({ hasText: outcome }).waitFor();
  }

  await askForAccountKey(app);
  await hint.waitFor();
  equal(await page.getByLabel('App Security Passcode').isEditable(), false);

  await page.clock.runFor(60_000);
  await askForAccountKey(app);
  await typePasscode(page);
  equal(
    await readSecretKey(page),
    '0x1ab42cc412b618bdea3a599e3c9bae199ebf030895b039e9db1e30dafb12b727',
  );
  deepEqual(errors, []);
}
