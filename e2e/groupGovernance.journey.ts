import { deepEqual, equal } from 'node:assert/strict';
import { DAY } from '../tools/standin/messaging/governance/GroupLife';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet, PASSCODE } from './support/wallet';

export const name =
  'an owner enrols the phone, cancels a closure, and brings a closed group back after a wrong PIN';
export const deployment = 'both';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, groups, desk, governance } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const dialog = page.getByRole('dialog');
  const agree = async (label: string) => {
    await button(label).click();
    await dialog.getByRole('button', { name: label }).click();
  };
  const sign = async (pin: string) => {
    await dialog.getByRole('textbox').fill(pin);
    await dialog.getByRole('button', { name: 'Confirm' }).click();
  };

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(friend.person, { name: 'Readers' });
  desk.join(user, group);
  group.appoint(group.requireMember(user.userId), 'owner');
  const planClosure = (requestId: string) => {
    const { version: expectedVersion } = governance.lifeOf(group);
    const wish = { requestId, expectedVersion, reason: 'Nobody reads', confirmation: group.number };
    return governance.planClosure(user, group, wish);
  };
  const plan = planClosure('first');
  await button(/^Readers/).click();
  await page.getByText('This group is about to close').click();

  await button('Device security').click();
  await agree('Verify this phone');
  await sign('000000');
  await dialog.getByText('4 tries left').waitFor();
  await sign(PASSCODE);
  await page.getByText('Trusted', { exact: true }).waitFor();
  await button('Back').last().click();

  standin.faults.add({ path: '*/cancel', loseAnswer: true, times: 1 });
  await agree('Cancel the plan');
  await page.getByText('No transfer or closure is planned').waitFor();
  equal(plan.status, 'cancelled');

  planClosure('second');
  governance.pass(DAY);
  await button('Refresh').click();
  await agree('Restore group');
  await sign('000000');
  await sign(PASSCODE);
  await page.getByText('Active', { exact: true }).waitFor();
  equal(group.canWrite(user.userId, 0), true);
  deepEqual(
    errors.filter((error) => !error.includes('net::')),
    [],
  );
}
