/*
 * Ties a SocialUsers list to React: the scope decides how long the list serves, focus starts its
 * loading, and the store subscription redraws the caller on each change.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { SocialUsers, type SocialUsersMode } from './SocialUsers';

/** The list is read anew whenever the calling screen comes to the front. */
export function useSocialUsers(mode: SocialUsersMode, recentFollowers: boolean) {
  const isFocused = useNativeImSceneFocus();
  const presenceScope = useNativeImAccountKey();
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope(`social-users:${mode}:${recentFollowers}`);
  const list = useScopedObject(
    isCurrent,
    () =>
      new SocialUsers(mode, {
        isCurrent,
        presenceScope,
        refreshUnreadSummary: () => readState().refreshUnreadSummary(),
      }),
  );
  // The function that enter returns serves as the effect's cleanup. Losing focus or getting
  // another list therefore drops the pages still under way, and coming back loads again.
  useEffect(() => (isFocused ? list.enter() : undefined), [isFocused, list]);
  return { list, ...useSyncExternalStore(list.subscribe, list.getState) };
}
