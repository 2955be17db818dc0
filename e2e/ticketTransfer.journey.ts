import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { enterPasscode, openTicketTransfer, startTransfer } from './support/ticket';
import { setVisibility } from './support/visibility';

export const name = 'USDT goes to the platform and back, and moves once whatever is interrupted';

const FUNDING = '/tessamund/ticket-market/usdt-funding';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { conditions } = standin;
  const button = (text: string) => page.getByRole('button', { name: text, exact: true });
  const dialog = page.getByRole('dialog');
  const passcode = dialog.getByRole('textbox');
  const resume = async () => {
    await button('Continue').click();
    await dialog.getByRole('button', { name: 'Confirm transfer' }).click();
  };
  const countSent = () =>
    standin.requests.filter(({ body }) => body.includes('eth_sendRawTransaction')).length;

  await openTicketTransfer(app);
  standin.requests.length = 0;
  await startTransfer(app, '25');
  await passcode.waitFor();
  await setVisibility(page, 'hidden');
  await passcode.waitFor({ state: 'detached' });
  await setVisibility(page, 'visible');
  await enterPasscode(app);
  await page.getByText('Payment sent').waitFor();
  await page.getByText('1225 USDT available').waitFor();
  const posts = standin.requests.filter(
    ({ method, path }) => method === 'POST' && path.startsWith(FUNDING),
  );
  deepEqual(
    posts.map(({ path }) => path.split('/').at(-1)),
    ['requests', 'preflight', 'bind-tx'],
  );
  equal(countSent(), 1);
  deepEqual(errors, []);

  // The app ends while it asks for the passcode; then the passcode is wrong, then an answer is lost.
  await startTransfer(app, '30');
  await passcode.waitFor();
  await page.goto('/ticket/transfer');
  await resume();
  await enterPasscode(app, '000000');
  await page.getByText('Wrong passcode').waitFor();
  standin.faults.add({ path: `${FUNDING}/requests/*/bind-tx`, loseAnswer: true, times: 1 });
  await resume();
  await enterPasscode(app);
  await page.getByText('It is not certain').waitFor();
  await resume();
  await page.getByText('1195 USDT available').waitFor();
  equal(countSent(), 2);

  await button('Change direction').click();
  await page.getByText('10055 USDT available').waitFor();
  standin.faults.add({ path: `${FUNDING}/requests`, loseAnswer: true, times: 1 });
  await startTransfer(app, '100');
  await page.getByText('It is not certain').waitFor();
  await resume();
  await page.getByText('9955 USDT available').waitFor();
  await button('Change direction').click();
  await page.getByText('1295 USDT available').waitFor();

  await button('Transfer records').click();
  await page.getByText('- 100 USDT').waitFor();
  equal(await page.getByText('Completed', { exact: true }).count(), 3);

  conditions.ticket.closesAt = new Date(conditions.now()).toISOString();
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
  await page.waitForURL('**/home');
}
