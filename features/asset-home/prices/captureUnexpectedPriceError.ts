import { captureError, type ErrorMeta } from '@/api/log/captureError';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { WalletCoreApiError } from '@/api/wallet-core/errors';

/** That the market doesn't list a token is no failure. */
export function captureUnexpectedPriceError(error: unknown, meta: ErrorMeta): void {
  const isUnlisted =
    error instanceof WalletCoreApiError && error.code === WalletCoreErrorCode.DataUndefined;
  if (!isUnlisted) captureError(error, meta);
}
