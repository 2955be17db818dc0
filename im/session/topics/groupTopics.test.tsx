/*
 * Mounts the hooks for a group's topics against a messaging service that runs for the tests, and
 * checks what they show, how often they ask and when captured access ends. Each test calls `open`,
 * which makes a new group, wraps the hook in a store and a visible scene, and gives back handles
 * on both sides. The service is shared by all tests, so they stay apart through a group of their
 * own and through the reset of faults, app status and identity before each one.
 */
import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { GENERAL_TOPIC, type GroupTopic } from '@/im/model/groups/groupTopics';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { firstNativeImState } from '../firstNativeImState';
import { groupMembershipScope, invalidateGroupData } from '../groups/groupChanges';
import { createNativeImStore, NativeImContext } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { NativeImSceneActivityContext } from '../sceneFocus';
import { messagingPayload } from '../testing/signIn';
import { invalidateGroupTitleCatalog, invalidateGroupTopicAccess } from './topicAccess';
import { useGroupTopicAccess } from './useGroupTopicAccess';
import { useGroupTopicMembership } from './useGroupTopicMembership';
import { useGroupTopicPresence } from './useGroupTopicPresence';
import { useGroupTopics } from './useGroupTopics';

// No navigator is mounted here, so the question whether the screen has focus is answered with yes.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());
beforeEach(() => {
  world.faults.clear();
  setAppStatus('active');
  // The access test leaves nobody signed in. Without a user no captured access is current, and the
  // tests after it would fail.
  setImRequestIdentity(world.person.socialUid, getWalletCoreSessionScope());
});

const refresh = jest.fn(async () => undefined);

/** A group of the second user with topics that the user may join. */
function open<T>(useHook: (groupId: string) => T, titles: readonly string[] = []) {
  const { topics, friend } = world.messaging;
  const group = world.createGroup();
  const created = titles.map((title) => topics.create(group, friend.person, { title }));
  const store = createNativeImStore({ ...firstNativeImState(), refresh });
  const writer = createNativeImWriter(store);
  // A list takes a connection as regained only if it was up once before, so every hook starts out
  // connected.
  writer.write({ payload: messagingPayload(world.userId), connection: 'connected' });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>
      <NativeImSceneActivityContext value={{ selected: true, visible: true }}>
        {children}
      </NativeImSceneActivityContext>
    </NativeImContext>
  );
  const hook = renderHook(useHook, { initialProps: group.id, wrapper });
  // Counts by the id of this group, so the requests of other tests don't matter.
  const asked = () => httpRequests.filter(({ url }) => url.includes(`${group.id}/topics`)).length;
  return { ...hook, group, topics: created, writer, asked };
}

test('access holds until something changes what the user may see in this group', () => {
  const { result, group, unmount } = open(useGroupTopicAccess);
  const first = result.current;
  // Changes are counted by group. News of another one leaves the revision as it was, and the hook
  // gives the very same object.
  act(() => invalidateGroupTitleCatalog('another group'));
  expect(result.current).toBe(first);
  expect(first.current()).toBe(true);
  act(() => invalidateGroupTopicAccess(group.id));
  expect(first.current()).toBe(false);
  expect(first.requireCurrent).toThrow('IM_GROUP_TOPIC_ACCESS_STALE');
  const second = result.current;
  expect(second.current()).toBe(true);
  // Without a user neither the old access nor one captured just now is current: a matching
  // revision is not enough.
  act(() => setImRequestIdentity(null, getWalletCoreSessionScope()));
  expect(second.current()).toBe(false);
  expect(result.current.current()).toBe(false);
  unmount();
});

test('topics are read once, and again without a trace after news of them or a lost connection', async () => {
  const { result, group, writer, asked } = open((groupId) => useGroupTopics(groupId), ['Huts']);
  const titles = () => result.current.page?.items.map(({ title }) => title);
  await waitFor(() => expect(titles()).toEqual(['Group', 'Huts']));
  expect(asked()).toBe(1);

  const { topics, friend } = world.messaging;
  topics.create(group, friend.person, { title: 'Maps' });
  // The 0 is the session's generation. The scope has to be the one under which the mounted hook
  // listens, or the news would not reach it.
  const scope = groupMembershipScope(0, world.userId, group.id);
  act(() => invalidateGroupData(scope, ['channels']));
  // A page is held already, so the read that follows the news keeps it and must not show as busy.
  expect(result.current.resource.busy).toBe(false);
  await waitFor(() => expect(titles()).toContain('Maps'));
  // Nothing is invalidated for this topic, so only the regained connection can bring it in.
  topics.create(group, friend.person, { title: 'News' });
  // Two steps, because the hook has to see the loss. Taken together, the writes could end in one
  // render that is connected as before.
  act(() => writer.write({ connection: 'reconnecting' }));
  act(() => writer.write({ connection: 'connected' }));
  await waitFor(() => expect(titles()).toContain('News'));
  // One read at the start, one after the news and one after the connection came back.
  expect(asked()).toBe(3);
});

test('later pages join the list, unless its order is another one by now', async () => {
  // Enough for more than two pages, so that a third can still be asked for after the order has
  // changed.
  const titles = Array.from({ length: 70 }, (_, index) => `Topic ${index}`);
  const { result, group, topics } = open((groupId) => useGroupTopics(groupId), titles);
  const ids = () => result.current.page?.items.map(({ topicId }) => topicId) ?? [];
  // The first page brings 30 topics and one more that comes on top. The second adds 30, which
  // makes 61.
  await waitFor(() => expect(ids()).toHaveLength(31));
  await act(async () => result.current.loadMore());
  expect(ids()).toHaveLength(61);
  expect(new Set(ids()).size).toBe(61);
  const [one, other] = topics;
  // The next page then carries another order revision than the held list. Joining them could
  // repeat or skip topics, so the list reports a conflict instead.
  if (one && other) world.messaging.topics.reorder(group, [other.id, one.id]);
  await act(async () => result.current.loadMore());
  expect(result.current.more.error).toBe('community.conflict');
  // Reading anew takes over the new order and lets go of the later pages, so the count is back at
  // 31.
  await act(async () => result.current.resource.refresh());
  expect(ids()).toHaveLength(31);
});

describe('joining a topic', () => {
  const start = async () => {
    const opened = open(
      (groupId) => {
        // There is no topic until the first read ends, yet the membership hook has to run in every
        // render. That is why `start` waits before it takes the values out.
        const { access, page } = useGroupTopics(groupId);
        // Passes over the general topic, which leaves the one that `open` has made.
        const topic = page?.items.find(({ topicId }) => topicId !== GENERAL_TOPIC);
        const id = topic?.topicId ?? '';
        return { access, topic, membership: useGroupTopicMembership(groupId, id, access) };
      },
      ['Huts'],
    );
    await waitFor(() => expect(opened.result.current.topic).toBeDefined());
    // Taken before the join, so that the tests can tell whether this older access has ended since.
    const { access, topic, membership } = opened.result.current;
    const onDone = jest.fn();
    const join = () => act(async () => membership.update(topic as GroupTopic, true, onDone));
    // Matches the membership request alone. Other requests about the topic still get their true
    // answer.
    const path = `*/topics/${topic?.topicId}/membership`;
    return { ...opened, access, onDone, join, path };
  };

  // After the fault come the expected calls of `onDone` and whether the earlier access still
  // holds. A join that took effect changes what the user may see and so ends that access; one that
  // failed leaves it alone.
  test.each([
    ['is confirmed', {}, 1, false],
    ['counts though its answer was lost', { loseAnswer: true }, 1, false],
    ['shows why it failed', { status: 0 }, 0, true],
    ['is refused', { status: 404 }, 0, true],
  ])('%s', async (_name, fault, times, isAccessCurrent) => {
    const { result, access, onDone, join, path } = await start();
    world.faults.add({ path, ...fault, times: 1 });
    await join();
    expect(onDone).toHaveBeenCalledTimes(times);
    expect(access.current()).toBe(isAccessCurrent);
    expect(result.current.membership.error !== null).toBe(times === 0);
  });

  test('has an unknown end when the service can’t be asked either: all is read anew', async () => {
    const { access, onDone, join } = await start();
    // Two failures, one for the join and one for the question whether it took effect. As the end
    // is unknown, `onDone` must not run, but the old access can't be relied on either.
    world.faults.add({ path: '*/topics/*', status: 0, times: 2 });
    await join();
    expect(onDone).not.toHaveBeenCalled();
    expect(access.current()).toBe(false);
  });
});

test('the service hears whether the user looks at a topic, each time later than before', async () => {
  const { topics, groups } = world.messaging;
  const { presence } = topics;
  // Takes the topic straight from the service, so the test needs no list to be read first.
  const useFirstTopic = (groupId: string) => {
    const access = useGroupTopicAccess(groupId);
    const [topic] = topics.listOf(groups.get(groupId));
    return useGroupTopicPresence(topic?.id ?? '', true, access);
  };
  const { result, unmount } = open(useFirstTopic, ['Huts']);
  await waitFor(() => expect(result.current).toMatchObject({ onlineCount: 1 }));
  act(() => setAppStatus('background'));
  // Checked without waiting: what was known of the others goes at once, not after an answer.
  expect(result.current).toBeNull();
  act(() => setAppStatus('active'));
  await waitFor(() => expect(result.current).not.toBeNull());
  unmount();
  // Opening, going to the background, coming back and unmounting give one report each.
  await waitFor(() => expect(presence).toHaveLength(4));
  // Sorted by the time of observation, since reports need not arrive in the order in which they
  // were made.
  const reports = presence.toSorted((one, other) => one.observedAt - other.observedAt);
  const states = ['foreground', 'background', 'foreground', 'background'];
  expect(reports.map(({ state }) => state)).toEqual(states);
  // Steps may fall into the same millisecond. Their times must differ all the same, or nobody
  // could tell which state is the latest.
  expect(new Set(reports.map(({ observedAt }) => observedAt)).size).toBe(4);
});
