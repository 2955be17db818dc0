import type { FeeLevel, NetworkFeeSelection } from '@/wallet/transferFee';
import type { FeePrices } from '../fees/baseFeeQuote';

export interface FeeSelectionState {
  selectedFeeLevel: FeeLevel;
  /** Null for every level but "custom". */
  customGasParams: FeePrices | null;
}

export function resolveDefaultFeeSelectionState(): FeeSelectionState {
  return { selectedFeeLevel: 'fast', customGasParams: null };
}

/** What to remember of a choice in the fee sheet; the prices of a preset level follow the network. */
export function resolveFeeSelectionState(chosen: NetworkFeeSelection): FeeSelectionState {
  const { level, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = chosen;
  const isCustom = level === 'custom';
  return {
    selectedFeeLevel: level,
    customGasParams: isCustom ? { gasPrice, maxFeePerGas, maxPriorityFeePerGas } : null,
  };
}
