import { equal } from 'node:assert/strict';
import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name =
  'the first tap on the microphone records, though the system asks first; films and stickers go out';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, device } = phone;
  const { friend } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label, exact: true });
  const last = () => friend.messages().at(-1);
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);
  friend.write('Say something');
  await button('Mei, 1 unread message').click();

  await button('Speak instead').click();
  await button('Tap to record').click();
  await page.getByText('2 s recorded').waitFor();
  await button('Tap to stop').click();
  await button('Listen').click();
  await button('Pause').waitFor();
  await button('Listen').waitFor();
  await button('Send').click();
  await until(() => last()?.objectName === 'RC:HQVCMsg');

  const content = Buffer.alloc(1000, 1);
  device.chosen = { name: 'hill.mov', type: 'video/quicktime', content, duration: 4000 };
  await button('Write instead').click();
  await button('Attachments and more').click();
  await button('Video').click();
  await page.getByText('hill.mov').waitFor();
  await button('Send').last().click();
  await until(() => last()?.objectName === 'RC:SightMsg');
  equal(last()?.content.name, 'hill.mp4');
  equal(last()?.content.size, 500);

  device.chosen = { name: 'wave.png', type: 'image/png', content };
  await button('Attachments and more').click();
  await button('Stickers').click();
  await button('Add a sticker').click();
  await button('Send: wave.png').click();
  await until(() => last()?.content.name === 'wave.png');
}
