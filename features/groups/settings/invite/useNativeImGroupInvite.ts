/*
 * Ties a `GroupInvite` to a component: it starts the object on mount, ends it on unmount and draws
 * again when its state changes. The search text lives here and narrows what is returned, not what
 * is loaded. Membership is put together from the page and from the loads, and that one set serves
 * the rows, the selection and `toggle`.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { GroupInvite, MAX_INVITED } from './GroupInvite';
import { findInviteCandidates } from './inviteCandidates';

/** Whom the user follows, to be picked for an invitation. `memberIds` are in the group already. */
export function useNativeImGroupInvite(
  groupId: string,
  memberIds: readonly string[],
  presenceScope: string,
) {
  const isCurrent = useNativeImOperationScope(`group-invite:${groupId}`);
  const invite = useScopedObject(
    isCurrent,
    () => new GroupInvite({ groupId, presenceScope, isCurrent }),
  );
  const state = useSyncExternalStore(invite.subscribe, invite.getState);
  const [query, setQuery] = useState('');
  // `start` returns the function that ends it, which React runs as the cleanup.
  useEffect(() => invite.start(), [invite]);

  const found = state.candidates.filter(({ member }) => member).map(({ user }) => user.userId);
  // Either source is enough: the page may not have listed everybody, and a load tells just of the
  // contacts it fetched.
  const members = new Set([...memberIds, ...found]);
  return {
    ...state,
    candidates: findInviteCandidates(state.candidates, query),
    selected: state.selected.filter(({ userId }) => !members.has(userId)),
    selectionLimit: MAX_INVITED,
    query,
    setQuery,
    isMember: (userId: string) => members.has(userId),
    // Passes the joined set, so that the limit is counted without the same people whom `selected`
    // above leaves out.
    toggle: (userId: string) => invite.toggle(userId, members),
    load: (reset?: boolean) => invite.load(reset),
    send: (onDone: () => void) => invite.send(onDone),
  };
}
