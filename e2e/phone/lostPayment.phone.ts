import { equal } from 'node:assert/strict';
import { draftTransfer } from '../support/draftTransfer';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { importPhrase } from './support/wallets';

export const name = 'a payment whose answer is lost as the app ends is sent once and told rightly';

const SENDING = 'eth_sendRawTransaction';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, open } = phone;
  await importPhrase(phone);
  await page.getByTestId('asset-account-tab-onchain').click();
  await draftTransfer(page, 'BNB 2.5 ', '0.5');

  standin.conditions.holdMining();
  standin.faults.add({ path: '/rpc/*', asking: SENDING, loseAnswer: true, times: 1 });
  await page.getByRole('button', { name: 'Confirm' }).click();
  const sent = () => standin.requests.filter(({ body }) => body.includes(SENDING));
  await until(() => sent().length > 0);
  phone.end();

  await open('/pending-transactions');
  const pending = page.getByText('1 pending transaction');
  await pending.waitFor();
  await page.getByText('0.5 BNB').waitFor();
  standin.conditions.releaseMining();
  await page.getByRole('button', { name: 'Refresh' }).click();
  await pending.waitFor({ state: 'detached' });
  equal(new Set(sent().map(({ body }) => JSON.parse(body).params[0])).size, 1);
}
