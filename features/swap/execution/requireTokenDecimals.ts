import { erc20Abi, getAddress } from 'viem';
import type { EvmClient } from '@/wallet/evm/client';
import { requireResponse } from '../service/fieldChecks';
import type { SwapToken } from '../service/swapRecords';

/**
 * Amounts are entered and shown by the decimals that the service tells: with wrong ones, whoever
 * agrees to pay 0.01 pays 1. A coin's were compared when the answer was read.
 */
export async function requireTokenDecimals(
  client: EvmClient,
  { address, decimals, isNative }: SwapToken,
): Promise<void> {
  if (isNative) return;
  const token = { address: getAddress(address), abi: erc20Abi };
  requireResponse((await client.readContract({ ...token, functionName: 'decimals' })) === decimals);
}
