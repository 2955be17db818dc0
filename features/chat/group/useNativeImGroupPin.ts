import { useSyncExternalStore } from 'react';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImGroupPinRecord } from '@/im/requests/groups/groupPin';
import { groupMembershipScope } from '@/im/session/groups/groupChanges';
import { createNativeImGroupPin } from '@/im/session/groups/groupPin';
import {
  getGroupMembershipRevision,
  subscribeGroupMembership,
} from '@/im/session/groups/groupRevisions';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImFocusedOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';
import { appState } from '@/platform/app-state/appState';

/** What banner and action sheet do with a group's pinned message. */
export interface NativeImGroupPin {
  readonly groupId: string;
  readonly pin: ImGroupPinRecord | null;
  /** The pinned message, if it is among the given ones. */
  readonly source: NativeImMessage | undefined;
  /** A message is being pinned or unpinned. */
  readonly busy: boolean;
  /** Whether the user may pin and unpin now. */
  readonly canManage: boolean;
  /** The pinned message couldn't be read; what shows may be old. */
  readonly error: boolean;
  /** Why the last change failed, as a text to show. */
  readonly errorMessage: string | null;
  readonly refresh: () => Promise<void>;
  /** Pins the message, or unpins it. Fails with a text to show. */
  readonly toggle: (message: NativeImMessage) => Promise<void>;
  readonly remove: () => Promise<void>;
}

const POLL_MS = 15_000;

/** An empty id is no group. */
export function useNativeImGroupPin(
  groupId: string,
  messages: readonly NativeImMessage[],
): NativeImGroupPin {
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
  const userId = useNativeImSelector(({ payload }) => payload?.userId ?? '');
  const membership = groupMembershipScope(generation, userId, groupId);
  const revision = useSyncExternalStore(
    (listener) => subscribeGroupMembership(membership, listener),
    () => getGroupMembershipRevision(membership),
  );
  const owner = `${membership}:${revision}`;
  const holder = useScopedObject(owner, () => createNativeImGroupPin(groupId, membership));
  const { state, busy, error, errorMessage } = useSyncExternalStore(
    holder.subscribe,
    holder.getRecord,
  );

  const scope = useNativeImFocusedOperationScope(`group-pin:${owner}`);
  const isValid = () => appState.current() === 'active' && scope.isActive();
  const isSettled = state?.enabled === false && !error;
  const refresh = useNativeLivePolling({
    roomId: groupId,
    scopeKey: owner,
    enabled: Boolean(groupId && userId),
    intervalMs: isSettled ? null : POLL_MS,
    operation: 'native_im_group_pin_read',
    load: (isWanted) => holder.read(() => isValid() && isWanted()),
  });

  const pin = state?.pin ?? null;
  return {
    groupId,
    pin,
    source: pin ? messages.find((message) => isPinned(message, pin)) : undefined,
    busy,
    canManage: state?.enabled === true && state.canManage && !busy,
    error,
    errorMessage,
    refresh,
    toggle: (message) => holder.toggle(message, isValid),
    remove: () => holder.remove(isValid),
  };
}

function isPinned(message: NativeImMessage, pin: ImGroupPinRecord): boolean {
  return (
    message.conversationKind === 'group' &&
    message.targetId === pin.groupId &&
    message.messageUId === pin.messageUId &&
    message.senderUserId === pin.senderUserId &&
    message.sentTime === pin.sentTime
  );
}
