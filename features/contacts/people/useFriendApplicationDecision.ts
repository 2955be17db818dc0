/*
 * Sends an answer to a friend application, then judges the outcome by the reloaded list and not by
 * the reply alone. The steps run in order: decide, refresh, onResolved, then the check for an
 * error, each dropped once the scope is no longer current.
 */
import { useState } from 'react';
import { decideImFriendApplication } from '@/im/requests/friends';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { pendingIncomingFriendRequestUsers } from './pendingApplications';

/** Accepts and refuses those who would like to be friends. `onResolved` runs after each answer. */
export function useFriendApplicationDecision(onResolved: () => Promise<void>) {
  const isCurrent = useNativeImOperationScope('friend-applications');
  const readState = useNativeImStateReader();
  const [decidingId, setDecidingId] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);

  const decide = async (userId: string, action: 'accept' | 'refuse') => {
    if (!isCurrent()) return;
    setDecidingId(userId);
    setError(null);
    let failure: string | null = null;
    try {
      await decideImFriendApplication(userId, action);
    } catch (cause) {
      failure = messagingErrorText(cause, 'social.legacyRequestFailed');
    }
    // The answer may be lost, and the decision be made: the list tells.
    if (isCurrent()) await readState().refresh();
    if (isCurrent()) await onResolved();
    if (!isCurrent()) return;
    // The state is read again here to get the list after the refresh. If accepting failed but the
    // person no longer waits, the error is dropped; if they still wait, it is shown.
    const isWaiting = pendingIncomingFriendRequestUsers(readState().friendApplications).has(userId);
    if (failure && isWaiting) setError(failure);
    setDecidingId(null);
  };
  return { decidingId, error, decide };
}
