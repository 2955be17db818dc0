/** Texts of the "nativeSwap." family that the swap's state names, without that prefix. */
export type SwapErrorKey =
  | 'unavailable'
  | 'expired'
  | 'verifyRequired'
  | 'ownershipAmbiguous'
  | 'ownershipCheckUnavailable'
  | 'instructionUnavailable'
  | 'networkCheckFailed'
  | 'simulationRejected'
  | 'simulationOutputChanged'
  | 'routeUnsupported'
  | 'contractNotFound'
  | 'providerAccessDenied'
  | 'upstreamUnavailable'
  | 'rateLimited'
  | 'invalidResponse'
  | 'identityChanged'
  | 'signUnavailable'
  | 'failed'
  | 'balanceUnavailable'
  | 'feeChanged'
  | 'termsChanged'
  | 'feeUnavailable'
  | 'partnerFeeUnverified'
  | 'insufficientGas'
  | 'insufficientBalance'
  | 'allowanceChanged'
  | 'partialAllowance'
  | 'busy'
  | 'pendingWalletTransaction'
  | 'unknown'
  | 'earlierFound'
  | 'recoveryUnavailable'
  | 'verificationExpired'
  | 'signatureCancelled'
  | 'requestFailed';

export type SwapMessageKey =
  | SwapErrorKey
  /** The service refused what the user had confirmed. */
  | 'confirmationRejected'
  /** The selected network has no swap. */
  | 'networkUnsupported'
  /** The typed amount is no amount of the token. */
  | 'invalidAmount';
