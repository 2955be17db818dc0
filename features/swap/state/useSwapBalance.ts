import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { erc20Abi, getAddress } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient } from '@/wallet/evm/client';
import { requireTokenDecimals } from '../execution/requireTokenDecimals';
import type { SwapToken } from '../service/swapRecords';

/** Room for an approval and a swap at a price above the node's. */
const RESERVED_GAS = 720_000n;

export interface SwapBalance {
  /** Of the token paid, in base units. */
  balance: bigint;
  /** What the network fees may take of the coin. */
  feeReserve: bigint;
  coinBalance: bigint;
}

/** `settledHash`: a swap that has just ended changes the balance. */
export function useSwapBalance(
  network: Network | null,
  owner: string,
  token: SwapToken | null,
  settledHash: string | undefined,
) {
  const { data, isError, refetch } = useQuery({
    queryKey: ['swap', 'balance', network, owner, token?.address],
    queryFn: () => (network && token ? readBalance(network, owner, token) : null),
    enabled: network !== null && owner !== '' && token !== null,
    retry: 1,
    refetchOnWindowFocus: false,
  });
  useEffect(() => {
    if (settledHash) void refetch();
  }, [settledHash, refetch]);
  return { data: data ?? null, isError, refresh: () => void refetch() };
}

async function readBalance(
  network: Network,
  owner: string,
  token: SwapToken,
): Promise<SwapBalance> {
  const client = await createEvmClient(network, { batch: true });
  const account = getAddress(owner);
  const [coinBalance, gasPrice, tokenBalance] = await Promise.all([
    client.getBalance({ address: account }),
    client.getGasPrice(),
    token.isNative
      ? null
      : client.readContract({
          address: getAddress(token.address),
          abi: erc20Abi,
          functionName: 'balanceOf',
          args: [account],
        }),
    requireTokenDecimals(client, token),
  ]);
  const feeReserve = gasPrice * RESERVED_GAS;
  return { balance: tokenBalance ?? coinBalance, coinBalance, feeReserve };
}
