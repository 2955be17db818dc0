import { deepEqual, equal, match } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'people look through the social hub, invite others and wear another frame';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { campaign, neighbours, people } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label }).last();

  await createWallet(app);
  const user = await openMessages(app);
  neighbours.follow(people.add('Cy'), user);
  campaign.credit(user, 7);
  standin.faults.add({ path: '*/social/status', status: 503, times: 1 });
  await open('/im/social');
  await button(/Try again$/).click();
  await button('Followers, 2').waitFor();
  await page.getByText(/^(Online|Offline)$/).waitFor();

  await button('Invitations, 7').click();
  await page.getByText('43 more for “Host of 50”').waitFor();
  const shared: string[] = [];
  await page.exposeFunction('keepShared', ({ text = '' }: ShareData) => shared.push(text));
  await page.evaluate('navigator.share = keepShared');
  await button(/^Invite friends/).click();
  await until(() => shared.length === 1);
  match(shared.join(), new RegExp(user.publicUid));

  await button('Back').click();
  await button(/^Avatar frame/).click();
  await button(/^Host of 5,/).click();
  await page.locator('[aria-selected=true]', { hasText: 'Host of 5' }).waitFor();
  equal(campaign.wornBy(user), 'invite-5');
  deepEqual(
    errors.filter((error) => !error.includes('503')),
    [],
  );
}
