import type { AppUnderTest } from './support/journey';
import { createWallet } from './support/wallet';

export const name = 'a wallet opens while the server is down';

export async function steps(app: AppUnderTest): Promise<void> {
  app.standin.faults.add({ path: '*', status: 0 });
  await createWallet(app);
  await app.open();
  await app.page.waitForURL('**/home');
}
