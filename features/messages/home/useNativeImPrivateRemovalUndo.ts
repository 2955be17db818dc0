/*
 * Follows the latest removal of a private chat and offers its undo until the service's deadline
 * passes. The removal comes from a store outside React; expiry and progress are kept per removal,
 * so a new one starts with its own. An undo goes to the service first, and only then is the
 * conversation shown again, the stored removal cleared and the list refreshed.
 */
import '@/ui/i18n/messages/messagingHome';
import { useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import {
  changeImPrivateRemoval,
  privateGovernanceRequestId,
} from '@/im/requests/privateGovernance';
import {
  clearPrivateRemoval,
  type PrivateRemovalEvent,
  readPrivateRemoval,
  subscribePrivateRemoval,
} from '@/im/requests/privateRemoval';
import type { NativeImState } from '@/im/session/nativeImState';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';
import { clock } from '@/platform/clock/clock';
import { useT } from '@/ui/i18n/t';

interface PrivateRemovalUndo {
  /** The removal that can still be undone. */
  readonly pending: PrivateRemovalEvent | null;
  readonly busy: boolean;
  /** Empty unless it failed. */
  readonly error: string;
  readonly undo: () => Promise<void>;
}

const IDLE = { busy: false, hasFailed: false };

/** Offers to bring back a private chat that the user has just removed. */
export function useNativeImPrivateRemovalUndo(): PrivateRemovalUndo {
  const t = useT();
  const readState = useNativeImStateReader();
  const account = useNativeImAccountKey();
  const isCurrent = useNativeImOperationScope('private-removal-undo');
  const removal = useSyncExternalStore(subscribePrivateRemoval, readPrivateRemoval);
  const [isExpired, setExpired] = useScopedState(removal, false);
  const [{ busy, hasFailed }, setProgress] = useScopedState(removal, IDLE);
  // A ref, because a second press can come before the render that disables the button.
  const underWay = useRef<PrivateRemovalEvent>(undefined);

  // A layout effect runs before the screen is painted, so an offer that is already over doesn't
  // flash up.
  useLayoutEffect(() => {
    if (!removal) return;
    const leftMs = undoTimeLeft(removal);
    if (leftMs <= 0) return setExpired(true);
    const timer = setTimeout(() => setExpired(true), leftMs);
    return () => clearTimeout(timer);
  }, [removal, setExpired]);

  // The store may still hold a removal from another account or an earlier session, which mustn't
  // be offered here.
  const isOwn = removal !== null && `${removal.generation}:${removal.userId}` === account;
  const pending = isOwn && !isExpired ? removal : null;

  const undo = async () => {
    if (!pending || underWay.current === pending || !isCurrent()) return;
    underWay.current = pending;
    setProgress({ busy: true, hasFailed: false });
    const isBack = await bringBack(pending, readState, isCurrent);
    // By now a newer removal may have its own undo under way, and its mark has to stay.
    if (underWay.current === pending) underWay.current = undefined;
    setProgress({ busy: false, hasFailed: !isBack });
  };
  return { pending, busy, error: hasFailed ? t('social.privateUndoFailed') : '', undo };
}

async function bringBack(
  removal: PrivateRemovalEvent,
  readState: () => NativeImState,
  isCurrent: () => boolean,
): Promise<boolean> {
  const { targetId, removedAt } = removal;
  try {
    const requestId = privateGovernanceRequestId();
    await changeImPrivateRemoval({ targetUserId: targetId, action: 'undo', removedAt, requestId });
    // The scope has ended, so the current state is left alone; true keeps a failure message from
    // appearing.
    if (!isCurrent()) return true;
    readState().showRemovedConversation('private', targetId);
    clearPrivateRemoval(removal);
    await readState().refresh();
    return true;
  } catch (error) {
    captureError(error, { operation: 'native_im_private_remove_undo' });
    return false;
  }
}

/** By the service's own times: what this phone's clock shows doesn't matter. */
function undoTimeLeft({ undoUntil, serverNow, receivedAt }: PrivateRemovalEvent): number {
  // With a deadline 20 seconds after serverNow and 5 seconds gone since receipt, 20000 - 5000
  // leaves 15000 ms. Zero or less means that the offer is over.
  return Date.parse(undoUntil) - Date.parse(serverNow) - (clock.now() - receivedAt);
}
