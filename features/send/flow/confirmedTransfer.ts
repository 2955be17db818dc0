import type { ErrorMeta } from '@/api/log/captureError';
import type { Network } from '@/config/network';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import type { NetworkFeeSelection } from '@/wallet/transferFee';

/** A transfer as the user confirmed it. */
export interface ConfirmedTransfer {
  fromAccount: WalletAccountRow;
  network: Network;
  transferToken: TokenRow;
  toAddress: string;
  /** In whole tokens. */
  sendAmount: string;
  estimatedGas: bigint | undefined;
  feeResult: NetworkFeeSelection;
  /** The security analysis that the user was shown. */
  securityReqId: string | null;
}

/** What an error report says of a transfer: never its key, nor what was signed. */
export function describeTransfer(transfer: ConfirmedTransfer): ErrorMeta {
  const { fromAccount, network, toAddress, transferToken } = transfer;
  return {
    network,
    fromAddress: fromAccount.address,
    toAddress,
    walletId: fromAccount.wallet_id,
    accountId: fromAccount.id,
    symbol: transferToken.symbol,
    ...(!transferToken.is_native && { tokenAddress: transferToken.address }),
  };
}
