import { PartialAllowance } from '../rules/PartialAllowance';
import type { SwapErrorKey } from './swapMessageKeys';

const CODES_BY_KEY: Readonly<Partial<Record<SwapErrorKey, string>>> = {
  unavailable:
    'SWAP_DISABLED SWAP_CONFIG_INVALID SWAP_STORAGE_UNAVAILABLE SWAP_EXECUTION_UNAVAILABLE',
  expired: 'SWAP_QUOTE_EXPIRED',
  verifyRequired: 'SWAP_WALLET_NOT_VERIFIED',
  ownershipAmbiguous: 'SWAP_WALLET_AMBIGUOUS',
  ownershipCheckUnavailable: 'SWAP_OWNERSHIP_CHECK_UNAVAILABLE',
  instructionUnavailable: 'SWAP_INSTRUCTION_UNAVAILABLE',
  networkCheckFailed: 'SWAP_PREFLIGHT_CHECK_UNAVAILABLE SWAP_NETWORK_CHECK_FAILED',
  simulationRejected: 'SWAP_SIMULATION_REVERTED',
  simulationOutputChanged: 'SWAP_SIMULATION_OUTPUT_CHANGED',
  routeUnsupported: 'SWAP_ROUTE_UNSUPPORTED SWAP_NO_ROUTE',
  contractNotFound: 'SWAP_TOKEN_UNSUPPORTED',
  providerAccessDenied: 'SWAP_PROVIDER_ACCESS_DENIED',
  upstreamUnavailable: 'SWAP_UPSTREAM_UNAVAILABLE',
  rateLimited: 'SWAP_RATE_LIMITED',
  invalidResponse:
    'SWAP_INVALID_RESPONSE SWAP_INTENT_INVALID SWAP_CALLDATA_INVALID SWAP_APPROVAL_INVALID SWAP_UPSTREAM_INVALID',
  identityChanged:
    'SWAP_SCOPE_CHANGED SWAP_SESSION_CHANGED SWAP_IDENTITY_STALE SWAP_CHAIN_CHANGED SOCIAL_WALLET_SCOPE_CHANGED',
  signUnavailable: 'SWAP_WALLET_CANNOT_SIGN SOCIAL_WALLET_CANNOT_SIGN',
  failed: 'SWAP_TRANSACTION_REVERTED',
  balanceUnavailable: 'SWAP_BALANCE_MISMATCH',
  feeChanged: 'SWAP_FEE_CHANGED',
  termsChanged: 'SWAP_TERMS_CHANGED',
  feeUnavailable: 'SWAP_FEE_INVALID',
  partnerFeeUnverified: 'SWAP_PARTNER_FEE_UNVERIFIED',
  insufficientGas: 'SWAP_GAS_INSUFFICIENT',
  insufficientBalance: 'SWAP_BALANCE_INSUFFICIENT',
  allowanceChanged: 'SWAP_ALLOWANCE_CHANGED',
  busy: 'SWAP_BUSY',
  pendingWalletTransaction: 'RECOVERY_SEND_BUSY RECOVERY_NONCE_BLOCKED RECOVERY_NONCE_CHANGED',
  unknown: 'SWAP_SIGNING_UNKNOWN',
  earlierFound: 'SWAP_EARLIER_FOUND',
  recoveryUnavailable: 'SWAP_RECEIPT_UNAVAILABLE SWAP_RECEIPT_INVALID SWAP_STORAGE_INVALID',
  verificationExpired: 'SWAP_OWNERSHIP_EXPIRED',
  signatureCancelled: 'SOCIAL_WALLET_AUTH_CANCELLED WALLET_OWNERSHIP_AUTH_CANCELLED',
};

const KEYS_BY_CODE = new Map(
  Object.entries(CODES_BY_KEY).flatMap(([key, codes]) =>
    codes.split(' ').map((code) => [code, key as SwapErrorKey]),
  ),
);

/** The text for a failed swap, without its "nativeSwap." prefix. */
export function swapErrorKey(error: unknown): SwapErrorKey {
  if (error instanceof PartialAllowance) return 'partialAllowance';
  const code = error instanceof Error ? error.message : '';
  return KEYS_BY_CODE.get(code) ?? 'requestFailed';
}
