import { equal } from 'node:assert/strict';
import type { Phone } from './support/Phone';
import { importPhrase } from './support/wallets';

export const name = 'what its user refuses is told with the way to the system’s settings';

export async function steps(phone: Phone): Promise<void> {
  const { page, device, open } = phone;
  device.permissions.refuse('camera', 'notifications', 'pictures');
  await importPhrase(phone);
  const settings = page.getByRole('dialog').getByRole('button', { name: 'Settings' });

  await open('/scan');
  await page.getByText('Allow the camera in the system settings').waitFor();
  await settings.click();
  equal(device.started.length, 1);

  await open('/receive');
  await page.getByRole('button', { name: 'Save image' }).click();
  await page.getByText('Allow saving photos in the system settings').waitFor();
  await settings.click();
  equal(device.started.length, 2);

  await open('/config/messages');
  await page.getByRole('switch', { name: 'Push' }).click();
  await page.getByText('Permission').waitFor();
  await settings.click();
  equal(device.started.length, 3);
}
