import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet, HOME } from './support/wallets';

export const name =
  'an update finds the wallet in a database of an earlier form, wherever it is ended';

const DATABASE = '/data/files/SQLite/zant_app.db';
/** As an early version had made it, which counted its changes in its own way. */
const EARLIER_FORM = `
  DROP INDEX wallet_accounts__wallet_id_idx;
  DROP INDEX asset_tokens_network_token_id_unique;
  ALTER TABLE wallets DROP COLUMN sort;
  ALTER TABLE wallets DROP COLUMN created_at;
  ALTER TABLE wallet_accounts DROP COLUMN bip44_path;
  ALTER TABLE wallet_accounts DROP COLUMN sort;
  DROP TABLE txs;
  DROP TABLE migration_flags;
  PRAGMA user_version = 12;`;

export async function steps(phone: Phone): Promise<void> {
  const { page, device, open } = phone;
  await createWallet(phone);
  const home = page.getByTestId(HOME);
  const [wallet = ''] = (await home.innerText()).split('\n');
  phone.end();
  device.openDatabase(DATABASE).exec(EARLIER_FORM);
  const earlier = device.openDatabase(DATABASE).export();
  const isMigrated = () =>
    device.openDatabase(DATABASE).exec("SELECT 1 FROM sqlite_master WHERE name = 'txs'").length > 0;

  for (let writes = 0; !isMigrated(); writes += 1) {
    device.writesLeft = writes;
    await open();
    await until(() => phone.app.isOver());
    const hasBeenMigrated = isMigrated();
    device.writesLeft = Number.POSITIVE_INFINITY;
    await open();
    await home.getByText(wallet).waitFor();
    phone.end();
    if (!hasBeenMigrated) device.replaceDatabase(DATABASE, earlier);
  }
}
