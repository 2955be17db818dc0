import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { confirmAction } from './support/security';
import { createWallet } from './support/wallet';

export const name = 'a wallet that can’t sign for its account is told so, and can still freeze it';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open } = app;
  await createWallet(app, 'tron');
  await openMessages(app);
  await open('/config/security-devices');
  await page.getByText('Select an Ethereum-type wallet that can sign').waitFor();
  await page.getByText('Registered', { exact: true }).waitFor();

  await open('/config/security-account');
  await confirmAction(page, 'Verify this network');
  await page.getByText('with a wallet selected that can sign for this account').waitFor();
  await confirmAction(page, 'Freeze account');
  await page.getByText('Frozen', { exact: true }).waitFor();
}
