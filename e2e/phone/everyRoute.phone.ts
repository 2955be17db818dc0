import type { Phone } from './support/Phone';
import { followLooks, openEveryRoute } from './support/routes';
import { importPhrase } from './support/wallets';

export const name = 'each screen opens with a wallet, light and dark';

export async function steps(phone: Phone): Promise<void> {
  followLooks(phone);
  await importPhrase(phone);
  await openEveryRoute(phone);
}
