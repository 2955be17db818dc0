/*
 * Renames and narrows the wallet identity to what the messaging state exposes to screens. The
 * hook's input is a new object on each render, so the result is memoised on its single fields and
 * not on that object.
 */
import { useMemo } from 'react';
import type { NativeImState } from '../nativeImState';
import type { SelectedImIdentity } from './useNativeImWalletIdentity';

type IdentityAccess = Pick<
  NativeImState,
  | 'walletIdentityStatus'
  | 'socialIdentityUid'
  | 'walletIdentityVerifying'
  | 'walletIdentityVerificationFailed'
  | 'requestWalletIdentityAccess'
  | 'retryWalletIdentity'
  | 'refreshRecoveredSocialIdentity'
  | 'ensureSocialIdentity'
>;

/** What screens may know of the identity, and do with it. The same record until one of that changes. */
export function useNativeImIdentityAccess(identity: SelectedImIdentity): IdentityAccess {
  const { status, verifying, requestVerification, retry } = identity;
  const { refreshRecoveredSocialIdentity, ensureSocialIdentity } = identity;
  // Null stands both for no identity yet and for one without a uid, as in legacy mode.
  const socialUid = identity.identity?.socialUid ?? null;
  // A wrong PIN or password does not count as failed, since the dialog stays open for another try.
  const hasFailed = identity.credentialErrorCode === 'verification-failed';
  return useMemo(
    () => ({
      walletIdentityStatus: status,
      socialIdentityUid: socialUid,
      walletIdentityVerifying: verifying,
      walletIdentityVerificationFailed: hasFailed,
      requestWalletIdentityAccess: requestVerification,
      retryWalletIdentity: retry,
      refreshRecoveredSocialIdentity,
      ensureSocialIdentity,
    }),
    [
      status,
      socialUid,
      verifying,
      hasFailed,
      requestVerification,
      retry,
      refreshRecoveredSocialIdentity,
      ensureSocialIdentity,
    ],
  );
}
