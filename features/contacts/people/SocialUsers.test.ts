import '@/tools/standin/startStandinForApp';
import { privateRelationshipCache } from '@/im/session/caches/privateCaches';
import type { Person } from '@/tools/standin/messaging/people/People';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { SocialUsers, type SocialUsersMode } from './SocialUsers';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
// Only follows towards the user and faults are undone here. People, blocks and the user's own
// follows stay in the shared world, so a test should look for the people it added and not count on
// an empty following list.
beforeEach(() => {
  const { people, relationships } = world.messaging;
  for (const person of people.list()) relationships.unfollow(person, world.person);
  world.faults.clear();
});

const open = (mode: SocialUsersMode) =>
  new SocialUsers(mode, {
    isCurrent: () => true,
    presenceScope: `1:${world.userId}`,
    refreshUnreadSummary: () => Promise.resolve(),
  });
const addFollowers = (count: number): readonly Person[] => {
  const { people, relationships } = world.messaging;
  return Array.from({ length: count }, (_, index) => {
    const person = people.add(`Follower ${index}`);
    relationships.follow(person, world.person);
    return person;
  });
};
const find = (list: SocialUsers, person: Person | undefined) =>
  list.getState().users.find(({ socialUid }) => socialUid === person?.socialUid);
/**
 * A new list starts with loading true and enter sets it before its first await, so this cannot
 * pass before the first page is in.
 */
const settled = (list: SocialUsers) =>
  world.until(() => !list.getState().loading && !list.getState().refreshing);

test('a list that was read on keeps its length through a change, and starts anew when pulled', async () => {
  const followers = addFollowers(130);
  const list = open('followers');
  list.enter();
  await settled(list);
  // The first page brings 20, pages 2 to 6 bring 100 more and page 7 the last 10, which makes 130.
  for (let page = 2; page <= 7; page += 1) await list.loadMore();
  expect(list.getState().users).toHaveLength(130);

  const last = find(list, followers.at(-1));
  // The reload after the change asks for min(100, 130) = 100 people, and the 30 held behind them
  // are kept. A refresh asks for 20 instead, which begins a new list.
  await list.toggle(last ?? {}, 'follow');
  expect(find(list, followers.at(-1))).toMatchObject({ following: true, friend: true });
  expect(list.getState()).toMatchObject({ busyUid: null, message: null });
  expect(list.getState().users).toHaveLength(130);
  await list.refresh();
  expect(list.getState()).toMatchObject({ hasMore: true, users: { length: 20 } });
});

test('nobody is left out of a long list when others come or go while it is read', async () => {
  const { people, relationships } = world.messaging;
  const early = people.add('Early');
  const followed = addFollowers(170);
  for (const person of followed) relationships.follow(world.person, person);
  const readAll = async (list: SocialUsers) => {
    // The loop ends because loadMore clears hasMore on the last page, and also on an empty one.
    while (list.getState().hasMore) await list.loadMore();
    return new Set(list.getState().users.map(({ socialUid }) => socialUid));
  };
  const openLong = async (mode: SocialUsersMode) => {
    const list = open(mode);
    list.enter();
    await settled(list);
    // Reads 120 people, more than the 100 one reload can bring, so that later updates must join a
    // new page to the held rest.
    for (let page = 2; page <= 6; page += 1) await list.loadMore();
    return list;
  };

  const following = await openLong('following');
  for (const index of [5, 110])
    await following.toggle(find(following, followed[index]) ?? {}, 'follow');
  const left = followed.filter((_, index) => index !== 5 && index !== 110);
  const shown = await readAll(following);
  expect(left.filter(({ socialUid }) => !shown.has(socialUid))).toEqual([]);

  const followers = await openLong('followers');
  relationships.follow(early, world.person);
  // If Early comes first, the new page holds Early and 99 known people. The 21 known ones behind
  // them stay, and the next offset is 121.
  await followers.update();
  const all = await readAll(followers);
  expect([early, ...followed].filter(({ socialUid }) => !all.has(socialUid))).toEqual([]);
});

test('a block whose answer is lost counts, and chats learn of it', async () => {
  const [person, other] = addFollowers(2);
  const list = open('followers');
  list.enter();
  await settled(list);
  // The entry must be gone afterwards although the request throws: the cache is invalidated in a
  // finally block.
  privateRelationshipCache.write('any', { canSend: true } as never);
  world.faults.add({ path: '*/social/block', loseAnswer: true });
  // The service makes the block but the answer fails. The reload no longer finds the person, which
  // counts as a block made, so the error text is dropped. With status 500 below, the person is
  // still listed and the message stays.
  await list.toggle(find(list, person) ?? {}, 'block');
  expect(find(list, person)).toBeUndefined();
  expect(list.getState().message).toBeNull();
  expect(privateRelationshipCache.read('any')).toBeUndefined();

  world.faults.clear();
  world.faults.add({ path: '*/social/block', status: 500 });
  await list.toggle(find(list, other) ?? {}, 'block');
  expect(list.getState().message).toEqual(expect.any(String));
});

test('who leaves during a load finds the list loading on when they are back', async () => {
  addFollowers(50);
  const list = open('followers');
  const leave = list.enter();
  await settled(list);
  // Not awaited, so that leaving happens while the page is under way. Its 20 people are then
  // dropped, and the list stays at 20.
  const more = list.loadMore();
  leave();
  await more;
  expect(list.getState()).toMatchObject({ loadingMore: false, users: { length: 20 } });
  list.enter();
  await settled(list);
  await list.loadMore();
  expect(list.getState().users).toHaveLength(40);
});
