/*
 * Answers what a transfer would take, with the estimator that fits its network. Tron goes straight
 * to its own quote; for other networks a plan is resolved first, and its kind leads to the EVM,
 * Solana or Pi estimator or to none. Whatever these throw ends in one catch and becomes an answer
 * with a classified reason, so a caller looks at the kind of the result.
 */
import { isTron } from '@/config/networkFamilies';
import { estimatePiTransferFee } from '@/wallet/pi/fees';
import { isTronAddress } from '@/wallet/tron/address';
import { parseTronAmount, TRX_DECIMALS } from '@/wallet/tron/amount';
import { quoteTronTransfer } from '@/wallet/tron/quote';
import { resolveGasEstimatePlan } from '../rules/gasEstimatePlan';
import { classifyFeeFailure, type GasFailure } from './classifyFeeFailure';
import type { EstimatedGas, GasEstimateInput } from './estimatedGas';
import { estimateCoinGas, estimateTokenGas } from './evmGas';
import { estimateComputeUnits } from './solanaComputeUnits';

export type GasEstimate =
  | EstimatedGas
  /** Too little is typed yet. */
  | { kind: 'skip' }
  | { kind: 'unsupported' }
  | { kind: 'error'; reason: GasFailure; error: unknown };

/** What the transfer takes on its chain. Never rejects: a failed estimate is an answer, too. */
export async function loadEstimatedGas(input: GasEstimateInput): Promise<GasEstimate> {
  try {
    // The await has to stay: a promise returned as it is would reject outside this try and bypass
    // the catch.
    return await (isTron(input.network) ? quoteTron(input) : estimateByPlan(input));
  } catch (error) {
    return { kind: 'error', reason: classifyFeeFailure(error), error };
  }
}

async function quoteTron(input: GasEstimateInput): Promise<GasEstimate> {
  const { network, fromAddress, toAddress, contractAddress, is_native } = input;
  const amount = input.sendAmount.trim();
  // TRX can be quoted without an amount, a token can't.
  const isQuotable = isTronAddress(toAddress) && (is_native || amount !== '');
  if (!isQuotable) return { kind: 'skip' };
  // The input's decimals don't count for TRX: "4" is 4,000,000 sun even where the input says 18.
  const decimals = is_native ? TRX_DECIMALS : input.decimals;
  // The 1n, the smallest unit, is reached for TRX alone, since a token without an amount was
  // skipped above.
  const quote = await quoteTronTransfer({
    network,
    fromAddress,
    toAddress,
    amount: amount ? parseTronAmount(amount, decimals) : 1n,
    contractAddress: is_native ? undefined : contractAddress,
  });
  // On Tron gas holds the whole cost of the transfer, not a number of units still to be priced.
  return { kind: 'estimated', gas: quote.cost, insufficientFunds: !quote.hasFunds };
}

async function estimateByPlan(input: GasEstimateInput): Promise<GasEstimate> {
  const plan = resolveGasEstimatePlan({ ...input, tokenAddress: input.contractAddress });
  switch (plan.kind) {
    case 'eth_native':
      return estimateCoinGas(input);
    case 'erc20_estimate':
      // The plan's amount replaces the typed one, which may be unfinished, such as "0.".
      return estimateTokenGas({ ...input, sendAmount: plan.uiAmountForEstimate });
    case 'erc20_skip':
      return { kind: 'skip' };
    case 'solana_native':
    case 'solana_token':
      return { kind: 'estimated', gas: await estimateComputeUnits(input, plan.kind) };
    case 'pi_native':
      // The price is the whole fee there; this only shows that the network answers.
      await estimatePiTransferFee(input.network);
      return { kind: 'estimated', gas: 1n };
    case 'noop':
      return { kind: 'unsupported' };
  }
}
