import { equal } from 'node:assert/strict';
import { until } from '../support/until';
import type { Phone } from './support/Phone';
import { createWallet } from './support/wallets';

export const name = 'a package goes to the installer, unless its digest is wrong';

export async function steps(phone: Phone): Promise<void> {
  const { page, device, standin, open } = phone;
  await createWallet(phone);
  const updateNow = page.getByRole('button', { name: 'Update now' });
  Object.assign(standin.conditions.package, { offer: 'force', digest: 'wrong' });
  await open();
  await updateNow.click();
  await page.getByText('was not the official package').waitFor();
  equal(device.started.length, 0);

  Object.assign(standin.conditions.package, { digest: 'right' });
  standin.requests.length = 0;
  await open();
  // The offer of the last start stands there until the new one has come.
  await until(() => standin.requests.some(({ path }) => path.endsWith('/app/versions')));
  await updateNow.click();
  await until(() => device.started.length > 0);
  const [installer] = device.started;
  equal(Object(installer).type, 'application/vnd.android.package-archive');
}
