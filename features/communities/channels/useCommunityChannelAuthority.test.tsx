import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { createNativeImWriter } from '@/im/session/nativeImWriter';
import { NativeImSceneActivityContext } from '@/im/session/sceneFocus';
import { messagingPayload } from '@/im/session/testing/signIn';
import { invalidateGroupTopicAccess } from '@/im/session/topics/topicAccess';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { useCommunityChannelAuthority } from './useCommunityChannelAuthority';

// There is no navigator around the hook here, so the screen is declared focused.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
// Keeps the real switches and replaces just this one.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
  // The requests need the identity of the world's person, so it is set before a test renders the
  // hook.
  setImRequestIdentity(world.person.socialUid, getWalletCoreSessionScope());
});
afterAll(() => world.end());

/** A channel of the second user's community; `communityId` is where the app believes it to be. */
function open(communityId?: string) {
  const { communities, friend } = world.messaging;
  const group = world.createGroup();
  const community = communities.found(group);
  const { topic } = communities.addChannel(community, friend.person, 'text');
  const store = createNativeImStore(firstNativeImState());
  // Writes the signed-in payload into the store before the first render.
  createNativeImWriter(store).write({ payload: messagingPayload(world.userId) });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>
      <NativeImSceneActivityContext value={{ selected: true, visible: true }}>
        {children}
      </NativeImSceneActivityContext>
    </NativeImContext>
  );
  const useHook = () => useCommunityChannelAuthority(topic.id, communityId ?? community.id);
  return { ...renderHook(useHook, { wrapper }), group, topic, community };
}

test('other rights in the group bring other rights in the channel, which is never gone meanwhile', async () => {
  const { result, group, topic } = open();
  await waitFor(() => expect(result.current.channel?.canPost).toBe(true));
  const { revision } = result.current;
  topic.muted.add(world.person);
  act(() => invalidateGroupTopicAccess(group.id));
  // Straight after the invalidation the old channel and revision still stand; only the finished
  // read replaces them.
  expect(result.current).toMatchObject({ channel: { canPost: true }, revision });
  await waitFor(() => expect(result.current.channel?.canPost).toBe(false));
  // The revision must move along with the rights, so whoever depends on it notices the change.
  expect(result.current.revision).not.toBe(revision);

  // Being kicked differs from being muted: the read fails, and the held channel is dropped instead
  // of kept.
  topic.kicked.add(world.person);
  act(() => invalidateGroupTopicAccess(group.id));
  await waitFor(() => expect(result.current.error).toBe('community.unavailable'));
  expect(result.current.channel).toBeNull();
});

test('a channel of another community gives no rights', async () => {
  const { community } = open();
  // The second call makes a channel in a community of its own but hands the hook the id of the
  // first community. The two ids don't match, so the hook throws its scope error, which surfaces
  // as a failed request.
  const { result } = open(community.id);
  await waitFor(() => expect(result.current.error).toBe('community.requestFailed'));
  expect(result.current.channel).toBeNull();
});
