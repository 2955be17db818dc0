/*
 * Runs ContactsList against a test world whose service answers its requests. Each test gets a list
 * that has been entered and has finished its first load, and the faults are cleared after it. One
 * test follows paging through a failure, the other counts requests to see when the cache is
 * enough.
 */
import '@/tools/standin/startStandinForApp';
import { invalidateNativeImContacts } from '@/im/session/caches/contacts';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { ContactsList } from './ContactsList';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let key: string;
let list: ContactsList;
let leave: () => void;
let accounts = 0;
beforeAll(async () => {
  world = await startEngineWorld();
  const { people, relationships } = world.messaging;
  // Makes 79 friends, from 1 to 79; the tests count on 80 in all, one more than this adds.
  for (let count = 1; count < 80; count += 1) {
    relationships.befriend(people.add(`Friend ${count}`), world.person);
  }
});
afterAll(() => world.end());
beforeEach(async () => {
  accounts += 1;
  // A new key for each test keeps the pages cached by one from being found by the next.
  key = `${accounts}:${world.userId}`;
  list = new ContactsList(key, () => true);
  leave = list.enter();
  await settled();
});
afterEach(() => {
  leave();
  world.faults.clear();
});

/**
 * The counts load beside the first page, so the end of `loading` alone wouldn't show that they are
 * there.
 */
const settled = () =>
  world.until(() => {
    const { loading, refreshing, counts } = list.getState();
    return !loading && !refreshing && counts !== undefined;
  });
const countRequests = () => world.requests.filter(({ path }) => path.includes('/social/')).length;

test('a failed page is asked for again where it broke off, and only on a press', async () => {
  // Pages bring 30 friends, so this makes 60, and the next request meets the fault at offset 60.
  await list.loadMore();
  world.faults.add({ path: '*/social/friends', status: 500, times: 1 });
  await list.loadMore();
  expect(list.getState()).toMatchObject({ failure: 'more', loadingMoreFriends: false });
  // Does nothing, since a failure is noted; only the retry below fetches the last 20.
  await list.loadMore();
  expect(list.getState().friends).toHaveLength(60);
  await list.retry();
  expect(list.getState()).toMatchObject({
    failure: null,
    friendCount: 80,
    friends: { length: 80 },
  });
});

test('who comes back soon sees the list without a request, until somebody new follows', async () => {
  leave();
  const before = countRequests();
  // Has the same key as the list just left, so its constructor finds the cached page before enter
  // is called.
  list = new ContactsList(key, () => true);
  expect(list.getState()).toMatchObject({ loading: false, friends: { length: 30 } });
  leave = list.enter();
  await settled();
  expect(countRequests()).toBe(before);
  invalidateNativeImContacts(key);
  await world.until(() => countRequests() === before + 3);
});
