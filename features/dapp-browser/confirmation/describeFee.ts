/*
 * Turns a fee's state into what the fee row shows: the cost as text, blank while there is no fee,
 * and its approximate value in USD.
 */
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { resolveNetworkFeeUsdApprox } from '@/features/send/feeAmounts';
import type { TokenRow } from '@/wallet/db/schema';
import type { DappTransactionFeeState } from '../rules/dappTransactionFee';
import type { ShownFee } from './TransactionFeeRow';

export function describeFee(
  fee: DappTransactionFeeState | undefined,
  network: Network,
  tokens: readonly TokenRow[],
  isLoading: boolean,
): ShownFee {
  // Without a native row for this network the price is passed on as undefined.
  const coin = tokens.find((token) => token.network === network && token.is_native);
  return {
    cost: fee?.costStr ?? '',
    approximateValue: resolveNetworkFeeUsdApprox({
      feeCost: fee?.cost,
      nativeGasTokenPriceInUsd: coin?.price_in_usd,
      nativeGasTokenDecimals: NetworkConfigs[network].decimals,
    }),
    isLoading,
  };
}
