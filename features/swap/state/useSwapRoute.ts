import { useLocalSearchParams } from 'expo-router';
import { useLayoutEffect } from 'react';
import { isNetworkEnabled, isSupportedNetwork } from '@/config/networkConfigs';
import { getWalletSessionActions } from '@/wallet/session/walletSession';

export interface SwapRoute {
  /** The token that the page was opened for, in lower case; "" for the network's coin. */
  tokenAddress: string;
  side: 'buy' | 'sell' | null;
}

/** Reads what the link asks for. Its network becomes the selected one. */
export function useSwapRoute(kind: 'home' | 'token'): SwapRoute {
  const { network, tokenAddress, side } = useLocalSearchParams();
  useLayoutEffect(() => {
    if (typeof network === 'string' && isSupportedNetwork(network) && isNetworkEnabled(network)) {
      getWalletSessionActions().setSelectedNetwork(network);
    }
  }, [network]);
  if (kind === 'home') return { tokenAddress: '', side: null };
  return {
    tokenAddress: typeof tokenAddress === 'string' ? tokenAddress.toLowerCase() : '',
    side: side === 'buy' || side === 'sell' ? side : null,
  };
}
