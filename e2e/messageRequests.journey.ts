import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'people who write unasked are allowed, ignored and blocked';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, people, relationships } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });

  await createWallet(app);
  const user = await openMessages(app);
  const [ana, bo, cy] = [people.add('Ana'), people.add('Bo'), people.add('Cy')];
  friend.write('May I ask something?', { as: ana });
  friend.write('Buy my coins', { as: bo });
  friend.write('Last chance!', { as: cy });

  await button(/^Cy/).click();
  await page.getByText('This person would like to chat with you').waitFor();
  await button('Block').click();
  const dialog = page.getByRole('dialog');
  await dialog.getByText('Cy will no longer be able to write to you.').waitFor();
  await dialog.getByRole('button', { name: 'Block' }).click();
  await until(() => relationships.blocks(user, cy));
  await button(/^Cy Has written to you/).waitFor({ state: 'hidden' });

  standin.faults.add({ path: '*/private/governance/decision', loseAnswer: true, times: 1 });
  await button(/^Allow/)
    .first()
    .click();
  await page.getByText('Your decision couldn’t be confirmed').waitFor();
  await button(/^Ignore$/).click();
  await page.getByText('There are no requests here').waitFor();
  await button('Show ignored requests').click();
  await button(/^Bo Has written to you/).waitFor();
  await button(/^Ana/).waitFor({ state: 'hidden' });

  equal(await button(/^Ignore$/).count(), 0);
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
