/*
 * Plans the gas, price and nonce of a step just before it is signed, and throws when the chain no
 * longer agrees with the confirmed terms. The approval's plan runs the same checks as any step and
 * adds the token balance and the allowance. The scope is checked again after the awaited reads, so
 * a plan is not returned for a scope that changed meanwhile.
 */
import { erc20Abi } from 'viem';
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import type { EvmClient } from '@/wallet/evm/client';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import type { BitgetSwapInstruction } from '../service/swapRecords';
import { bitgetGasBudget, type GasBudget } from './bitgetGasBudget';
import type { SwapIntent } from './journalRecords';
import { checkedIntent } from './requireBitgetIntent';
import { bitgetAllowance, toCall } from './simulateBitgetSwap';
import { requireChain } from './swapClient';
import type { SwapScope } from './swapScope';

export interface StepPlan extends GasBudget {
  nonce: number;
  /** The most that the step costs in network fees. */
  fee: bigint;
}

/** The last look at the chain before a step is signed: nothing may cost more than was confirmed. */
export async function preflightBitgetPostUnlock(
  client: EvmClient,
  scope: SwapScope,
  intent: SwapIntent,
  maximumFee: bigint,
  expectedNonce?: number,
): Promise<StepPlan> {
  // The fifth read has no name on the left because its result isn't used: it is there to reject
  // the whole batch.
  const [nonce, estimate, nodePrice, balance] = await Promise.all([
    requireEvmNonceClear(client, intent.from, expectedNonce),
    client.estimateGas(toCall(intent)),
    client.getGasPrice(),
    client.getBalance({ address: intent.from }),
    requireChain(client, scope),
  ]);
  scope.requireCurrent();
  const { gas, gasPrice } = bitgetGasBudget(estimate, nodePrice, maximumFee);
  const additionalFee = await estimateEvmAdditionalFee({
    network: scope.network,
    ...toCall(intent),
    gas,
    gasLimitIsFinal: true,
  });
  scope.requireCurrent();
  // The additional fee comes on top of gas times price. With 100,000 gas at 5 and an additional
  // 20,000 the fee is 520,000; a maximum of 510,000 refuses it although gas alone would fit.
  const fee = gas * gasPrice + additionalFee;
  if (fee > maximumFee) throw new Error('SWAP_FEE_CHANGED');
  // The coins that the step itself sends count too: a fee of 520,000 and a value of 1,000,000 need
  // a balance of 1,520,000.
  if (balance < fee + intent.value) throw new Error('SWAP_GAS_INSUFFICIENT');
  return { nonce, gas, gasPrice, fee };
}

/** An approval is only worth its fee when the swap can follow. */
export async function preflightApproval(
  client: EvmClient,
  scope: SwapScope,
  instruction: BitgetSwapInstruction,
  maximumFee: bigint,
): Promise<StepPlan> {
  const approval = checkedIntent(scope, instruction, 'approve');
  const [plan, balance, allowance] = await Promise.all([
    preflightBitgetPostUnlock(client, scope, approval, maximumFee),
    client.readContract({
      address: approval.to,
      abi: erc20Abi,
      functionName: 'balanceOf',
      args: [approval.from],
    }),
    bitgetAllowance(client, instruction, scope),
  ]);
  scope.requireCurrent();
  if (balance < BigInt(instruction.quote.amount)) throw new Error('SWAP_BALANCE_INSUFFICIENT');
  // The review asks for an approval only at an allowance of zero. Anything else here means that it
  // changed since.
  if (allowance !== 0n) throw new Error('SWAP_ALLOWANCE_CHANGED');
  return plan;
}
