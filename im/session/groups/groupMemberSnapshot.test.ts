import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { groupMembershipScope, invalidateGroupMembership } from './groupChanges';
import { loadNativeImGroupMemberSnapshot } from './groupMemberSnapshot';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());

const people = (count: number, from = 0) =>
  Array.from({ length: count }, (_, index) => `u${from + index}`);

function openGroup() {
  const { id } = world.createGroup();
  const scope = groupMembershipScope(0, world.userId, id);
  const load = (userIds: readonly string[]) =>
    loadNativeImGroupMemberSnapshot(id, scope, userIds, { requireCurrent: () => {} });
  // Gives the number of ids in each member request for this group, in the order sent.
  const asked = () =>
    world.requests
      .filter(({ path, body }) => path.endsWith('/group-members') && body.includes(id))
      .map(({ body }) => JSON.parse(body).userIds.length);
  return { scope, load, asked };
}

// The first load wants 250 people, so it asks for 100, 100 and 50. Of the next 250 only u249 is
// new, which makes the 1. With 301 the limit of 300 is passed.
test('each person is asked about once, in parts, whether a member or not', async () => {
  const { load, asked } = openGroup();
  const { members } = await load([world.userId, ...people(249)]);
  expect(members.map(({ userId }) => userId)).toEqual([world.userId]);
  await load(people(250));
  expect(asked()).toEqual([100, 100, 50, 1]);
  await expect(load(people(301))).rejects.toThrow('exceeds request budget');
});

test('callers for different people share the wait, and each gets theirs', async () => {
  const { load, asked } = openGroup();
  const [mine, other] = await Promise.all([load([world.userId]), load([world.friendId])]);
  expect(mine.members).toHaveLength(1);
  expect(other.members.map(({ userId }) => userId)).toContain(world.friendId);
  // The second caller finds itself uncovered by the first load and asks again, for its own person
  // only.
  expect(asked()).toEqual([1, 1]);
});

test('a change of the membership drops what is on its way', async () => {
  const { scope, load } = openGroup();
  const late = load([world.friendId]);
  invalidateGroupMembership(scope);
  await expect(late).rejects.toMatchObject({ name: 'AbortError' });
});
