/*
 * Runs the loaders of the group context and of the chat snapshot against a simulated messaging
 * service that the tests share. Each test opens its own group, changes it at the service or
 * invalidates what the app holds, and checks which data and rights survive. The recorded requests
 * show what was really sent.
 */
import '@/tools/standin/startStandinForApp';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { httpRequests } from '@/platform/http/http.node';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { groupChatInfoCache } from '../caches/chatAccessCaches';
import {
  groupMembershipScope,
  invalidateGroupData,
  invalidateGroupMembership,
} from './groupChanges';
import { loadNativeImGroupChatSnapshot } from './groupChatSnapshot';
import {
  loadNativeImGroupContext,
  readNativeImGroupContext,
  restoreNativeImGroupContext,
} from './groupContext';
import { getGroupMembershipRevision } from './groupRevisions';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());

const wanted = { requireCurrent: () => {} };

function openGroup() {
  const group = world.createGroup();
  const scope = groupMembershipScope(0, world.userId, group.id);
  const load = () => loadNativeImGroupContext(group.id, scope, wanted);
  // The revision is read at each call, so a load after a membership change asks for the new one.
  const loadChat = () =>
    loadNativeImGroupChatSnapshot(group.id, scope, getGroupMembershipRevision(scope), wanted);
  return { group, scope, load, loadChat };
}

/** What the context calls sent, since the start of the test. */
function sentVersions(groupId: string): unknown[] {
  const calls = httpRequests.filter(({ url }) => url.endsWith(`${groupId}/context`));
  return calls.map(({ init }) => JSON.parse(String(init.body)).knownVersion);
}

test('what stands is told again without its data, until the group changes', async () => {
  const { group, scope, load } = openGroup();
  const first = await load();
  // Served from the fresh entry without a request, which is why four loads in this test send only
  // three versions.
  expect(await load()).toBe(first);
  invalidateGroupData(scope);
  expect(readNativeImGroupContext(scope)).toMatchObject({ fresh: false, verified: true });
  // The held version is sent, the service answers without data and the held object is used again;
  // toBe checks that it is the same object, not just an equal one.
  expect(await load()).toBe(first);
  group.terms.name = 'Renamed';
  invalidateGroupData(scope);
  expect((await load()).group.name).toBe('Renamed');
  expect(sentVersions(group.id)).toEqual([undefined, expect.any(String), expect.any(String)]);
});

test('a service without the context call gives the same in parts', async () => {
  const { load, scope } = openGroup();
  world.messaging.contexts.isOffered = false;
  await refreshImCapabilities();
  const data = await load();
  world.messaging.contexts.isOffered = true;
  await refreshImCapabilities();
  // What was loaded in parts carries no version, so the next load has to bring the data itself,
  // and only equality can be expected.
  invalidateGroupData(scope);
  expect(await load()).toEqual(data);
});

test('a copy shows at once, but gives no rights; who has lost access keeps none', async () => {
  const { group, scope, load, loadChat } = openGroup();
  await load();
  // Clearing this cache also empties the contexts in memory, through the subscription in
  // groupContext.ts, but leaves the copy on the phone.
  const lose = () => groupChatInfoCache.clear();
  lose();
  await restoreNativeImGroupContext(scope);
  const copy = readNativeImGroupContext(scope);
  expect(copy).toMatchObject({ fresh: false, verified: false });
  expect(copy?.data.settings.canSendMessages).toBe(false);
  expect(copy?.data.group).toEqual(expect.not.objectContaining({ role: expect.anything() }));

  // The service now denies the read, which removes the phone's copy as well, so the restore at the
  // end finds nothing.
  group.members.delete(world.userId);
  const { snapshot } = await loadChat();
  expect(snapshot).toMatchObject({ denied: true, canSendMessages: false });
  lose();
  await restoreNativeImGroupContext(scope);
  expect(readNativeImGroupContext(scope)).toBeUndefined();
});

test('a failure keeps what the user may do, but not over a change of their membership', async () => {
  const { scope, loadChat } = openGroup();
  expect((await loadChat()).snapshot.canSendMessages).toBe(true);
  invalidateGroupData(scope);
  world.faults.add({ path: '*/context', status: 500 });
  const failed = await loadChat();
  expect([failed.failure !== undefined, failed.snapshot.canSendMessages]).toEqual([true, true]);
  // The fault still stands, so the next load fails too, but a right outlives a failure only within
  // one membership revision.
  invalidateGroupMembership(scope);
  expect((await loadChat()).snapshot.canSendMessages).toBe(false);
});
