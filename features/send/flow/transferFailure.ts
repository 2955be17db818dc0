import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { t } from '@/ui/i18n/t';
import { isNativeTransferToken } from '../rules/isNativeTransferToken';
import { type ConfirmedTransfer, describeTransfer } from './confirmedTransfer';

/** The owner's consent no longer covers the transfer. */
export const STALE_AUTHORIZATION = 'TRANSFER_AUTHORIZATION_STALE';

interface TransferFailure {
  message: string;
  /** The fee that was shown is out of date. */
  needsNewFee?: boolean;
  backToForm?: boolean;
}

/** What to tell the user of a transfer that was not sent. Faults nobody expects are reported. */
export function explainTransferFailure(
  error: unknown,
  transfer: ConfirmedTransfer,
): TransferFailure {
  const symbol = 'TRX';
  switch (error instanceof Error && error.message) {
    case STALE_AUTHORIZATION:
      return { message: t('token.send.transferDetailsChanged') };
    case 'TRON_FEE_CHANGED':
    case 'PI_FEE_CHANGED':
      return { message: t('token.send.tronFeeChanged'), needsNewFee: true, backToForm: true };
    case 'TRON_BLOCK_STALE':
      return { message: t('token.send.tronBlockStale') };
    case 'TRON_INSUFFICIENT_TRX': {
      const message = isNativeTransferToken(transfer.transferToken)
        ? t('token.send.insufficientNativeWithGas', { symbol })
        : t('token.send.insufficientGasBalance', { symbol });
      return { message, needsNewFee: true };
    }
  }
  devError('Error during transfer:', error);
  const meta = { module: 'transfer', action: 'send', walletType: transfer.network };
  captureError(error, { ...buildWalletErrorMeta(error, meta), ...describeTransfer(transfer) });
  return { message: t('token.send.transferFailed') };
}
