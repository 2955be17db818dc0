/*
 * Finds the compute units of a Solana transfer by estimating one of the smallest unit, for SOL or
 * for a token as the plan says. The typed amount is never read.
 */
import BigNumber from 'bignumber.js';
import { Network } from '@/config/network';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { GasEstimateInput } from './estimatedGas';

/** The amount doesn't change what a transfer takes: the smallest one can always be simulated. */
export async function estimateComputeUnits(
  input: GasEstimateInput,
  plan: 'solana_native' | 'solana_token',
): Promise<bigint> {
  const { network, fromAddress, toAddress, contractAddress, decimals } = input;
  const solana = await loadSolanaChain();
  // One unit at 9 decimals is "0.000000001"; toFixed keeps it from becoming "1e-9".
  const transfer = {
    fromAddress,
    toAddress,
    uiAmount: new BigNumber(1).shiftedBy(-decimals).toFixed(),
    isMainnet: network !== Network.SOLANA_DEVNET,
  };
  return plan === 'solana_native'
    ? solana.estimateTransferSolComputeUnits(transfer)
    : solana.estimateTransferSplComputeUnits({
        ...transfer,
        mintAddress: contractAddress,
        decimals,
      });
}
