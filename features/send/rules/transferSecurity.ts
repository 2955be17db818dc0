/*
 * Builds the question for a security check of a transfer, or gives undefined as soon as one
 * condition fails: both switches must be on, the network must be an EVM one, and token, sender,
 * recipient and a positive amount must be present. It sends nothing itself.
 */
import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import type { TransferSecurityInput } from '@/payments/safety/analyzeTransferSecurity';
import { isChainSafetyEnabled } from '@/payments/safety/chainSafety';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import type { NetworkFeeSelection } from '@/wallet/transferFee';

interface AnalyzedTransfer {
  aiTradingBetaEnabled: boolean;
  network: Network | null;
  transferToken: TokenRow | null;
  fromAccount: WalletAccountRow | null;
  toAddress: string;
  sendAmount: string;
  feeResult: NetworkFeeSelection | undefined;
}

/** What to ask the security service about a transfer; nothing where it isn't asked. */
export function resolveTransferSecurityAnalysisRequest(
  transfer: AnalyzedTransfer,
): TransferSecurityInput | undefined {
  const { network, transferToken, fromAccount, toAddress, sendAmount, feeResult } = transfer;
  if (!isChainSafetyEnabled() || !transfer.aiTradingBetaEnabled) return undefined;
  if (!network || !isEvm(network) || !transferToken || !fromAccount) return undefined;
  // NaN is not greater than zero, so an amount that can't be read as a number stops here too.
  if (!toAddress || !new BigNumber(sendAmount).gt(0)) return undefined;
  // Decides the token address as well: a native transfer goes out without one, even if its row
  // holds an address.
  const isNative = Boolean(transferToken.is_native);
  return {
    network,
    from: fromAccount.address,
    recipient: toAddress,
    uiAmount: sendAmount,
    decimals: transferToken.decimals,
    isNative,
    tokenAddress: isNative ? undefined : transferToken.address,
    gasPrice: feeResult?.gasPrice,
    maxFeePerGas: feeResult?.maxFeePerGas,
    maxPriorityFeePerGas: feeResult?.maxPriorityFeePerGas,
  };
}
