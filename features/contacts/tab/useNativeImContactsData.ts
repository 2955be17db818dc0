import { useEffect, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { ContactsList } from './ContactsList';

/** `key` is one of `nativeImPresenceScope`. Loads only while the calling screen is in front. */
export function useNativeImContactsData(key: string) {
  const isFocused = useNativeImSceneFocus();
  const isCurrent = useNativeImOperationScope('contacts');
  const list = useScopedObject(isCurrent, () => new ContactsList(key, isCurrent));
  useEffect(() => (isFocused ? list.enter() : undefined), [isFocused, list]);
  return {
    ...useSyncExternalStore(list.subscribe, list.getState),
    loadMoreFriends: list.loadMore,
    refreshContacts: list.refresh,
    retryContacts: list.retry,
  };
}
