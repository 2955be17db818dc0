import type { AppUnderTest } from './support/journey';
import { openTicketSale } from './support/ticketSale';

export const name =
  'who was shut out of the service verifies the phone, and goes on buying Tickets';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const verifyAgain = page.getByRole('button', { name: 'Verify this device again' });
  await openTicketSale(app);
  await fetch(`${standin.origin}/__standin/sessions/revoke`, { method: 'POST' });
  standin.faults.add({ path: '*/funds/auth/restore', status: 401, times: 1 });
  await page.goto('/ticket/buy');
  await page.getByText('This device was signed out').waitFor();
  await page.getByRole('button', { name: 'Verify this device' }).click();
  await verifyAgain.click();
  await page.getByRole('dialog').getByRole('button', { name: 'Verify this device again' }).click();
  await page.getByText('Not frozen').waitFor();
  await page.goBack();
  await page.getByText('Choose what to buy').waitFor();
}
