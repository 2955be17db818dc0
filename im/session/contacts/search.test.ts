/*
 * Runs the parts behind the search screens against one engine world that is started for all tests
 * here: messages, the directory, friends, relationships and the statuses of groups. Faults set by
 * path delay, fail or replace answers, and the list of recorded requests shows how often something
 * was asked. Only the faults and that list are emptied before each test, so tests count on nothing
 * else being reset.
 */
import '@/tools/standin/startStandinForApp';
import type { MessageSearchGroup } from '@/im/model/contacts/searchRecords';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { createDirectorySearch } from './directorySearch';
import { createFriendSync } from './friendSync';
import { createGroupStatuses } from './groupStatuses';
import { searchNativeImDeviceMessages } from './searchNativeImDeviceMessages';
import { createSearchRelations } from './searchRelations';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(() => {
  world.faults.clear();
  // Emptied in place, because the array is shared with the code that records into it.
  httpRequests.splice(0);
});

const isCurrent = () => true;
const askedFor = (path: string) => httpRequests.filter(({ url }) => url.includes(path)).length;
/** Longer than any search waits for typing to rest. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 700));

test('a message that no client could read hides no other', async () => {
  const { friend } = world.messaging;
  friend.send('', { content: 'a needle without a type' });
  friend.write('a needle');
  const found = await searchNativeImDeviceMessages('needle', world.userId, isCurrent);
  // The odd message is left out without making the whole search a failure.
  expect(found.failed).toBe(false);
  expect(found.messages.map(({ text }) => text)).toEqual(['a needle']);
});

test('an answer shows for its own query only, and isn’t asked for twice', async () => {
  world.messaging.people.add('Ana Costa');
  const search = createDirectorySearch('all', isCurrent);
  const started: string[] = [];
  const ask = (options = {}) => search.search(options, (query) => started.push(query));
  search.setQuery('a');
  // A single letter starts no request, as `started` shows further down.
  await ask();
  search.setQuery('ana');
  const late = ask();
  search.setQuery('anab');
  // The answer for 'ana' comes when the query is already 'anab', so it must not be shown.
  await late;
  expect(search.getState().result).toBeNull();
  search.setQuery('ana');
  await ask();
  await ask({ reuseCurrentResult: true });
  expect(search.getState().result?.users.map(({ nickname }) => nickname)).toEqual(['Ana Costa']);
  // One start is the late request and one the repeated query. The call with `reuseCurrentResult`
  // adds none, as the result for 'ana' is already there.
  expect(started).toEqual(['ana', 'ana']);
  expect(askedFor('/directory/search')).toBe(2);

  // Without `reuseCurrentResult` the same query is sent again. It fails now, and the person found
  // before must stay next to the error.
  world.faults.add({ path: '*/directory/search', status: 503 });
  await ask();
  expect(search.getState().result).toMatchObject({
    completed: true,
    users: [{ name: 'Ana Costa' }],
  });
  expect(search.getState().result?.error).toBeTruthy();
});

test('pages of the group directory follow each other, and those that are there stay', async () => {
  const { groups, friend } = world.messaging;
  // Of these 45 groups, 40 are there after page 2, and the last five come with page 3.
  for (let count = 0; count < 45; count += 1) groups.create(friend.person, { name: `G ${count}` });
  const search = createDirectorySearch('groups', isCurrent);
  const isBrowsed = () => search.getState().result !== null && !search.getState().browsing;
  search.browse();
  await world.until(isBrowsed);
  // Two calls at once must bring one further page: if both counted, there would be more than 40
  // groups.
  await Promise.all([search.loadMore(), search.loadMore()]);
  expect(search.getState().result?.groups).toHaveLength(40);
  // Fails once. The page stays at 2 with more to come, so the next call can ask for page 3 again
  // and clear the error.
  world.faults.add({ path: '*/directory/groups', status: 500, times: 1 });
  await search.loadMore();
  expect(search.getState().result).toMatchObject({ page: 2, hasMore: true });
  await search.loadMore();
  expect(search.getState().result).toMatchObject({ page: 3, hasMore: false, error: null });
});

test('all friends are read, page by page; a list that never ends is given up', async () => {
  const { people, relationships } = world.messaging;
  for (let count = 0; count < 120; count += 1) {
    relationships.befriend(people.add(`Friend ${count}`), world.person);
  }
  const hydrated: string[] = [];
  const hydrate = async (ids: readonly string[]) => void hydrated.push(...ids);
  const sync = createFriendSync(world.userId, hydrate, isCurrent);
  sync.run('first look');
  // The number of hydrated ids is awaited too, so that the wait can't end before the later pages
  // have been handled.
  await world.until(() => !sync.getState().loading && hydrated.length > 100);
  // The 120 made above and one friend who was there before.
  expect(sync.getState().users).toHaveLength(121);
  expect(hydrated).toHaveLength(121);

  // Each page is empty but promises another one, so reading until `hasMore` is false would never
  // end.
  world.faults.add({
    path: '*/social/friends',
    status: 200,
    body: { success: true, data: { users: [], hasMore: true } },
  });
  // A reason that has already led to a run starts nothing; a new one does. When that run is given
  // up, the 121 friends from before stay.
  sync.run('first look');
  expect(sync.getState().loading).toBe(false);
  sync.run('a press');
  await world.until(() => sync.getState().failed);
  expect(sync.getState().users).toHaveLength(121);
});

test('each person in sight is asked about once, and a change outruns an older answer', async () => {
  const { people } = world.messaging;
  const uids = ['Ada', 'Bea', 'Cleo', 'Dee'].map((name) => people.add(name).socialUid).sort();
  const [first = '', ...others] = uids;
  const relations = createSearchRelations(isCurrent);
  const close = relations.open();
  relations.want(uids);
  // Replaces the four wanted just before, while the timer still runs. That is why one request goes
  // out and not four.
  relations.want([first]);
  world.faults.add({ path: '*/social/relationship', delay: 100, times: 1 });
  await settle();
  expect(askedFor('/social/relationship')).toBe(1);

  relations.want([first, ...others]);
  world.faults.add({ path: '*/social/relationship', delay: 200 });
  // The three others fill all places in flight, which makes 1 + 3 = 4 requests, each now held back
  // for 200 ms.
  await world.until(() => askedFor('/social/relationship') === 4);
  const last = others.at(-1) ?? '';
  // Comes while the request for the same person is still out. That older answer must not overwrite
  // `following`, and no fifth request may follow.
  relations.update(last, { following: true });
  await settle();
  expect(relations.getState().values.get(last)?.following).toBe(true);
  expect(relations.getState().values.size).toBe(4);
  expect(askedFor('/social/relationship')).toBe(4);
  close();
});

test('of a list of groups that grows, only the new ones are asked about', async () => {
  const { groups, friend, admissions } = world.messaging;
  const [open, closed, waiting] = (['open', 'invite', 'approval'] as const).map((joinPolicy) =>
    groups.create(friend.person, { joinPolicy }),
  );
  if (!open || !closed || !waiting) throw new Error('No groups');
  admissions.ask(waiting, world.person);
  const toResult = ({ id }: { id: string }) =>
    ({ groupId: id, joinStatus: 'available' }) as MessageSearchGroup;
  const joined = { groupId: 'gmine', joinStatus: 'joined' } as MessageSearchGroup;
  const statuses = createGroupStatuses({ isCurrent, onJoined: () => {}, onFailure: () => {} });
  const close = statuses.open();
  statuses.follow([joined, toResult(open), toResult(closed)]);
  await settle();
  // Three groups are followed but two are asked about, as the joined one needs no preview.
  expect(askedFor('/join-preview')).toBe(2);
  statuses.follow([joined, toResult(open), toResult(closed), toResult(waiting)]);
  await settle();
  // The longer list adds one request, for the group that waits for approval.
  expect(askedFor('/join-preview')).toBe(3);
  expect(Object.fromEntries(statuses.getState().statuses)).toEqual({
    [open.id]: 'available',
    [closed.id]: 'available',
    [waiting.id]: 'pending',
  });
  close();
  // Opened and closed at once: nothing may be asked after that.
  statuses.open()();
  await settle();
  expect(askedFor('/join-preview')).toBe(3);
});
