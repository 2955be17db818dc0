/*
 * Runs the refresh operations against an engine world that logs requests and can be told to fail
 * some paths. `open` wires a new store and writer to the operations and passes a mocked `connect`,
 * so the tests can watch how often lists are read, which error the store holds and who asks for a
 * connection. The world is shared by the tests, so faults are cleared and it is started again
 * before each one.
 */
import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { disconnectImEngine } from '../transport/engine';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImStore } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { createNativeImRefresh } from './refresh';
import { messagingPayload } from './testing/signIn';

/**
 * Ends of the paths that `reads` counts. The first belongs to the conversations, the others to the
 * directories, so [2, 2, 2] means two passes over both kinds.
 */
const LISTS = ['transport/conversations/list', 'groups', 'private/conversations'];

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(async () => {
  world.faults.clear();
  await world.start();
});

function open() {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const connect = jest.fn();
  const operations = createNativeImRefresh(writer, connect);
  writer.write({ ...operations, payload: messagingPayload(world.userId) });
  // Emptied last, so that `reads` counts just what is asked from here on.
  world.requests.length = 0;
  /** How often each list was read. */
  const reads = () =>
    LISTS.map((list) => world.requests.filter(({ path }) => path.endsWith(`/im/${list}`)).length);
  return { ...operations, store, writer, connect, reads };
}

test('all who ask while lists are read share one more pass, and nobody else needs one soon', async () => {
  const { refresh, reads } = open();
  const first = refresh();
  // Waits until the first pass has sent something. Asked sooner, the two others would still fall
  // into that pass, and the counts would be 1.
  while (world.requests.length === 0) await new Promise((resolve) => setTimeout(resolve, 1));
  const others = [refresh(), refresh()];
  expect(others).toEqual([first, first]);
  await first;
  expect(reads()).toEqual([2, 2, 2]);
  await refresh({ background: true });
  expect(reads()).toEqual([2, 2, 2]);
});

test('one list that fails costs no other, and is told only to who asked', async () => {
  world.createGroup();
  world.messaging.friend.write('Hello');
  world.faults.add({ path: '*/im/friend-applications', status: 500 });
  const { refresh, store } = open();
  // The background pass logs the failure but leaves `error` null; the next one, in the user's
  // name, writes it.
  await refresh({ background: true });
  const { groups, conversations, error } = store.getSnapshot();
  expect([groups.length, conversations.length > 0, error]).toEqual([1, true, null]);
  await refresh();
  expect(store.getSnapshot().error).not.toBeNull();
  world.faults.clear();
  await refresh();
  expect(store.getSnapshot().error).toBeNull();
});

test('what is wrong with the connection stands until there is one, however fresh the lists are', async () => {
  const { refresh, store, writer } = open();
  await refresh();
  disconnectImEngine();
  const error = 'social.messageSignedInElsewhere';
  writer.write({ error });
  // Both kinds are fresh, so this reads nothing. The next call does run a pass, but a pass without
  // failures clears no error while the connection is down.
  await refresh({ background: true });
  await refresh();
  expect(store.getSnapshot().error).toBe(error);
});

test('a group that the user joins is there before the service tells of it', async () => {
  const { refreshGroups, recordJoinedGroup, store } = open();
  await refreshGroups();
  // Not awaited before the check: the group is written before the call returns its promise.
  const joining = recordJoinedGroup({ id: 'gnew' });
  const isListed = () => store.getSnapshot().conversations.some((one) => one.targetId === 'gnew');
  expect(isListed()).toBe(true);
  await joining;
});

test.each([
  [true, false],
  [false, true],
])('without a connection it asks for one; background: %s', async (background, isUsersWish) => {
  const { refresh, connect, writer } = open();
  disconnectImEngine();
  await refresh({ background });
  expect(connect.mock.calls).toEqual([[isUsersWish]]);
  connect.mockClear();
  writer.write({ payload: null });
  await refresh({ background });
  expect(connect.mock.calls).toEqual(background ? [] : [[true]]);
});
