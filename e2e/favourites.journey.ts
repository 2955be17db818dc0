import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'people keep texts, pictures and files of their chats on the phone, and send them and stickers on';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const last = () => friend.messages().at(-1);
  const picture = await page.screenshot();

  await createWallet(app);
  await openMessages(app);
  friend.write('We meet at nine');
  friend.sendFile('image', 'view.png', 'image/png', picture);
  friend.sendFile('file', 'plan.txt', 'text/plain', Buffer.from('Up the hill'));
  await button(/^Mei/).click();
  const messages = [
    page.getByText('We meet at nine').last(),
    button('View picture'),
    button('plan.txt'),
  ];
  for (const [index, message] of messages.entries()) {
    await message.click({ delay: 700 });
    await button(/^Favourite$/).click();
    await page.getByText('Saved on this phone').waitFor();
    await waitForKept(app, index + 1);
  }
  await page.reload();

  await button('Attachments and more').click();
  await button(/^Favourite$/).click();
  await page.getByText('view.png').waitFor();
  await button('Send').first().click();
  await until(() => last()?.senderId !== friend.person.userId);
  equal(last()?.content.name, 'plan.txt');

  await button('Stickers').click();
  const choosing = page.waitForEvent('filechooser');
  await button('Add a sticker').click();
  await (await choosing).setFiles({ name: 'wave.png', mimeType: 'image/png', buffer: picture });
  await button('Send: wave.png').click();
  await until(() => last()?.content.name === 'wave.png');

  await app.open('/im/social/favorites');
  await page.getByText('We meet at nine').waitFor();
  await button('Delete').last().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await page.getByText('We meet at nine').waitFor({ state: 'hidden' });
  await button('View picture').click();
  await button('Save picture').waitFor();
  deepEqual(errors, []);
}

/** One notice stands for all that were kept in its time. */
async function waitForKept({ page }: AppUnderTest, count: number): Promise<void> {
  await page.waitForFunction((wanted) => {
    const key = Object.keys(localStorage).find((each) => each.includes('library:v1:favorites'));
    return key && JSON.parse(localStorage.getItem(key) ?? '').items.length === wanted;
  }, count);
}
