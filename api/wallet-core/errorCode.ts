/**
 * Codes in the service's refusals: `LoginTimeOut` marks an auth error, `AccountDisabled` a
 * terminal session.
 */
export const WalletCoreErrorCode = {
  OperationPermission: 40001,
  DataUndefined: 40004,
  OperationFrequent: 40006,
  LoginTimeOut: 50000,
  AccountDisabled: 50001,
} as const;
