import { erc20Abi, getAddress } from 'viem';
import type { EvmClient } from '@/wallet/evm/client';
import { isNodeUnreachable } from '@/wallet/evm/nodeFailures';
import type { BitgetSwapInstruction } from '../service/swapRecords';
import { requireRouter } from './bitgetRouter';
import type { SwapIntent } from './journalRecords';
import type { SwapScope } from './swapScope';

/** How much of the source token the router may take. */
export function bitgetAllowance(
  client: EvmClient,
  { quote }: BitgetSwapInstruction,
  scope: Pick<SwapScope, 'address'>,
): Promise<bigint> {
  return client.readContract({
    address: getAddress(quote.srcToken.address),
    abi: erc20Abi,
    functionName: 'allowance',
    args: [getAddress(scope.address), requireRouter()],
  });
}

export function toCall({ from, to, data, value }: SwapIntent) {
  return { account: from, to, data, value };
}

/** The gas of a swap that works only once its approval is mined. */
export async function simulateBitgetSwap(
  client: EvmClient,
  { quote }: BitgetSwapInstruction,
  approval: SwapIntent,
  swap: SwapIntent,
): Promise<bigint> {
  const blocks = [{ calls: [toCall(approval), toCall(swap)] }];
  const simulated = await client.simulateBlocks({ blocks }).catch((error: unknown) => {
    if (isNodeUnreachable(error)) throw error;
  });
  const calls = simulated?.[0]?.calls;
  if (!calls) {
    // Not every node can run two calls in a row.
    if (quote.gasEstimate === null) throw new Error('SWAP_PREFLIGHT_CHECK_UNAVAILABLE');
    return BigInt(quote.gasEstimate);
  }
  if (calls.some(({ status }) => status !== 'success')) {
    throw new Error('SWAP_SIMULATION_REVERTED');
  }
  // Refunds, at most a fifth of what was spent, are taken off the gas used, not off the gas needed.
  return ((calls[1]?.gasUsed ?? 0n) * 5n) / 4n;
}
