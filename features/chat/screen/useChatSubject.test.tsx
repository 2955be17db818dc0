/*
 * Checks that the chat's title outlives the group's record. The hook is rendered with a real store
 * that holds only the first state, so the name can come from nowhere but the group passed in.
 */
import { renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { useChatSubject } from './useChatSubject';

// There is no navigator around the hook here, so focus is fixed to true.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('whoever is removed from a group whose chat is open still reads its name', () => {
  const store = createNativeImStore(firstNativeImState());
  const chat = { kind: 'group', targetId: 'g1' } as const;
  const group = { id: 'g1', name: 'Hikers', memberCount: 3 };
  const { result, rerender } = renderHook(
    (about: { group: typeof group | undefined }) =>
      useChatSubject(chat, { ...about, profile: undefined }),
    {
      initialProps: { group } as { group: typeof group | undefined },
      wrapper: ({ children }: { children: ReactNode }) => (
        <NativeImContext value={store}>{children}</NativeImContext>
      ),
    },
  );
  // The group vanishes while the target stays 'g1'. The name comes from the remembered record, but
  // the member count is read from the listed group alone.
  rerender({ group: undefined });
  expect(result.current).toMatchObject({ title: 'Hikers', memberCount: undefined });
});
