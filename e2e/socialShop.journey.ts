import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { sign } from './support/security';
import { createWallet, waitForProof } from './support/wallet';

export const name =
  'points are bought and spent once though requests and answers are lost, and others see what is worn';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { money, friend } = standin.messaging;
  const button = (label: string | RegExp) =>
    page.getByRole('button', { name: label, exact: true }).last();

  await createWallet(app);
  await waitForProof(app);
  const user = await openMessages(app);
  money.wallets.give(user, 'USDT', '25.00');
  const points = money.shop.accountOf(user);

  await open('/im/profile');
  await button(/^Social wallet · /).click();
  await button('Open the social wallet').click();
  await sign(page);
  await button('Shop').click();
  await button(/^Moon frame/).click();
  await button('Get points').click();
  standin.faults.add({ path: '*/shop/topups', loseAnswer: true, times: 1 });
  await button('Pay 10.00 USDT').click();
  await sign(page);
  await button('Check the result').click();
  await page.getByText('Your points are here').waitFor();
  equal(money.wallets.of(user).available('USDT'), 1500n);

  await button('Back').click();
  standin.faults.add({ path: '*/shop/purchases', status: 0, times: 1 });
  await button('Buy for 300 points').click();
  await button('Send it again').click();
  await button('Wear').click();
  await button('In use').waitFor();
  equal(points.total, 700n);
  deepEqual(money.shop.appearanceOf(user), { frame: 'shop.frame.moon.v1' });

  await button('Back').click();
  await button('Invitation code').click();
  await page.getByRole('radio', { name: '88', exact: true }).click();
  await button('Find codes').click();
  await button('Choose').click();
  await page.getByRole('checkbox').click();
  await button('Pay 200 points').click();
  await page.getByText('Your code has changed').waitFor();
  await page.getByText(user.publicUid).first().waitFor();
  equal(points.total, 500n);
  await open('/im/social/shop-ledger');
  await page.getByText('Invitation code bought').waitFor();

  money.shop.wear(friend.person, 'island');
  friend.write('Look!');
  await open('/im');
  await page.locator('img[src*="frame-island"]').first().waitFor();
  deepEqual(
    errors.filter((error) => !/net::|status of 404/.test(error)),
    [],
  );
}
