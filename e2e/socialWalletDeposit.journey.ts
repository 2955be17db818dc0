import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { sign } from './support/security';
import { createWallet, waitForProof } from './support/wallet';

export const name =
  'the social wallet is filled with USDT and BNB, each paid once though a request is lost and the app ends';
export const deployment = 'open';

const USDT = '0x55d398326f99059fF775485246999027B3197955';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { wallets, deposits } = standin.messaging.money;
  const button = (label: string | RegExp) =>
    page.getByRole('button', { name: label, exact: true }).last();
  const field = (label: string) => page.getByRole('textbox', { name: label, exact: true }).last();
  const openWallet = async () => {
    await page.getByRole('button', { name: 'Quick actions' }).click();
    await page.getByText('Social wallet').last().click();
  };

  await createWallet(app);
  await waitForProof(app);
  const user = await openMessages(app);
  await openWallet();
  await button('Open the wallet').click();
  await sign(page);
  await button('Deposit').click();
  await field('Amount').fill('12.5');
  await button('See the fee').click();
  standin.faults.add({ path: '*/bind', status: 0, times: 1 });
  await button('Agree and pay').click();
  await sign(page);
  await button('Continue').click();
  await page.getByText('It has arrived').waitFor();
  equal(wallets.of(user).available('USDT'), 1250n);

  standin.conditions.holdMining();
  await page.getByRole('radio', { name: 'BNB', exact: true }).last().click();
  await field('Amount').fill('0.1');
  await button('See the fee').click();
  await button('Agree and pay').click();
  await sign(page);
  await page.getByText('The payment is on its way').waitFor();
  await open('/im');
  await openWallet();
  await button('Deposit').click();
  await button('Continue').click();
  await page.getByText('The payment is on its way').waitFor();
  standin.conditions.releaseMining();
  await button('Refresh').click();
  await page.getByText('It has arrived').waitFor();

  const [{ payer = '' } = {}] = deposits.list;
  const node = await standin.chains.openFor(56, []);
  const sent = (await node.history.transactionsOf(payer)).filter(({ from }) => from === payer);
  equal(sent.length, 2);
  equal(
    (await node.history.transfersOf(payer, USDT)).filter(({ from }) => from === payer).length,
    1,
  );
  await button('Back').click();
  await button(/^Wallet activity/).click();
  await page.getByText('0.100000 BNB').waitFor();
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
