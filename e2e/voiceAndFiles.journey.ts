import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'people speak at the first tap, listen before they send, and send pictures and files';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, context, standin, errors } = app;
  const { friend } = standin.messaging;
  const button = (label: string | RegExp) =>
    page.getByRole('button', { name: label, exact: typeof label === 'string' });
  const last = () => friend.messages().at(-1);

  await createWallet(app);
  await openMessages(app);
  friend.write('Say something');
  await button('Mei, 1 unread message').click();
  await button('Speak instead').click();

  await button('Tap to record').click();
  await page.getByText('Allow the microphone to record a voice message.').waitFor();
  await context.grantPermissions(['microphone']);
  await button('Tap to record').click();
  await button('Tap to stop').click();
  await page.getByText('That was too short.').waitFor();

  await button('Tap to record').click();
  await page.getByText('2 s recorded').waitFor();
  await button('Tap to stop').click();
  await page.getByText('0″ / 2″').waitFor();
  await button('Listen').click();
  await button('Pause').waitFor();
  await button('Listen').waitFor();
  await button('Send').click();
  await until(() => last()?.objectName === 'RC:HQVCMsg');
  equal(last()?.content.duration, 2);

  friend.send('RC:HQVCMsg', last()?.content ?? {});
  const play = button('Play voice message');
  await play.nth(1).waitFor();
  await play.first().click();
  await button('Pause voice message').waitFor();
  // It gives way to the other one.
  await play.last().click();
  await play.first().waitFor();
  await button('Pause voice message').waitFor();

  const choose = async (entry: string, name: string, mimeType: string, buffer: Buffer) => {
    const opening = page.waitForEvent('filechooser');
    await button(entry).click();
    await (await opening).setFiles({ name, mimeType, buffer });
  };
  await button('Write instead').click();
  await button('Attachments and more').click();
  await page.keyboard.press('Escape');
  await button('Photo').waitFor({ state: 'hidden' });
  await button('Attachments and more').click();
  await choose('Photo', 'view.png', 'image/png', await page.screenshot());
  await page.getByText('view.png').waitFor();
  await button('Send').last().click();
  await until(() => last()?.objectName === 'RC:ImgMsg');
  equal(last()?.content.name, 'view.jpg');

  await button('Attachments and more').click();
  await choose('File', 'plan.txt', 'text/plain', Buffer.from('Up the hill'));
  await button('Send').last().click();
  await until(() => last()?.objectName === 'RC:FileMsg');
  equal(last()?.content.name, 'plan.txt');
  deepEqual(errors, []);
}
