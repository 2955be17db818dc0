import { waitForConnection } from '../support/messaging';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { hear } from './support/talkBack';
import { createWallet } from './support/wallets';

export const name =
  'whoever only listens knows when a room hears them, who asks to speak, and when a call is over';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin } = phone;
  const { company, friend, friendPhone, live } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label, exact: true });
  // The libraries' loggers look for their settings there, and bear that it's missing.
  phone.expectFault('The phone has no localStorage');
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  const user = await waitForConnection(standin);

  // Who calls is known a moment later.
  standin.faults.add({ path: '*/profiles', delay: 1000 });
  friendPhone.call('audio');
  await hear(phone, 'Mei is calling, heading');
  standin.faults.clear();
  await button('Accept').click();
  await page.getByText('Voice call').waitFor();
  friendPhone.hangUp();
  await hear(phone, 'The call has ended');

  const { id, stage } = company.host('Songs', 'audio');
  phone.followLink(`/im/live/${id}`);
  await button('Ask to speak').click();
  await button('Take it back').waitFor();
  const request = stage.requestOf(user);
  if (request) stage.decide(request, 'approved');
  await hear(phone, 'You · microphone on');
  stage.mute(user, true);
  await hear(phone, 'You · muted');
  stage.remove(user);
  await hear(phone, 'You · in the audience');

  const own = live.create(user, { name: 'Night talk', broadcastMode: 'audio' });
  phone.followLink(`/im/live/${own.id}`);
  await button('Start with voice').click();
  await until(() => own.status === 'live');
  own.stage.ask(friend.person, Date.now());
  await hear(phone, 'Requests to speak: 1');
}
