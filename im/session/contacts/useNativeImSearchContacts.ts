/*
 * Shows the state of one friend sync as a hook result. While the hook is enabled and its scene is
 * in front, an effect runs the sync with a cause string. A changed friend or follow revision, or a
 * call of reload, changes that string and so runs it again.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { MessageSearchUser } from '@/im/model/contacts/searchRecords';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useNativeImSelector, useNativeImStateReader } from '../useNativeIm';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { createFriendSync } from './friendSync';

export interface NativeImSearchContacts {
  readonly users: readonly MessageSearchUser[];
  readonly loading: boolean;
  readonly failed: boolean;
  readonly reload: () => void;
}

const NOBODY: readonly MessageSearchUser[] = [];

/** The user's friends, so that they can be found though their profiles aren't known. In `MessagingGate`. */
export function useNativeImSearchContacts(enabled: boolean): NativeImSearchContacts {
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope('search-contacts');
  // The user id is read once, at mount, but hydrateProfiles is looked up at each call, so a
  // function put into the state later is the one used.
  const [sync] = useState(() =>
    createFriendSync(
      readState().payload?.userId ?? '',
      (userIds) => readState().hydrateProfiles(userIds),
      isCurrent,
    ),
  );
  const { users, loading, failed } = useSyncExternalStore(sync.subscribe, sync.getState);

  const isFocused = useNativeImSceneFocus();
  const revision = useNativeImSelector(({ businessNotification }) => {
    const isOfFriends = ['friend', 'follow'].includes(businessNotification?.kind ?? '');
    return isOfFriends ? businessNotification?.revision : undefined;
  });
  const [reloads, setReloads] = useState(0);
  // Revision 7 after two reloads gives '7:2'; without a friend or follow notice it is
  // 'undefined:2'.
  const cause = `${revision}:${reloads}`;
  useEffect(
    () => (enabled && isFocused ? sync.run(cause) : undefined),
    [sync, enabled, isFocused, cause],
  );

  return {
    users: enabled ? users : NOBODY,
    loading: enabled && isFocused && loading,
    failed: enabled && failed,
    // Only raises the count; the changed cause makes the effect run, or wait until the scene is in
    // front.
    reload: () => setReloads((count) => count + 1),
  };
}
