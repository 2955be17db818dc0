/*
 * Fills a store with 700 private chats, each with one received message saying Hi, renders the
 * search hook over it and expects all 700 messages back.
 */
import { act, renderHook } from '@testing-library/react-native';
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { showProfiles } from '../caches/shownProfiles';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore, NativeImContext } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { messagingPayload } from '../testing/signIn';
import { useNativeImMessageSearch } from './useNativeImMessageSearch';

// No navigator stands around the hook here, so focus is answered with true.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('words that more people have written than the store knows are found', async () => {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const people = Array.from({ length: 700 }, (_, id) => `p${id}`);
  writer.write({
    payload: messagingPayload('me'),
    hydrateProfiles: async (ids) => {
      const profiles = ids.map((userId) => ({ userId }));
      // Starts from the profiles in the state at the time of the write, so a later batch of ids
      // builds on what an earlier one left.
      writer.write((state) => ({ profiles: showProfiles(state.profiles, profiles, 'me') }));
    },
  });
  writer.setSdkConversations(
    people.map((targetId) => ({
      key: `private:${targetId}`,
      kind: 'private',
      targetId,
      unreadCount: 0,
      mentionCount: 0,
      pinned: false,
      latest: receivedMessage({ id: targetId, targetId, text: 'Hi' }),
    })),
  );
  const { result } = renderHook(() => useNativeImMessageSearch('Hi', 'all'), {
    wrapper: ({ children }) => <NativeImContext value={store}>{children}</NativeImContext>,
  });
  // The empty async act lets the effects and the promises they started settle before the matches
  // are counted.
  await act(async () => {});
  expect(result.current.matches).toHaveLength(700);
});
