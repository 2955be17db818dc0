import { deepEqual, equal } from 'node:assert/strict';
import { FRIEND } from '../tools/standin/ticket/TicketBoxes';
import type { AppUnderTest } from './support/journey';
import { enterPasscode } from './support/ticket';
import { createWallet } from './support/wallet';

export const name = 'one Ticket box is opened, another one given away, each of them once';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const button = (text: string) => page.getByRole('button', { name: text, exact: true });
  const confirm = () => page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  const recipient = page.getByRole('textbox', { name: 'Recipient' });

  await createWallet(app);
  await open('/ticket/boxes');
  await button('Verify wallet').click();
  await enterPasscode(app);
  await page.getByText('Boxes: 1').waitFor();
  standin.ticket.addBoxes(1);
  await open('/ticket/boxes');
  await page.getByText('Boxes: 2').waitFor();
  deepEqual(errors, []);

  // Neither request nor answer arrives; the app ends; the box is still sealed.
  await page.getByRole('button', { name: 'View and open' }).first().click();
  standin.faults.add({ path: '*/open', status: 0, times: 1 });
  await button('Open box').click();
  await confirm();
  await page.getByText("It isn't known yet whether the box was opened").waitFor();
  await page.reload();
  standin.faults.add({ path: '*/open', loseAnswer: true, times: 1 });
  await button('Try to open again').click();
  await confirm();
  await page.getByText('This box is open').waitFor();
  equal(await page.getByText(/^#\d+$/).count(), 5);

  await open('/ticket/boxes');
  await page.getByRole('radio', { name: 'Sealed' }).click();
  await page.getByText('Boxes: 1').waitFor();
  await page.getByRole('button', { name: 'View and open' }).click();
  await button('Give away').click();
  await recipient.fill(`${FRIEND.slice(0, -1)}c`);
  await button('Check recipient').click();
  await page.getByText('The recipient has no Ticket account yet').waitFor();
  await recipient.fill(FRIEND);
  await button('Check recipient').click();
  standin.faults.add({ path: '*/transfer', loseAnswer: true, times: 1 });
  standin.faults.add({ path: '/tessamund/box/transfers/*', status: 0, times: 1 });
  await button('Continue').click();
  await confirm();
  await page.getByText("It isn't known yet whether the box arrived").waitFor();
  await button('Check status').click();
  await page.getByText('The box was given away').waitFor();
  await button('Box transfers').click();
  await page.getByText('Given away', { exact: true }).waitFor();
  equal(standin.ticket.read().accounts[0]?.boxTransfers.length, 1);
}
