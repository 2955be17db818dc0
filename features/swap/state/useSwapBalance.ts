import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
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

/**
 * `standing` is "open" while a swap is under way, or may be, and then names the last that has ended.
 * After that the balance is another one.
 */
export function useSwapBalance(
  network: Network | null,
  owner: string,
  token: SwapToken | null,
  standing: string | undefined,
) {
  const client = useQueryClient();
  const { data, isError, refetch } = useQuery({
    queryKey: ['swap', 'balance', network, owner, token?.address],
    queryFn: () => (network && token ? readBalance(network, owner, token) : null),
    enabled: network !== null && owner !== '' && token !== null,
    retry: 1,
    refetchOnWindowFocus: false,
  });
  const known = useRef(standing);
  useEffect(() => {
    if (known.current === standing) return;
    known.current = standing;
    // The old one goes at once: its new reading may fail, and one from before may still be under way.
    if (standing !== 'open') void client.resetQueries({ queryKey: ['swap', 'balance'] });
  }, [client, standing]);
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
