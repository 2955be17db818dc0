import type { AppUnderTest } from './support/journey';
import { createWallet } from './support/wallet';

export const name = 'preferences take effect at once and outlast a restart';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, open } = app;
  const press = (label: string) => page.getByRole('button', { name: label }).click();
  const tron = page.getByRole('switch', { name: 'TRON', exact: true });
  await createWallet(app);
  await open('/config');
  await press('Preferences');

  await press('Display');
  await press('Large');
  await press('Bold');
  await page.goBack();
  await press('Theme');
  await press('Light');
  await page.goBack();
  await press('Network Management');
  await tron.uncheck();
  await page.goBack();
  await press('Language');
  await press('简体中文');
  await expectSummary();

  await open('/config/usage');
  await expectSummary();
  await press('网络管理');
  if (await tron.isChecked()) throw new Error('The network came back');

  /** The values on the page of preferences, in the language just chosen. */
  async function expectSummary() {
    for (const value of ['简体中文', '浅色', '大 · 加粗']) {
      await page.getByText(value, { exact: true }).waitFor();
    }
  }
}
