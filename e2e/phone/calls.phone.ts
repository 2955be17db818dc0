import { equal } from 'node:assert/strict';
import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'the phone rings for a call, joins it, and has no microphone open afterwards';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin, device } = phone;
  const { friendPhone } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label, exact: true });
  // The libraries' loggers look for their settings there, and bear that it's missing.
  phone.expectFault('The phone has no localStorage');
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);

  friendPhone.call('audio');
  await until(() => device.isRinging);
  await button('Decline').click();
  await until(() => !device.isRinging);

  friendPhone.call('video');
  await button('Accept').click();
  await page.getByText('Video call').waitFor();
  await until(() => device.captures.size === 2);
  equal(device.isRinging, false);
  await button('Hang up').click();
  await until(() => device.alert !== null);
  device.alert?.press('Hang up');
  await until(() => device.captures.size === 0);
}
