import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { createNativeImWriter } from '@/im/session/nativeImWriter';
import { messagingPayload } from '@/im/session/testing/signIn';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { useThreadPage } from './useThreadPage';

// The hook is rendered outside any navigator, so the focus is answered here as a constant.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
// Replaces one switch and keeps the real values of the others.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
  // Needs the started world, since the uid comes from its person.
  setImRequestIdentity(world.person.socialUid, getWalletCoreSessionScope());
});
afterAll(() => world.end());

test('a moderator who no longer is one can’t lock a thread, and goes on writing in it', async () => {
  const { communities, friend } = world.messaging;
  const group = world.createGroup();
  const member = group.requireMember(world.userId);
  group.appoint(member, 'admin');
  // Channel and thread are both created by the friend, so the user's right to lock rests on the
  // group role.
  const channel = communities.addChannel(communities.found(group), friend.person, 'forum');
  const { id } = communities.addThread(channel, friend.person, { title: 'Boots', body: 'Snow' });
  const store = createNativeImStore(firstNativeImState());
  // Written before the hook renders, so that its first render already finds this user's messaging
  // payload in the store.
  createNativeImWriter(store).write({ payload: messagingPayload(world.userId) });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>{children}</NativeImContext>
  );
  const { result } = renderHook(() => useThreadPage(id), { wrapper });
  await waitFor(() => expect(result.current.canManageContent).toBe(true));

  // The hook isn't told: it still holds canManageContent as true, so toggle passes its own check
  // and the refusal comes from the engine.
  group.appoint(member, 'member');
  await act(() => result.current.toggle('locked'));
  expect(result.current.moderation.error).toBe('community.unavailable');
  // toggle starts the new reading of the rights without awaiting it, hence the wait.
  await waitFor(() => expect(result.current.canManageContent).toBe(false));
  expect(result.current).toMatchObject({
    thread: { locked: false, canReply: true },
    authority: { channel: { canPost: true } },
  });
});
