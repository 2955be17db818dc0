import type { WalletCoreTerminalDiagnostic } from './terminalDiagnostic';

export const WalletCoreErrorCode = {
  OperationPermission: 40001,
  DataUndefined: 40004,
  OperationFrequent: 40006,
  LoginTimeOut: 50000,
  AccountDisabled: 50001,
} as const;

/** The one error that answers of the wallet-core API turn into. */
export class WalletCoreApiError extends Error {
  override readonly name = 'WalletCoreApiError';
  /** Lets support find a refused refresh; left out of serialised errors. */
  readonly proofDiagnosticId?: string;

  constructor(
    /** The server's code, else the HTTP status, else -1. A few servers send texts. */
    readonly code: number | string,
    message: string,
    readonly requestId?: string,
    readonly data?: unknown,
    proofDiagnosticId?: string,
  ) {
    super(message);
    Object.defineProperty(this, 'proofDiagnosticId', {
      value: proofDiagnosticId,
      enumerable: false,
      writable: false,
    });
  }

  get isAuthError(): boolean {
    return this.code === WalletCoreErrorCode.LoginTimeOut || this.code === 401;
  }
}

/** The device or its session was disabled or revoked: nothing is sent until it is verified again. */
export class WalletCoreSessionTerminalError extends WalletCoreApiError {
  constructor(readonly terminalDiagnostic: WalletCoreTerminalDiagnostic = { reason: 'unknown' }) {
    super(WalletCoreErrorCode.AccountDisabled, 'Wallet device or session disabled or revoked');
  }
}
