import { openSecrets } from '../../tools/phone/modules/secureStore';
import { writeOldWallets } from '../support/oldWallets';
import { PASSCODE, requestKey, typePasscode } from '../support/wallet';
import type { Phone } from './support/Phone';

export const name = 'a wallet of the first versions is found, upgraded, and gives its key';

/** As the phone names it. */
const DATABASE = '/data/files/SQLite/zant_app.db';
const WALLET = {
  name: 'Old',
  privateKey: `0x${'11'.repeat(32)}`,
  password: 'old password',
} as const;

export async function steps(phone: Phone): Promise<void> {
  const { page, device, open } = phone;
  device.finger = null;
  await open();
  await page.getByTestId('welcome-create').waitFor();
  const storage = {
    storeSecret: async (name: string, value: string) => void openSecrets(device).set(name, value),
    runSql: async (source: string) => void device.openDatabase(DATABASE).run(source),
  };
  const [accountId] = await writeOldWallets(storage, [WALLET]);

  await open();
  await page.getByLabel('App Security Passcode').fill(PASSCODE);
  await page.getByLabel('Confirm Passcode').fill(PASSCODE);
  await page.getByRole('button', { name: 'Next' }).click();
  await page.getByRole('button', { name: 'Skip for now' }).click();
  await page.getByLabel('Old password').fill(WALLET.password);
  await page.getByRole('button', { name: 'Upgrade' }).click();
  await page.getByRole('button', { name: 'Done' }).click();

  await open(`/config/wallet-account-detail?accountId=${accountId}`);
  await requestKey(page);
  await typePasscode(page);
  await page.getByTestId('secret-key').getByText(WALLET.privateKey).waitFor();
}
