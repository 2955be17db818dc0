/*
 * Runs the hook in a simulated chat world where the user has blocked a friend, and invalidates the
 * block lists once more right after the hook has mounted. The set must still end up holding just
 * that friend.
 */
import '@/tools/standin/startStandinForApp';
import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { invalidateAllImPrivateBlocks } from '@/im/requests/privateBlocks';
import { NativeImContext } from '@/im/session/nativeImStore';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { useNativeImGroupBlocks } from './useNativeImGroupBlocks';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('whom the user has blocked is known though a new connection overtakes the question', async () => {
  const world = await startChatWorld();
  const phone = await world.open();
  const { people, relationships } = world.messaging;
  relationships.block(people.get(world.userId), people.get(world.friendId));
  invalidateAllImPrivateBlocks();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={phone.store}>{children}</NativeImContext>
  );

  const { result } = renderHook(() => useNativeImGroupBlocks('g1'), { wrapper });
  // Follows the render with no await between, so the read begun on mount can't have finished yet.
  // Waiting for the result first would leave nothing to overtake.
  invalidateAllImPrivateBlocks();
  await waitFor(() => expect([...result.current]).toEqual([world.friendId]));
  phone.end();
  await world.end();
});
