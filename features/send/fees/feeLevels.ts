import type { QuotedFeeLevel, TransferFee } from '@/wallet/transferFee';
import type { FeePrices } from './baseFeeQuote';

/** Seconds until a transaction of that level is expected to be confirmed. */
export interface FeeTimes {
  slow: number;
  average: number;
  fast: number;
}

/** Tenths of the price that the network asks for. */
const MULTIPLIERS = { slow: 12n, average: 16n, fast: 20n, rapid: 40n } as const;

export function buildFeeLevels(
  base: FeePrices,
  times: FeeTimes,
  feeSymbol: string,
): Record<QuotedFeeLevel, TransferFee> {
  const quote = (level: QuotedFeeLevel, estimatedTime: number): TransferFee => ({
    level,
    gasPrice: scale(base.gasPrice, level),
    maxFeePerGas: scale(base.maxFeePerGas, level),
    maxPriorityFeePerGas: scale(base.maxPriorityFeePerGas, level),
    estimatedTime,
    feeSymbol,
  });
  return {
    slow: quote('slow', times.slow),
    average: quote('average', times.average),
    fast: quote('fast', times.fast),
    rapid: quote('rapid', Math.max(1, Math.ceil(times.fast / 2))),
  };
}

/** Rounds half up. */
function scale(price: bigint | undefined, level: QuotedFeeLevel): bigint | undefined {
  return price === undefined ? undefined : (price * MULTIPLIERS[level] + 5n) / 10n;
}
