import { deepEqual, equal, ok } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { joinMessages, waitForMedia } from './support/calls';
import type { AppUnderTest } from './support/journey';
import { openRoom, soundsAndPictures } from './support/live';
import { until } from './support/until';

export const name =
  'a host names helpers, changes the title, lets the assistant speak and shares the room; a guest lifts out a picture';

/** The longest wait between two questions to the service. */
const POLL = 10_000;

export async function steps(host: AppUnderTest): Promise<void> {
  const { standin, page: annSees } = host;
  const { live, groups, friend, relationships } = standin.messaging;
  const guest = await host.addPhone();
  const bobSees = guest.page;
  await Promise.all([annSees, bobSees].map((page) => page.clock.install()));
  const [ann, bob] = await Promise.all([joinMessages(host), joinMessages(guest)]);
  Object.assign(ann, { nickname: 'Ann' });
  Object.assign(bob, { nickname: 'Bob' });
  relationships.befriend(ann, bob);
  friend.write('Are you on air?', { as: bob, in: ann.userId });
  const hikers = groups.create(ann, { name: 'Hikers' });
  hikers.add(bob, 'member', Date.now());
  const room = live.create(ann, { name: 'Songs', groupIds: [hikers.id], visibility: 'group' });

  const button = (page: Page, name: string) =>
    page.getByRole('button', { name, exact: true }).last();
  const press = (page: Page, name: string) => button(page, name).click();
  const pressTool = async (name: string) => {
    await press(annSees, 'Room tools');
    await press(annSees, name);
  };
  const closeSheet = () =>
    annSees.getByRole('dialog').getByRole('button', { name: 'Close', exact: true }).last().click();

  await openRoom(host, room.id);
  await press(annSees, 'Start with video');
  await press(annSees, 'Go on air');
  await until(() => soundsAndPictures(standin, room.id).length === 2);
  await openRoom(guest, room.id);
  await waitForMedia(bobSees, 'pictures');

  await pressTool('Hosts');
  await press(annSees, 'Make Bob a host');
  await until(() => room.stage.presenters.has(bob));
  await press(annSees, 'Remove Bob from the hosts');
  await until(() => !room.stage.presenters.has(bob));
  await closeSheet();
  await pressTool('Room admins');
  await press(annSees, 'Bob · Make admin');
  await button(annSees, 'Bob · Remove').waitFor();
  await closeSheet();
  await pressTool('Edit details');
  await annSees.getByRole('textbox', { name: 'Title' }).fill('Songs by the sea');
  await press(annSees, 'Save');
  await bobSees.clock.fastForward(POLL);
  await button(bobSees, 'Speakers').waitFor();
  await bobSees.getByText('Songs by the sea').waitFor();

  await pressTool('Assistant');
  await annSees.getByPlaceholder('Add a comment').fill('Sing along');
  await press(annSees, 'Add');
  await press(annSees, 'Turn on');
  await press(annSees, 'Say one now');
  await bobSees.getByText('Sing along').waitFor();
  await closeSheet();

  await press(bobSees, 'Watch Ann apart');
  const title = bobSees.getByText('Ann', { exact: true }).last();
  const first = await title.boundingBox();
  await title.hover();
  await bobSees.mouse.down();
  await bobSees.mouse.move(0, 300, { steps: 3 });
  await bobSees.mouse.up();
  await press(bobSees, 'Larger');
  await press(bobSees, 'Full screen');
  await press(bobSees, 'Small window');
  const moved = await title.boundingBox();
  ok(first && moved && moved.x < first.x && moved.y > first.y);
  await press(bobSees, 'Full screen');
  await button(bobSees, 'Small window').waitFor();
  await press(annSees, 'Camera off');
  await button(bobSees, 'Small window').waitFor({ state: 'detached' });
  await press(annSees, 'Camera on');
  await button(bobSees, 'Watch Ann apart').waitFor();
  equal(await button(bobSees, 'Small window').count(), 0);

  await press(annSees, 'Share');
  await annSees.getByRole('radio', { name: 'Bob' }).click();
  await press(annSees, 'Send');
  await press(annSees, 'Done');
  await press(bobSees, 'Hide comments');
  await bobSees.getByRole('button', { name: /^Profile of Host · Ann/ }).click();
  await press(bobSees, 'Send a message');
  await press(bobSees, 'Join Songs by the sea');
  // It is the same room, which went on beneath the chat.
  await button(bobSees, 'Show comments').waitFor();
  await waitForMedia(bobSees, 'pictures');
  deepEqual([...host.errors, ...guest.errors], []);
}
