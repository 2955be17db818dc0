import { equal } from 'node:assert/strict';
import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'a document opens in another app, a package never in the installer';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, device } = phone;
  const { friend } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label });
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);
  const longName = `${'报'.repeat(110)}.pdf`;
  friend.sendFile('file', longName, 'application/pdf', Buffer.from('%PDF-1.4'));
  await button('Mei, 1 unread message').click();
  await button(longName).click();
  await until(() => device.started.length === 1);
  equal(Object(device.started[0]).type, 'application/pdf');
  phone.comeBack();

  friend.sendFile('file', 'game.apk', 'text/plain', Buffer.from('PK'));
  await button('game.apk').click();
  await until(() => device.started.length === 2);
  equal(Object(device.started[1]).mimeType, 'application/vnd.android.package-archive');
}
