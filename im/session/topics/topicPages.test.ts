/*
 * Runs the page loads against a messaging world for tests and looks at the requests sent, the
 * pages held and the errors that callers get. Each test makes a group of its own, so nothing is
 * held for it at first. The world is started once for all tests, and its faults are cleared before
 * each.
 */
import '@/tools/standin/startStandinForApp';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { groupMembershipScope, invalidateGroupData } from '../groups/groupChanges';
import { invalidateGroupTopicAccess } from './topicAccess';
import { buildGroupTopicsScope, loadGroupTopicsPage, readGroupTopicsPage } from './topicPages';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());

const current = () => {};

function openGroup(topics = 0) {
  const { groups, topics: desk } = world.messaging;
  const group = groups.create(world.person, { name: 'Hikers' });
  for (let count = 1; count <= topics; count += 1) {
    desk.create(group, world.person, { title: `Topic ${count}` });
  }
  // The access revision is fixed, so the scope stays the same after an invalidation: an empty read
  // then means that the page was dropped, not that another key was asked.
  const scope = buildGroupTopicsScope({
    walletScope: getWalletCoreSessionScope(),
    sessionGeneration: 0,
    userId: world.userId,
    groupId: group.id,
    accessRevision: '1:0:0:0',
  });
  const load = (
    options: Parameters<typeof loadGroupTopicsPage>[4] = {},
    signal = new AbortController().signal,
  ) => loadGroupTopicsPage(scope, group.id, signal, current, options);
  const asked = () => httpRequests.filter(({ url }) => url.includes(`${group.id}/topics`)).length;
  return { group, scope, load, asked };
}

test('callers share one request, which lasts as long as one of them waits', async () => {
  const { load, asked } = openGroup();
  const leaving = new AbortController();
  // Both calls are made before an answer can arrive, so the second joins the flight of the first.
  // Only the caller whose signal is aborted gets the error.
  const [left, stayed] = [load({}, leaving.signal), load()];
  leaving.abort();
  await expect(left).rejects.toMatchObject({ name: 'AbortError' });
  expect((await stayed).items).toMatchObject([{ topicId: 'general' }]);
  // The page is fresh by now, so this load is answered from what is held and sends nothing.
  await load();
  expect(asked()).toBe(1);
});

test('a change of the topics makes what is held, or on its way, stale', async () => {
  const { group, scope, load, asked } = openGroup();
  const change = () =>
    invalidateGroupData(groupMembershipScope(0, world.userId, group.id), ['channels']);
  // The change comes while this request runs: its page is stored but not fresh, so the next load
  // asks again. The last change forces a third request.
  const loading = load();
  change();
  await loading;
  expect(readGroupTopicsPage(scope)).toMatchObject({ fresh: false });
  await load();
  expect(readGroupTopicsPage(scope)).toMatchObject({ fresh: true });
  change();
  await load();
  expect(asked()).toBe(3);
});

test('whoever loses a right sees nothing of what was held, or was on its way', async () => {
  const { group, scope, load } = openGroup();
  await load();
  // Without `force` the fresh page would be returned, and no request would be on its way.
  const late = load({ force: true });
  invalidateGroupTopicAccess(group.id);
  await expect(late).rejects.toMatchObject({ name: 'AbortError' });
  expect(readGroupTopicsPage(scope)).toBeUndefined();
});

test.each([
  [404, false],
  [500, true],
])('after an answer of %s, what was held stays: %s', async (status, stays) => {
  const { scope, load } = openGroup();
  await load();
  const body = { success: false, error: { code: status, message: 'Refused' } };
  world.faults.add({ path: '*/topics', status, body, times: 1 });
  // Even where the held page is dropped, the caller gets the service's message and not an
  // AbortError.
  await expect(load({ force: true })).rejects.toThrow('Refused');
  expect(readGroupTopicsPage(scope) !== undefined).toBe(stays);
});
