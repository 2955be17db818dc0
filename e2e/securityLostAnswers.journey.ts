import { deepEqual, ok } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { confirmAction, openSecurity, sign } from './support/security';
import { until } from './support/until';

export const name = 'a security action is never done twice, though its answer or the app is lost';

const ACTIONS = '*/im/security/actions';
const CENTRE = '/config/security-account';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, open } = app;
  const account = standin.messaging.security.accountOf(await openSecurity(app));
  const done = () => Array.from(account.accepted.values(), ({ action }) => action);
  const pending = page.getByText('Unconfirmed action');

  standin.faults.add({ path: ACTIONS, loseAnswer: true, times: 1 });
  await confirmAction(page, 'Ask for recovery');
  await sign(page);
  const failure = page.getByText('That didn’t work.');
  await failure.waitFor();
  ok(((await failure.boundingBox())?.y ?? -1) > 0, 'the failure is out of sight');
  await page.getByRole('button', { name: 'Try again' }).click();
  await pending.waitFor({ state: 'detached' });
  deepEqual(done(), ['recovery_request']);

  standin.faults.add({ path: ACTIONS, delay: 60_000, times: 1 });
  await confirmAction(page, 'Freeze account', 'stolen');
  await until(() =>
    standin.requests.some(({ path, body }) => path.endsWith('/actions') && body.includes('stolen')),
  );
  await open(CENTRE);
  await pending.waitFor();
  deepEqual(done(), ['recovery_request']);
  await confirmAction(page, 'Go on with it');
  await page.getByText('Frozen', { exact: true }).waitFor();
  await pending.waitFor({ state: 'detached' });
  deepEqual(done(), ['recovery_request', 'freeze']);

  standin.faults.add({ path: ACTIONS, loseAnswer: true, times: 1 });
  await confirmAction(page, 'Unfreeze account');
  await sign(page);
  await until(() => done().length === 3);
  await open(CENTRE);
  await page.getByText('Not frozen').waitFor();
  await pending.waitFor({ state: 'detached' });
  deepEqual(done(), ['recovery_request', 'freeze', 'unfreeze']);
}
