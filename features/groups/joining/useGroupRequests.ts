/*
 * Connects the requests page to its GroupRequests. The holder supplies the incoming and own
 * requests, while the invitations come from the session's state and are parsed on each render.
 * Fresh data arrives through opening, through polling while an own request is pending, and through
 * notices from the session.
 */
import { router } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import {
  useNativeImFields,
  useNativeImSelector,
  useNativeImStateReader,
} from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { GroupRequests } from './GroupRequests';
import { type GroupInvitation, readInvitations } from './requestRecords';

const POLL_MS = 15_000;

export function useGroupRequests() {
  const { groupInvites } = useNativeImFields('groupInvites');
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope('group-requests');
  const isFocused = useNativeImSceneFocus();
  const holder = useScopedObject(isCurrent, () => new GroupRequests(readState, isCurrent));
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  const state = useSyncExternalStore(holder.subscribe, holder.getState);
  // A boolean, so a poll that leaves something pending doesn't restart the timer.
  const isWaiting = isFocused && state.own.some(({ status }) => status === 'pending');
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => void holder.follow(), POLL_MS);
    return () => clearInterval(timer);
  }, [holder, isWaiting]);
  useLoadOnNotice(holder);

  const invitations = readInvitations(groupInvites);
  // The parsed array is new on each render, so the effect depends on this joined string instead
  // and runs again when the ids really change.
  const inviters = invitations.map(({ inviterUserId }) => inviterUserId).join();
  useEffect(() => {
    // Splitting an empty string gives one empty id, which has to go, as do those of invitations
    // without an inviter.
    const userIds = inviters.split(',').filter((id) => id !== '');
    if (isFocused && userIds.length > 0) void readState().hydrateProfiles(userIds);
  }, [inviters, isFocused, readState]);
  return {
    ...state,
    invitations,
    load: () => void holder.load(),
    acceptInvitation: async (invitation: GroupInvitation) => {
      // The chat opens after a successful acceptance; otherwise the user stays on the page.
      if (!(await holder.acceptInvitation(invitation))) return;
      const { groupId } = invitation;
      router.push({ pathname: '/im/groups/[groupId]', params: { groupId } });
    },
    declineInvitation: (invitation: GroupInvitation) => void holder.declineInvitation(invitation),
    decideRequest: holder.decideRequest.bind(holder),
  };
}

/** The account has read the invitations by itself then. */
function useLoadOnNotice(holder: GroupRequests): void {
  const revision = useNativeImSelector(({ businessNotification }) =>
    businessNotification?.kind === 'group-requests' ? businessNotification.revision : undefined,
  );
  // Starts with the revision present at mounting, so an old notice doesn't cause a second load
  // beside that of opening.
  const seen = useRef(revision);
  useEffect(() => {
    if (revision === undefined || seen.current === revision) return;
    seen.current = revision;
    void holder.load({ withInvitations: false });
  }, [holder, revision]);
}
