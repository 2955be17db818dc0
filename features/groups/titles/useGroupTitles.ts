/*
 * Ties a titles store to a component: it makes one for the group, identity and enabled state,
 * opens it while mounted and draws from its state.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { GroupTitleChange } from '@/im/requests/groups/titles';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { useScopedObject } from '@/im/session/useScopedObject';
import { type GroupTitleAssignmentRequest, GroupTitles } from './GroupTitles';

/** The titles that a group has for its members. `onChanged` is told of each change that was made here. */
export function useGroupTitles(groupId: string, isEnabled: boolean, onChanged: () => void) {
  const identity = useSyncExternalStore(subscribeImRequestIdentity, getImRequestIdentitySnapshot);
  // A new group, identity or enabled state gives a new store, since a store is bound to those it
  // was made with.
  const holder = useScopedObject(
    [groupId, identity, isEnabled],
    () => new GroupTitles(groupId, identity, isEnabled),
  );
  // Opening returns the function that closes, which React runs as the cleanup when the store is
  // replaced or the component goes.
  useEffect(() => holder.open(), [holder]);
  const { catalog, failed, busy, isKnown } = useSyncExternalStore(
    holder.subscribe,
    holder.getState,
  );
  return {
    userId: identity.uid,
    catalog,
    failed,
    busy,
    loading: isEnabled && !isKnown,
    reload: holder.reload,
    // A failed change throws before the callback, so the callback hears of successes only.
    change: async (change: GroupTitleChange) => {
      await holder.changeTitle(change);
      onChanged();
    },
    assign: async (assignment: GroupTitleAssignmentRequest) => {
      await holder.assign(assignment);
      onChanged();
    },
  };
}
