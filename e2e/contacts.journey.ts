import { deepEqual } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name =
  'people see who follows them and who would like to be a friend, also after an outage';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { people, relationships, applications, neighbours } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });

  await createWallet(app);
  const user = await openMessages(app);
  for (let count = 1; count <= 45; count += 1) {
    const stranger = people.add(`Stranger ${count}`);
    relationships.follow(stranger, user);
    relationships.block(user, stranger);
  }
  const [ana, bo, cy] = [people.add('Ana'), people.add('Bo'), people.add('Cy')];
  applications.apply(ana, user, 'We met at the fair');
  applications.apply(bo, user, 'Buy my coins');
  neighbours.follow(cy, user);

  await page.getByRole('tab', { name: /^Contacts/ }).click();
  await button('Profile of Mei').waitFor();
  await button(/^New followers/).click();
  await button('Profile of Cy').waitFor();
  standin.faults.add({ path: '*/friend-applications/decision', loseAnswer: true, times: 1 });
  await button('Accept Ana').click();
  await button('Profile of Ana').waitFor();
  await button('Decline Bo').click();
  await button('Decline Bo').waitFor({ state: 'hidden' });
  await until(() => relationships.areFriends(user, ana) && applications.waitingFor(user) === 0);

  await button('Follow back').click();
  await until(() => relationships.areFriends(user, cy));

  standin.faults.add({ path: '/wallet-app/*', status: 0 });
  for (const path of ['/im/social/following', '/im/groups', '/im/contacts']) {
    await open(path);
    await page.getByText('We couldn’t check your messaging account').last().waitFor();
  }
  standin.faults.clear();
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await button('Profile of Ana').waitFor();
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
