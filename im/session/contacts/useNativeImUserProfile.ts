/*
 * Ties a profile holder to the page that shows it. The holder is made under the operation scope of
 * this user id, its state is read through a subscription, and gaining focus or getting a new
 * holder starts a load.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/relationships';
import { useEffect, useSyncExternalStore } from 'react';
import type { ImProfileContext } from '@/im/requests/profiles';
import { nativeImResourceScope, privateResourceKey } from '../caches/resourceCache';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useNativeImSelector } from '../useNativeIm';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import { createUserProfile } from './userProfile';

/** Read anew each time the calling page comes to the front. Another context takes another page. */
export function useNativeImUserProfile(
  userId: string,
  context: ImProfileContext | undefined,
  fromLive: boolean,
) {
  const isCurrent = useNativeImOperationScope(`user-profile:${userId}`);
  // Made from the session's generation, the user's own id and the other person's id, so that a
  // relationship cached under one of them isn't taken for another's.
  const key = useNativeImSelector(({ session, payload }) =>
    privateResourceKey(
      nativeImResourceScope(session.generationRef.current, payload?.userId ?? ''),
      userId,
    ),
  );
  const holder = useScopedObject(isCurrent, () =>
    createUserProfile({ userId, context, fromLive, key, isCurrent }),
  );
  const state = useSyncExternalStore(holder.subscribe, holder.getState);

  const isFocused = useNativeImSceneFocus();
  useEffect(() => {
    // A failed load ends up in the holder's state, so the promise needs no handling here.
    if (isFocused) void holder.load();
  }, [holder, isFocused]);

  return { ...state, reload: holder.load, toggleFollow: holder.toggleFollow, isCurrent };
}
