import type { Phone } from './support/Phone';

export const name = 'a start that can’t read its preferences says so, and works at the next try';

export async function steps(phone: Phone): Promise<void> {
  const { page, device, open } = phone;
  phone.expectFault('App preferences hydration timed out');
  device.isKeyValueBroken = true;
  await open();
  await page.clock.runFor(60_000);
  // Its user's language is among what can't be read.
  const retry = page.getByRole('button', { name: '重试' });
  await retry.waitFor();
  device.isKeyValueBroken = false;
  await retry.click();
  await page.getByTestId('welcome-create').waitFor();
}
