import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';

/** The function tells whether the same user still messages, in the same wallet session. */
export function captureImUser(): () => boolean {
  const identity = getImRequestIdentitySnapshot();
  const wallet = getWalletCoreSessionScope();
  return () =>
    identity === getImRequestIdentitySnapshot() && wallet === getWalletCoreSessionScope();
}
