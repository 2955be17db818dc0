import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { joinMessages, waitForMedia } from './support/calls';
import type { AppUnderTest } from './support/journey';
import { openRoom, soundsAndPictures } from './support/live';
import { until } from './support/until';

export const name =
  'a host looks at the preview, goes on air, lets a viewer speak, pauses, goes on and closes the room';

/** The longest wait between two questions to the service. */
const POLL = 10_000;

export async function steps(host: AppUnderTest): Promise<void> {
  const { standin, page: annSees } = host;
  const { live } = standin.messaging;
  const viewer = await host.addPhone();
  const bobSees = viewer.page;
  await Promise.all([annSees, bobSees].map((page) => page.clock.install()));
  const [ann, bob] = await Promise.all([joinMessages(host), joinMessages(viewer)]);
  Object.assign(ann, { nickname: 'Ann' });
  Object.assign(bob, { nickname: 'Bob' });
  const room = live.create(ann, { name: 'Songs by the sea' });
  live.air.pauseTime = 500;

  const button = (page: Page, name: string) =>
    page.getByRole('button', { name, exact: true }).last();
  const press = (page: Page, name: string) => button(page, name).click();
  const comment = async (page: Page, text: string) => {
    await page.getByPlaceholder('Say something…').fill(text);
    await press(page, 'Send');
  };
  const sent = () => soundsAndPictures(standin, room.id);
  const isOnAir = (...sources: string[]) => until(() => String(sent()) === String(sources));

  await openRoom(host, room.id);
  await press(annSees, 'Start with video');
  for (const control of ['Mute', 'Camera off', 'Unmute', 'Camera on'])
    await press(annSees, control);
  await button(annSees, 'Camera off').waitFor();
  deepEqual(sent(), []);
  await press(annSees, 'Go on air');
  await isOnAir('Ann’s microphone', 'Ann’s camera');

  await openRoom(viewer, room.id);
  await waitForMedia(bobSees, 'sound');
  await waitForMedia(bobSees, 'pictures');
  await comment(bobSees, 'Hello Ann');
  await annSees.getByText('Hello Ann').waitFor();
  await comment(annSees, 'Hello Bob');
  await bobSees.getByText('Hello Bob').waitFor();

  await press(bobSees, 'Ask to speak');
  await button(bobSees, 'Take it back').waitFor();
  await annSees.clock.fastForward(POLL);
  await press(annSees, 'Speakers · 1');
  await press(annSees, 'Profile of Bob');
  // Nothing of the room lies over it.
  await button(annSees, 'Send a message').click({ trial: true });
  await annSees.goBack();
  await press(annSees, 'Speakers · 1');
  await press(annSees, 'Allow');
  await annSees.getByText('Let them speak?').waitFor();
  await press(annSees, 'Allow');
  await until(() => room.stage.speakers.includes(bob));
  await bobSees.clock.fastForward(POLL);
  await isOnAir('Ann’s microphone', 'Ann’s camera', 'Bob’s microphone');
  await waitForMedia(annSees, 'sound');

  await press(annSees, 'Speakers');
  await press(annSees, 'Mute');
  await isOnAir('Ann’s microphone', 'Ann’s camera');
  await press(annSees, 'Take off');
  await annSees.getByText('Bob goes back to the audience.').waitFor();
  await press(annSees, 'Take off');
  await until(() => room.stage.speakers.length === 0);
  await bobSees.clock.fastForward(POLL);
  await button(bobSees, 'Ask to speak').waitFor();
  await waitForMedia(bobSees, 'sound');

  await press(annSees, 'Room tools');
  await press(annSees, 'Pause');
  await annSees.getByText('Pause the broadcast?').waitFor();
  await press(annSees, 'Pause');
  await until(() => live.air.statusOf(room) === 'paused');
  await bobSees.clock.fastForward(POLL);
  await bobSees.getByText('Paused', { exact: true }).last().waitFor();
  await press(annSees, 'Resume');
  await press(annSees, 'Go on air');
  await isOnAir('Ann’s microphone', 'Ann’s camera');
  await bobSees.clock.fastForward(POLL);
  await waitForMedia(bobSees, 'pictures');

  await press(annSees, 'Close');
  await press(annSees, 'Close the room');
  await bobSees.clock.fastForward(POLL);
  await bobSees.getByText('This live room isn’t available.').waitFor();
  await annSees.waitForURL((url) => !url.pathname.includes(room.id));
  deepEqual(sent(), []);
  deepEqual([...host.errors, ...viewer.errors], []);
}
