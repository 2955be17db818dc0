import { deepEqual, equal } from 'node:assert/strict';
import { PRODUCTION_ACTIVITY_ORIGIN } from '../config/deployment';
import type { AppUnderTest } from './support/journey';
import { createWallet } from './support/wallet';

export const name = "the app's own web pages learn who the user is once messaging lets them in";

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { activation, people } = standin.messaging;
  const site = page.frameLocator('iframe');
  /** The newest line that the page wrote. */
  const ask = async (question: string) => {
    const lines = site.getByRole('listitem').filter({ hasText: `${question}: ` });
    const before = await lines.count();
    await site.getByRole('button', { name: question, exact: true }).click();
    await lines.nth(before).waitFor();
    return JSON.parse((await lines.first().innerText()).slice(question.length + 2));
  };

  activation.threshold = '10';
  await createWallet(app);
  await open(`/dapp-browser?url=${encodeURIComponent(PRODUCTION_ACTIVITY_ORIGIN)}`);
  deepEqual(await ask('Who am I in messages?'), { activated: false });
  activation.holding = '12';
  const { socialUid } = await ask('Join messages');
  equal(socialUid, people.latest?.socialUid);
  deepEqual(await ask('Who am I in messages?'), { activated: true, socialUid });
  deepEqual(errors, []);
}
