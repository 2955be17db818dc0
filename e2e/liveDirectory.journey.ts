import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name =
  'people find who is on air, make one room whatever gets lost, and read what they were told';

const LONG_NAME = 'The hikers of the northern hills and lakes';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, people, groups, live, liveInbox } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const alert = (text: string) => page.getByRole('alert').filter({ hasText: text });

  await createWallet(app);
  const user = await openMessages(app);
  groups.create(user, { name: LONG_NAME.slice(0, 40) });
  live.start(friend.person, 'Old songs').audience = { active: 8, viewers: 7 };
  live.start(friend.person, 'New songs');
  live.create(people.add('Ana'), { name: 'Night talk', categoryId: 'talk' });

  await page.getByRole('tab', { name: /^Live/ }).click();
  await button(/^Old songs · .* · 7 viewers$/).waitFor();
  await page.getByRole('radio', { name: 'Music' }).click();
  await button(/^Night talk/).waitFor({ state: 'hidden' });
  await page.getByRole('radio', { name: 'Talk' }).click();
  await button(/^Night talk · .* · Talk · /).waitFor();
  await page.getByRole('textbox', { name: 'Search live rooms' }).fill('OLD');
  await button(/^Night talk/).waitFor({ state: 'hidden' });

  await button('Go live').click();
  const submit = page.getByRole('button', { name: 'Make the room' });
  await page.getByRole('radio', { name: /hikers/ }).click();
  standin.faults.add({ path: '*/im/live-rooms', method: 'POST', loseAnswer: true, times: 1 });
  await submit.click();
  await alert('Please try again').or(alert('couldn’t')).waitFor();
  await submit.click();
  await page.waitForURL('**/im/live/room*');
  const [hikersRoom] = live.hostedBy(user);
  equal(live.hostedBy(user).length, 1);
  equal(hikersRoom?.name.length, 40);

  await open('/im/live?action=create');
  await page.getByRole('radio', { name: /^My live room/ }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose a cover' }).click();
  const buffer = await page.screenshot();
  await (await choosing).setFiles({ name: 'cover.png', mimeType: 'image/png', buffer });
  await page.getByRole('button', { name: 'Remove the cover' }).waitFor();
  standin.faults.add({ path: '*/live-rooms/media', status: 500, times: 1 });
  await submit.click();
  await alert('its cover couldn’t be sent').waitFor();
  await submit.click();
  await page.waitForURL('**/im/live/room*');
  await until(() => live.hostedBy(user).at(-1)?.coverUri !== undefined);
  equal(live.hostedBy(user).length, 2);

  standin.faults.add({ path: '/wallet-app/*', status: 0 });
  await open('/im/live/inbox');
  await page.getByText('We couldn’t check your messaging account').last().waitFor();
  standin.faults.clear();
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await button(/^New songs, Mei went live, /).click();
  await page.waitForURL('**/im/live/room*');
  await page.goBack();
  await button('Read all').click();
  await until(() => liveInbox.unreadOf(user) === 0);
  deepEqual(
    errors.filter((error) => !/net::|500/.test(error)),
    [],
  );
}
