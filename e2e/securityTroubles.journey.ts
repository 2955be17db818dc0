import type { AppUnderTest } from './support/journey';
import { openSecurity } from './support/security';
import { setVisibility } from './support/visibility';

export const name = 'a security centre that can’t work says why, and comes back';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const known = page.getByText('Not frozen');
  const leaveAndReturn = async () => {
    await setVisibility(page, 'hidden');
    await known.waitFor({ state: 'detached' });
    await setVisibility(page, 'visible');
  };
  await openSecurity(app);

  standin.faults.add({ path: '*/im/security/*', status: 503 });
  await leaveAndReturn();
  await page.getByText('The account security service isn’t available right now.').waitFor();
  standin.faults.clear();
  await leaveAndReturn();
  await known.waitFor();

  standin.faults.add({ path: '*/im/capabilities', status: 500 });
  await leaveAndReturn();
  await page.getByRole('button', { name: 'Try again' }).waitFor();
  standin.faults.clear();
  await page.getByRole('button', { name: 'Try again' }).click();
  await known.waitFor();
}
