/*
 * Ensures a device session and, when it has ended for good, attempts one recovery from the stored
 * refresh. The owner noted at the start is the measure throughout: a known account must not turn
 * into another on the way.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { WalletCoreSessionTerminalError } from '@/api/wallet-core/errors';
import { recoverWalletCoreSessionFromStoredRefresh } from '@/api/wallet-core/sessionRecovery';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';

/** Makes sure of the device session; one that has ended is tried once more, for the same owner. */
export async function ensureMiningSession(requireOrigin: () => void): Promise<void> {
  const owner = getWalletCoreSessionOwner();
  try {
    await ensureWalletCoreSessionScope();
    requireOrigin();
    // Without an account at the start, a new owner is expected and accepted.
    if (owner.accountId && owner !== getWalletCoreSessionOwner()) throw sessionChanged();
  } catch (error) {
    // Other errors pass through, the changed session thrown above included.
    if (!(error instanceof WalletCoreSessionTerminalError)) throw error;
    const recovered = await recoverWalletCoreSessionFromStoredRefresh(error, () => {
      requireOrigin();
      const { accountId, deviceId } = getWalletCoreSessionOwner();
      // Compared by account and device, not as one object, so a renewed owner with the same ids is
      // accepted.
      const isSame = accountId === owner.accountId && deviceId === owner.deviceId;
      if (owner.accountId && !isSame) throw sessionChanged();
    });
    requireOrigin();
    if (recovered !== getWalletCoreSessionOwner()) throw sessionChanged();
  }
}

export const sessionChanged = () => new Error('MARUDO_MINING_SCOPE_CHANGED');
