import { captureError } from '@/api/log/captureError';
import type { ImIdentitySelection } from './candidates';
import type { ImIdentityErrorCode, ImIdentityOutcome, ImIdentityResolution } from './resolution';
import { pendingOutcome } from './selection';

/** What the user can change by selecting another wallet. */
const WALLET_ERRORS: ReadonlyMap<string, ImIdentityErrorCode> = new Map([
  ['NATIVE_IM_EVM_WALLET_REQUIRED', 'evm-wallet-required'],
  ['NATIVE_IM_WALLET_CANNOT_SIGN', 'wallet-cannot-sign'],
]);

/** A user who is known already stays so, and keeps their messages while they try again. */
export function failedOutcome(
  error: unknown,
  selection: ImIdentitySelection,
  current: ImIdentityResolution | null,
): ImIdentityOutcome {
  const walletError = error instanceof Error ? WALLET_ERRORS.get(error.message) : undefined;
  if (!walletError) captureError(error, { operation: 'native_im_wallet_identity' });
  const known = current?.mode === 'canonical' ? current : pendingOutcome(selection);
  return { ...known, status: 'error', errorCode: walletError ?? 'identity-unavailable' };
}
