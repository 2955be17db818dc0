import { waitForConnection } from '../support/messaging';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'the back key closes a room’s small window, also after a look at a profile';

export async function steps(phone: Phone): Promise<void> {
  const { page, standin } = phone;
  const { company, people } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  // The libraries' loggers look for their settings there, and bear that it's missing.
  phone.expectFault('The phone has no localStorage');
  await createWallet(phone);
  await page.getByRole('tab', { name: 'Social' }).click();
  await waitForConnection(standin);

  const room = company.host('Songs');
  const guest = people.add('Ana');
  room.stage.presenters.add(guest);
  room.stage.ask(guest, Date.now());
  company.enter(room, guest);
  company.speak(room, guest);
  phone.followLink(`/im/live/${room.id}`);
  await button('Watch Ana apart').click();
  await button('Smaller').waitFor();
  await button(/^Profile of .*Ana/)
    .first()
    .click();
  await button('Send a message').waitFor();
  phone.pressBack();
  await button('Smaller').waitFor();
  phone.pressBack();
  await button('Smaller').waitFor({ state: 'detached' });
  await button('Room tools').waitFor();
}
