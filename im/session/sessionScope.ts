import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  type NativeImSessionCapture,
  type NativeImSessionRefs,
} from './sessionCapture';

/** The user and session for whom some work began. */
export interface NativeImScope {
  readonly owner: NativeImSessionCapture;
  /** Asked after each wait, and whenever something is written. */
  readonly isLive: () => boolean;
}

/** Null while nobody messages. */
export function captureNativeImScope(session: NativeImSessionRefs): NativeImScope | null {
  const owner = captureNativeImSession(session);
  const walletScope = getWalletCoreSessionScope();
  const isLive = () =>
    walletScope === getWalletCoreSessionScope() && isNativeImSessionCurrent(session, owner);
  return owner && { owner, isLive };
}
