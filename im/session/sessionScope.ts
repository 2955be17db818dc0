import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { ImRequestScope } from '../requests/requestIdentity';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  type NativeImSessionCapture,
  type NativeImSessionRefs,
  nativeImSessionChanged,
} from './sessionCapture';

/** The user and session for whom some work began. */
export interface NativeImScope extends ImRequestScope {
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
  const requireCurrent = () => {
    if (!isLive()) throw nativeImSessionChanged();
  };
  return owner && { owner, isLive, requireCurrent };
}
