/*
 * Notes which messaging session and which wallet session are current when an action starts. The
 * scope's requireCurrent compares both again, so that an action that spans several requests stops
 * with an error once either has changed.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import {
  captureNativeImSession,
  type NativeImSessionCapture,
  type NativeImSessionRefs,
  requireNativeImSession,
} from '@/im/session/sessionCapture';

export interface ConversationScope extends ImRequestScope {
  readonly owner: NativeImSessionCapture;
}

/** For one action on a conversation; null while nobody messages. */
export function captureConversationScope(session: NativeImSessionRefs): ConversationScope | null {
  const owner = captureNativeImSession(session);
  const walletScope = getWalletCoreSessionScope();
  const requireCurrent = () => {
    // Compared by identity: another scope object counts as a change.
    if (getWalletCoreSessionScope() !== walletScope) {
      throw new Error('IM conversation wallet session changed');
    }
    requireNativeImSession(session, owner);
  };
  return owner && { owner, requireCurrent };
}
