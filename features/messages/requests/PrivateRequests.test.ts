/*
 * Runs `PrivateRequests` against a simulated messaging world and checks decisions, blocks with and
 * without a report, and paging. The world is shared by all tests and not reset between them, while
 * each test gets a new list object and a cleared `onAllowed`.
 */
import '@/tools/standin/startStandinForApp';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { PrivateRequests } from './PrivateRequests';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let requests: PrivateRequests;
// The capabilities must be known before a test starts, since `PrivateRequests` loads and decides
// nothing while governance isn't offered.
beforeAll(async () => {
  world = await startEngineWorld();
  await refreshImCapabilities();
});
afterAll(() => world.end());
const onAllowed = jest.fn();
beforeEach(() => {
  onAllowed.mockClear();
  requests = new PrivateRequests('pending', world.userId, () => true, onAllowed);
});

/**
 * A nickname that is already known writes again as the same person, which gives one request with
 * more messages instead of a second one.
 */
const writeAs = (nickname: string) => {
  const { friend, people } = world.messaging;
  const person = people.list().find((known) => known.nickname === nickname);
  friend.write('Hello', { as: person ?? people.add(nickname) });
};
const names = () => requests.getState().items.map(({ name }) => name);
/**
 * Looks into the present state at each call, so that after a reload the test gets the new request
 * with its new version.
 */
const find = (nickname: string) => {
  const request = requests.getState().items.find(({ name }) => name === nickname);
  if (!request) throw new Error(`No request of ${nickname}`);
  return request;
};

// The second message makes the request in the list outdated, and the first press fails. `decide`
// has then reloaded the list, so the second `find` returns a request that can be allowed.
// `onAllowed` counts the success only.
test('who writes on while the user decides can be allowed with the next press', async () => {
  writeAs('Ana');
  await requests.open();
  writeAs('Ana');
  await requests.decide(find('Ana'), 'allow');
  expect(requests.getState().error).toBe('social.privateGovernanceUpdateFailed');
  await requests.decide(find('Ana'), 'allow');
  expect(requests.getState()).toMatchObject({ items: [], error: null, busyUserId: null });
  expect(onAllowed).toHaveBeenCalledTimes(1);
});

// The first call shows that a failed report stops the block; the second uses the same request
// without a report and goes through.
test('nobody is blocked whose report was refused; without one they are', async () => {
  const { relationships, people } = world.messaging;
  writeAs('Bo');
  await requests.open();
  const bo = find('Bo');
  const messageIds = bo.preview.map(({ messageId }) => messageId);
  await requests.block(bo, { messageIds, reason: 'spam' });
  expect(requests.getState().error).toBe('social.privateGovernanceReportFailed');
  expect(relationships.blocks(world.person, people.get(bo.userId))).toBe(false);
  await requests.block(bo);
  expect(relationships.blocks(world.person, people.get(bo.userId))).toBe(true);
  expect(names()).toEqual([]);
});

// With 21 writers and pages of 20, one is left for `loadMore`, after which the cursor is gone.
test('later pages follow, and list nobody twice', async () => {
  for (let count = 1; count <= 21; count += 1) writeAs(`Writer ${count}`);
  await requests.open();
  expect(names()).toHaveLength(20);
  await requests.loadMore();
  expect(new Set(names()).size).toBe(21);
  expect(requests.getState()).toMatchObject({ nextCursor: undefined, loading: false });
});
