import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import { isEvm, isPi, isSolana } from '@/config/networkFamilies';
import { isNativeTransferToken } from './isNativeTransferToken';

export type GasEstimatePlan =
  | { kind: 'eth_native' }
  | { kind: 'erc20_estimate'; uiAmountForEstimate: string }
  /** Nothing can be estimated before there is a recipient. */
  | { kind: 'erc20_skip' }
  | { kind: 'solana_native' }
  | { kind: 'solana_token' }
  /** Pi and the assets on its chain alike. */
  | { kind: 'pi_native' }
  | { kind: 'noop' };

interface EstimatedTransfer {
  network: Network;
  is_native: number | boolean;
  tokenAddress: string;
  toAddress: string;
  sendAmount: string;
  decimals: number;
}

/** Which estimate a transfer needs. Tron is quoted as a whole and never comes here. */
export function resolveGasEstimatePlan(transfer: EstimatedTransfer): GasEstimatePlan {
  const { network, is_native, tokenAddress, toAddress, sendAmount, decimals } = transfer;
  const isNative = isNativeTransferToken({ is_native, address: tokenAddress });
  if (isEvm(network)) {
    if (isNative) return { kind: 'eth_native' };
    if (!toAddress.trim()) return { kind: 'erc20_skip' };
    return { kind: 'erc20_estimate', uiAmountForEstimate: amountOrUnit(sendAmount, decimals) };
  }
  if (isSolana(network)) return { kind: isNative ? 'solana_native' : 'solana_token' };
  return { kind: isPi(network) ? 'pi_native' : 'noop' };
}

/** The smallest unit stands in for an amount that isn't typed yet. */
function amountOrUnit(sendAmount: string, decimals: number): string {
  const amount = sendAmount.trim();
  return new BigNumber(amount).gt(0) ? amount : new BigNumber(1).shiftedBy(-decimals).toFixed();
}
