import type { AppUnderTest } from './journey';
import { enterPasscode } from './ticket';
import { createWallet } from './wallet';

/** From a fresh start to the sale, signed in. */
export async function openTicketSale(app: AppUnderTest): Promise<void> {
  const { page, open } = app;
  await createWallet(app);
  await open('/ticket/buy');
  await page.getByRole('button', { name: 'Verify wallet' }).click();
  await enterPasscode(app);
  await page.getByText('Choose what to buy').waitFor();
}

/** From an order that isn't paid to the question for the passcode. */
export async function confirmPurchase({ page }: AppUnderTest): Promise<void> {
  await page.getByRole('button', { name: 'Prepare payment' }).click();
  await page.getByRole('button', { name: 'Pay', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Pay' }).click();
  await page.getByText('Authorize payment').waitFor();
}

/** What the first user has bought, the newest first, and how many payments their wallet has sent. */
export async function readPurchases({ standin }: AppUnderTest) {
  const [account] = standin.ticket.read().accounts;
  const node = await standin.chains.openFor(56, []);
  const sent = await node.request('eth_getTransactionCount', [account?.address, 'pending']);
  return {
    payments: Number(sent),
    orders: account?.purchases.map(({ status }) => status),
  };
}
