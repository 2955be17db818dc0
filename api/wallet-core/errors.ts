import { WalletCoreErrorCode } from './errorCode';
import type { WalletCoreTerminalDiagnostic } from './terminalDiagnostic';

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

/** The session that a request was made with no longer counts. */
export function isAuthError(error: unknown): boolean {
  return error instanceof WalletCoreApiError && error.isAuthError;
}

/** The service understood the request and said no: to ask again is no use, and nothing was done. */
export function isServiceRefusal(error: unknown): error is WalletCoreApiError {
  if (!(error instanceof WalletCoreApiError) || error.isAuthError) return false;
  const { code } = error;
  const isOutage = typeof code === 'number' && code >= 500 && code < 600;
  return code !== 429 && code !== -1 && !isOutage;
}
