import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { callFromChat, joinMessages, passPollGap, sourcesOf, waitForMedia } from './support/calls';
import type { AppUnderTest } from './support/journey';
import { until } from './support/until';

export const name =
  'two people with wrong clocks call each other, talk, add video and see each other';

const TEN_MINUTES = 600_000;

export async function steps(caller: AppUnderTest): Promise<void> {
  const { standin, page: annSees } = caller;
  const { friend, relationships } = standin.messaging;
  const callee = await caller.addPhone();
  const bobSees = callee.page;
  await annSees.clock.install({ time: Date.now() + TEN_MINUTES });
  await bobSees.clock.install({ time: Date.now() - TEN_MINUTES });
  const [ann, bob] = await Promise.all([joinMessages(caller), joinMessages(callee)]);
  relationships.befriend(ann, bob);
  friend.write('Call me', { as: bob, in: ann.userId });

  const press = (page: Page, name: string) =>
    page.getByRole('button', { name, exact: true }).last().click();
  const both = (act: (page: Page) => Promise<unknown>) => Promise.all([annSees, bobSees].map(act));
  const sends = (person: typeof ann, ...sources: string[]) =>
    until(() => String(sourcesOf(standin, person)) === String(sources));
  const microphone = bobSees.getByRole('switch', { name: 'Microphone' });

  await annSees.getByText('Call me').click();
  await callFromChat(annSees, 'Voice call');
  await annSees.getByText('Calling…').waitFor();
  await passPollGap(bobSees);
  await press(bobSees, 'Accept');
  await until(() => standin.messaging.calls.latest.status !== 'ringing');
  await passPollGap(annSees);
  await both((page) => waitForMedia(page, 'sound'));
  await microphone.click();
  await sends(bob);
  await microphone.click();
  await sends(bob, 'microphone');

  await press(annSees, 'Add video');
  await annSees.getByText('My camera will be on').waitFor();
  await passPollGap(bobSees);
  await bobSees.getByText('My camera will stay off').click();
  await press(bobSees, 'Accept');
  await until(() => standin.messaging.calls.latest.mediaType === 'video');
  await both(passPollGap);
  await both((page) => waitForMedia(page, 'pictures'));
  standin.media.disconnect(4010);
  await both((page) => page.getByText('The connection is unstable. Reconnecting…').waitFor());
  await both((page) => waitForMedia(page, 'pictures'));
  await annSees.getByRole('switch', { name: 'Camera' }).click();
  await bobSees.getByText('The other camera is off').waitFor();
  await press(bobSees, 'Show large');

  await press(annSees, 'Hang up');
  await annSees.getByText('End the call?').waitFor();
  await press(annSees, 'Hang up');
  await annSees
    .getByText(/^Video call · 00:/)
    .last()
    .waitFor();
  await passPollGap(bobSees);
  await bobSees.getByText('Hang up').waitFor({ state: 'detached' });
  deepEqual([...caller.errors, ...callee.errors], []);
}
