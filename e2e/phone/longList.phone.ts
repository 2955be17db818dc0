import type { Phone } from './support/Phone';
import { importPhrase } from './support/wallets';

export const name = 'a long list draws its rows';

export async function steps(phone: Phone): Promise<void> {
  const { page, device, open } = phone;
  await importPhrase(phone);
  device.heights.push({ testId: /^(select|manage)-token-/, height: 72 });
  await open('/token/management');
  await page
    .getByTestId(/^manage-token-/)
    .nth(3)
    .waitFor();
  await open('/select-token');
  await page
    .getByTestId(/^select-token-/)
    .nth(3)
    .waitFor();
}
