import type { Phone } from './support/Phone';
import { followLooks, openEveryRoute } from './support/routes';

export const name = 'each screen opens without a wallet, light and dark';

export async function steps(phone: Phone): Promise<void> {
  followLooks(phone);
  await openEveryRoute(phone);
}
