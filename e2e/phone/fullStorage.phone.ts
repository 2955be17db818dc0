import { equal } from 'node:assert/strict';
import { draftTransfer } from '../support/draftTransfer';
import { until } from '../support/until';
import { PASSCODE } from '../support/wallet';
import type { Phone } from './support/Phone';
import { importPhrase } from './support/wallets';

export const name = 'with a full storage no payment leaves that the next start wouldn’t know of';

const SENDING = 'eth_sendRawTransaction';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, device, open } = phone;
  const sent = () => standin.requests.filter(({ body }) => body.includes(SENDING)).length;
  await importPhrase(phone);
  await page.getByTestId('asset-account-tab-onchain').click();
  await draftTransfer(page, 'BNB 2.5 ', '0.5');
  standin.conditions.holdMining();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await until(() => sent() === 1);

  const speedUp = async () => {
    await open('/pending-transactions');
    await page.getByRole('button', { name: 'Speed up' }).click();
    await page.getByRole('button', { name: 'Authorize' }).click();
    await page.getByLabel('Passcode', { exact: true }).fill(PASSCODE);
    await page.getByRole('button', { name: 'Confirm', exact: true }).click();
  };
  device.isSecureStoreFull = true;
  await speedUp();
  await page.getByText('try again').waitFor();
  equal(sent(), 1);
  device.isSecureStoreFull = false;
  await speedUp();
  await page.getByText('the faster transaction was sent').waitFor();
  equal(sent(), 2);
}
