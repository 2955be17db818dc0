import { equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { waitForConnection } from './support/messaging';
import { createWallet } from './support/wallet';

export const name = 'whose wallet holds too little learns how much is missing, and gets in later';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const { activation, friend, people } = standin.messaging;
  const dialog = page.getByRole('dialog');
  const press = (button: string) => dialog.getByRole('button', { name: button }).click();

  Object.assign(activation, { threshold: '10', holding: '4' });
  await createWallet(app);
  await page.getByRole('tab', { name: /^Social/ }).click();
  await press('Check my wallet');
  await dialog.getByText('6 USD is still missing.').waitFor();
  await press('Cancel');
  await dialog.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Check my wallet' }).waitFor();

  await open(`/im/private/${friend.person.userId}`);
  await press('Cancel');
  activation.holding = '12';
  await page.getByRole('button', { name: 'Check my wallet' }).click();
  await press('Check my wallet');
  await dialog.getByText(`Your messaging ID is ${people.latest?.publicUid}.`).waitFor();
  await press('Start messaging');
  await waitForConnection(standin);
  equal(await dialog.count(), 0);
}
