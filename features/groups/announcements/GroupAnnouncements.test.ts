/*
 * Runs `GroupAnnouncements` against a simulated chat service, with faults added to its requests to
 * lose answers or refuse them. The tests share one world and one open session, so faults are
 * cleared before each test and each test makes a group of its own. What the service holds is
 * compared with what the holder reports, since the two can differ when an answer is lost.
 */
import '@/tools/standin/startStandinForApp';
import { groupMembershipScope } from '@/im/session/groups/groupChanges';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { GroupAnnouncements } from './GroupAnnouncements';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let chats: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
  chats = await world.open();
});
afterAll(async () => {
  chats.end();
  await world.end();
});
beforeEach(() => world.faults.clear());

const NEWS = {
  title: 'Sunday',
  content: 'We meet at nine',
  status: 'active',
  expiresAt: '2099-01-01T08:00:00.000Z',
} as const;
const POST = { path: '*/groups/announcements', method: 'POST' };

/** A group that the user runs. */
async function openGroup(legacy = '') {
  const { groups, announcements } = world.messaging;
  const group = groups.create(world.person, { name: 'Hikers' });
  // Set before the refresh, because the holder reads the old text from the account's store and not
  // from the service.
  group.announcement = legacy;
  await chats.refresh();
  const holder = new GroupAnnouncements({
    groupId: group.id,
    membershipScope: groupMembershipScope(0, world.userId, group.id),
    isCurrent: () => true,
    readAccount: chats.store.getSnapshot,
  });
  const close = holder.open();
  // The first reading has to end before a test saves: the ids listed by then are what a doubtful
  // creation is compared with.
  await world.until(() => !holder.getState().loading);
  const titles = () => announcements.listOf(group).map(({ title }) => title);
  return { group, holder, close, titles };
}

// Sunday's answer is lost, but the reading that follows finds it, so the save counts as done. For
// Monday that reading fails too: the second press stops at the check and posts nothing, and the
// third finds the announcement standing.
test('an announcement whose answer is lost is told once, however often the user presses', async () => {
  const { holder, titles, close } = await openGroup();
  world.faults.add({ ...POST, loseAnswer: true, times: 1 });
  expect(await holder.save(NEWS)).toBe(true);
  expect(titles()).toEqual(['Sunday']);

  const again = { ...NEWS, title: 'Monday' };
  world.faults.add({ ...POST, loseAnswer: true, times: 1 });
  world.faults.add({ path: '*/context', status: 502 });
  expect(await holder.save(again)).toBe(false);
  expect(await holder.save(again)).toBe(false);
  expect(holder.getState().error).toBeTruthy();
  world.faults.clear();
  expect(await holder.save(again)).toBe(true);
  expect(titles()).toEqual(['Sunday', 'Monday']);

  // Here the request fails without creating anything, so the second press finds no Tuesday and
  // posts it again.
  world.faults.add({ ...POST, status: 0, times: 1 });
  const lost = { ...NEWS, title: 'Tuesday' };
  expect([await holder.save(lost), await holder.save(lost)]).toEqual([false, true]);
  expect(titles()).toEqual(['Sunday', 'Monday', 'Tuesday']);
  close();
});

// The removal reports failure, yet the list is read again afterwards, so the item disappears while
// the error stays.
test('one that is gone though the answer was lost leaves the list', async () => {
  const { holder, close } = await openGroup();
  await holder.save(NEWS);
  const id = holder.getState().items[0]?.id ?? 0;
  world.faults.add({ path: `*/${id}`, method: 'DELETE', loseAnswer: true, times: 1 });
  expect(await holder.remove(id)).toBe(false);
  expect(holder.getState()).toMatchObject({ items: [], error: expect.any(Error) });
  close();
});

test('published ones change places; drafts stay out of it', async () => {
  const { holder, titles, close } = await openGroup();
  await holder.save(NEWS);
  await holder.save({ ...NEWS, title: 'Draft', status: 'draft' });
  await holder.save({ ...NEWS, title: 'Monday' });
  const idOf = (title: string) =>
    holder.getState().items.find((item) => item.title === title)?.id ?? 0;
  expect(await holder.move(idOf('Monday'), -1)).toBe(true);
  expect(titles()).toEqual(['Monday', 'Sunday', 'Draft']);
  // Monday is first by now and has no neighbour above; the draft isn't among the published ids.
  // Both are turned down before any request.
  expect(await holder.move(idOf('Monday'), -1)).toBe(false);
  expect(await holder.move(idOf('Draft'), -1)).toBe(false);
  close();
});

test('the old announcement goes, and what was renamed meanwhile keeps its name', async () => {
  const { group, holder, close } = await openGroup('Mind the dog');
  // Renamed at the service without a refresh, so the account still holds the old name while the
  // old text is cleared.
  group.terms.name = 'Climbers';
  expect(await holder.importLegacy('Announcements')).toBe(true);
  expect([group.terms.name, group.announcement]).toEqual(['Climbers', '']);
  expect(holder.getState().items).toMatchObject([{ content: 'Mind the dog', expiresAt: null }]);
  expect(await holder.removeLegacy()).toBe(false);
  close();
});
