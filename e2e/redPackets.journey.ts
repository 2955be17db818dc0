import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { sign } from './support/security';
import { setVisibility } from './support/visibility';
import { createWallet, waitForProof } from './support/wallet';

export const name =
  'people open each other’s red packets, and send theirs once, though they think again, look elsewhere and lose an answer';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { money, friend } = standin.messaging;
  const { packets, wallets } = money;
  const button = (label: string | RegExp) =>
    page.getByRole('button', { name: label, exact: true }).last();
  const field = (label: string) => page.getByRole('textbox', { name: label, exact: true }).last();

  await createWallet(app);
  await waitForProof(app);
  const user = await openMessages(app);
  packets.give(friend.person, user.userId, { blessing: 'For tea', password: 'moon' });
  await button(/^Mei/).click();
  // At once: the chat has yet to hear whether there are red packets.
  await page.getByText('For tea').last().click();
  await field('Password of the packet').fill('sun');
  await button('Open').click();
  await page.getByText('The password is wrong.').waitFor();
  await field('Password of the packet').fill('moon');
  await button('Open').click();
  await page.getByText('Your share').first().waitFor();
  equal(wallets.of(user).available('USDT'), 500n);
  await button('Close').click();

  // Another app is looked at while a packet opens: it is open on the return, and nothing has failed.
  packets.give(friend.person, user.userId, { blessing: 'For cake' });
  await page.getByText('For cake').last().click();
  standin.faults.add({ path: '*/claim', delay: 1500, times: 1 });
  await button('Open').click();
  await setVisibility(page, 'hidden');
  await page.waitForTimeout(2500);
  await setVisibility(page, 'visible');
  await page.getByText('Your share').first().waitFor();
  equal(await page.getByRole('alert').filter({ hasText: 'have changed' }).count(), 0);
  equal(wallets.of(user).available('USDT'), 1000n);
  await button('Close').click();

  wallets.give(user, 'USDT', '10');
  await button('Attachments and more').click();
  await button('Red packet').click();
  await button('Open the wallet').click();
  await button('Open the wallet').click();
  await sign(page);
  await button('Deposit').waitFor();
  await button('Red packet').click();
  await field('Amount').fill('4');
  await button('Next').click();
  await button('Send the red packet').click();
  await page.getByRole('button', { name: 'Close', disabled: false }).last().click();
  await button('Back').click();
  await field('Amount').fill('3');
  await button('Next').click();
  standin.faults.add({ path: '*/im/red-packets', method: 'POST', loseAnswer: true, times: 1 });
  await button('Send the red packet').click();
  await sign(page);
  await button('Check now').click();
  await button('Take the rest back').waitFor();
  const sent = packets.list.filter(({ sender }) => sender === user);
  deepEqual(
    sent.map(({ terms }) => terms.units),
    [300n],
  );
  for (const packet of sent) packets.claim(friend.person, packet);
  await button('Refresh').click();
  await page.getByText('All taken').waitFor();
  deepEqual(
    errors.filter((error) => !/net::|status of 400/.test(error)),
    [],
  );
}
