import { equal, ok } from 'node:assert/strict';
import { setTimeout as wait } from 'node:timers/promises';
import type { AppUnderTest } from './support/journey';
import { createWallet } from './support/wallet';

export const name = 'the app signs in once, over restarts, and not again when it is refused';

const PROFILE = '/wallet-app/v1/client/profile';
const SIGN_IN = '/wallet-app/v1/auth/session';

export async function steps(app: AppUnderTest): Promise<void> {
  const { open, page, standin } = app;
  const count = (path: string) => standin.requests.filter((item) => item.path === path).length;
  const waitForProfile = async (seen: number) => {
    for (let tries = 0; count(PROFILE) <= seen; tries += 1) {
      ok(tries < 100, 'the app never told the server of itself');
      await wait(100);
    }
  };

  await createWallet(app);
  await waitForProfile(0);
  equal(count(SIGN_IN), 1);

  const beforeRestart = count(PROFILE);
  await open();
  await waitForProfile(beforeRestart);
  equal(count(SIGN_IN), 1);

  standin.faults.add({
    path: PROFILE,
    status: 403,
    body: { success: false, error: { code: 50001, message: 'Device disabled' } },
  });
  const beforeRefusal = count(PROFILE);
  await open();
  await waitForProfile(beforeRefusal);
  await wait(500);
  standin.requests.length = 0;
  await open();
  await wait(1000);
  equal(standin.requests.filter(({ path }) => path.startsWith('/wallet-app/')).length, 0);
  await page.waitForURL('**/home');
}
