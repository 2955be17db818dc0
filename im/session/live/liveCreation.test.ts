import '@/tools/standin/startStandinForApp';
import { parseLiveEligibility } from '@/im/model/live/liveEligibility';
import { listImGroups } from '@/im/requests/groups/groups';
import { getImLiveEligibility } from '@/im/requests/live/rooms';
import { fileContents } from '@/platform/files/files.node';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { createLiveCreation } from './liveCreation';
import type { LiveCreationFacts } from './liveCreationForm';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let facts: LiveCreationFacts;
let isCurrent: boolean;
let opened: string[];
let discarded: string[];
const COVER = 'file:///cover.jpg';

beforeAll(async () => {
  initI18n();
  world = await startEngineWorld();
  // At 40 characters the name leaves no space for anything a proposed title might add.
  world.messaging.groups.create(world.person, { name: 'n'.repeat(40) });
  const groups = await listImGroups();
  // The answer for the first group stands for all of them.
  const ofGroup = parseLiveEligibility(await getImLiveEligibility(groups[0]?.id));
  facts = {
    groups,
    isPlatformAdmin: false,
    metadata: { enabled: false, categories: [], loaded: true },
    eligibility: {
      personal: parseLiveEligibility(await getImLiveEligibility()),
      groups: new Map(groups.map(({ id }) => [id, ofGroup])),
      loading: false,
      error: null,
    },
  };
  fileContents.set(COVER, Buffer.from('picture'));
});
afterAll(() => world.end());
// A room left over from the test before could be handed out again instead of a new one, so all are
// ended here.
beforeEach(() => {
  isCurrent = true;
  opened = [];
  discarded = [];
  world.faults.clear();
  const { live } = world.messaging;
  for (const room of live.hostedBy(world.person)) live.end(room);
});

/**
 * A new creation remembers no request id and no room of its own, so tests don't share them. Its
 * refresh does nothing.
 */
const open = () => {
  const creation = createLiveCreation({
    isCurrent: () => isCurrent,
    openRoom: (roomId) => opened.push(roomId),
    refresh: () => Promise.resolve(),
    discardCover: (uri) => discarded.push(uri),
  });
  creation.open(facts);
  creation.chooseType('personal');
  return creation;
};
const hosted = () => world.messaging.live.hostedBy(world.person);

test('the title that is proposed for a group with a long name is taken', async () => {
  const creation = open();
  const [group] = facts.groups;
  if (group) creation.toggleGroup(group, facts);
  expect(Array.from(creation.getSnapshot().name)).toHaveLength(40);
  await creation.submit(facts);
  expect(creation.getSnapshot()).toMatchObject({ open: false, error: null, saving: false });
  expect(opened).toEqual(hosted().map(({ id }) => id));
});

test('one room is made though its answer is lost', async () => {
  const creation = open();
  world.faults.add({ path: '*/live-rooms', method: 'POST', loseAnswer: true, times: 1 });
  await creation.submit(facts);
  expect(creation.getSnapshot()).toMatchObject({ open: true, saving: false });
  expect(creation.getSnapshot().error).not.toBeNull();
  // The fields are unchanged, so the second press sends the request id of the first, and the
  // service ends up with one room.
  await creation.submit(facts);
  expect(hosted()).toHaveLength(1);
  expect(opened).toEqual(hosted().map(({ id }) => id));
});

test('a link that asks for the form while a room is being made changes nothing', async () => {
  const creation = open();
  const submitting = creation.submit(facts);
  // The submit has set saving before its first wait, so this call already finds it true and
  // returns. Otherwise the type chosen by the helper would be reset.
  creation.open(facts);
  expect(creation.getSnapshot()).toMatchObject({ roomType: 'personal', saving: true });
  await submitting;
  expect(opened).toEqual(hosted().map(({ id }) => id));
});

test('a cover that was refused goes up with the next press', async () => {
  const creation = open();
  creation.edit({ cover: COVER });
  world.faults.add({ path: '*/live-rooms/media', status: 500, times: 1 });
  await creation.submit(facts);
  // The room has been made by now, but without its cover the form stays open and doesn't enter it.
  expect(opened).toEqual([]);
  // The service answers with the room of the first press. The form knows it as its own and sends
  // the cover instead of offering the room.
  await creation.submit(facts);
  expect(hosted()).toMatchObject([{ coverUri: expect.any(String) }]);
  expect(opened).toHaveLength(1);
  expect(discarded).toEqual([COVER]);
});

test('a room gets its cover from a service that only keeps the picture, too', async () => {
  const creation = open();
  creation.edit({ cover: COVER });
  const url = 'https://media.example/cover';
  const answerWith = (data: unknown) => ({ status: 200, body: { success: true, data }, times: 1 });
  // With a url but no room in the answer, the form has to put the cover into the room by a second
  // request.
  world.faults.add({ path: '*/live-rooms/media', ...answerWith({ url }) });
  world.faults.add({ path: '*/live-rooms', method: 'PUT', asking: url, ...answerWith({}) });
  await creation.submit(facts);
  expect(creation.getSnapshot().error).toBeNull();
  // As refresh is a stub, the request for the cover is the last one made.
  expect(httpRequests.at(-1)?.init).toMatchObject({
    method: 'PUT',
    body: expect.stringContaining(url),
  });
  expect(opened).toHaveLength(1);
});

test('a room that was there before gets no cover, and is offered instead', async () => {
  // Made outside the form, so the form doesn't take it for its own and leaves its cover alone.
  const { id } = world.messaging.live.create(world.person, { name: 'Mine' });
  const creation = open();
  creation.edit({ cover: COVER });
  await creation.submit(facts);
  expect(creation.getSnapshot().existingRoom).toMatchObject({ id });
  expect(hosted()[0]?.coverUri).toBeUndefined();
  creation.openExisting();
  expect(opened).toEqual([id]);
});

test('an answer that comes to another user changes nothing', async () => {
  const creation = open();
  const submitting = creation.submit(facts);
  // Changed while the request is under way: from here on the form takes no changes and opens no
  // room, so even an error would not show.
  isCurrent = false;
  await submitting;
  expect(opened).toEqual([]);
  expect(creation.getSnapshot().error).toBeNull();
});
