/*
 * Starts the preparation for one account that isn't the selected one and returns without waiting,
 * so the caller gets no result.
 */
import { clock } from '@/platform/clock/clock';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { PREPARATION_MS, prepareAccountIdentity } from './session/identity/accountPreparation';

/** Prepares the messaging identity of a new account in the background. */
export function prepareNativeImDerivedAccount(
  account: WalletAccountRow,
  wallet: WalletRow,
  authentication: WalletAuthentication,
): void {
  // The monotonic clock keeps the deadline in place when the device's time is changed.
  const deadline = clock.monotonicNow() + PREPARATION_MS;
  const signer = { account, wallet };
  void prepareAccountIdentity({ signer, authentication, isSelected: false, deadline });
}
