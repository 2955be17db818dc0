import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet } from './support/wallet';

export const name =
  'whoever makes a wallet is in messaging without another step, though the answer gets lost';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const proof = '/wallet-app/v1/im/identity/complete';
  standin.faults.add({ path: proof, loseAnswer: true, times: 1 });
  await createWallet(app);
  const me = await openMessages(app);
  equal(await page.getByRole('dialog').count(), 0);
  equal(standin.messaging.identities.walletsOf(me).length, 1);
}
