import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';

const MAX_GAS = 30_000_000n;

export interface GasBudget {
  gas: bigint;
  gasPrice: bigint;
}

/** What a step is signed with: room above what the node says, but never dearer than confirmed. */
export function bitgetGasBudget(
  estimate: bigint,
  nodePrice: bigint,
  maximumFee?: bigint,
): GasBudget {
  if (estimate <= 0n || nodePrice <= 0n) throw new Error('SWAP_FEE_INVALID');
  const gasPrice = gasLimitWithHeadroom(nodePrice, 12, 10);
  let gas = gasLimitWithHeadroom(estimate);
  if (maximumFee !== undefined && gas * gasPrice > maximumFee) gas = maximumFee / gasPrice;
  if (gas < gasLimitWithHeadroom(estimate, 11, 10)) throw new Error('SWAP_FEE_CHANGED');
  if (gas > MAX_GAS) throw new Error('SWAP_FEE_INVALID');
  return { gas, gasPrice };
}
