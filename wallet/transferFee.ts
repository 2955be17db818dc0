export type QuotedFeeLevel = 'slow' | 'average' | 'fast' | 'rapid';
export type FeeLevel = QuotedFeeLevel | 'custom';

/** Prices are in wei per gas, in micro-lamports per compute unit, or in stroops per transaction. */
export interface TransferFee {
  level: QuotedFeeLevel;
  gasPrice?: bigint;
  maxFeePerGas?: bigint;
  maxPriorityFeePerGas?: bigint;
  /** Seconds until the transaction is expected to be confirmed. */
  estimatedTime: number;
  /** The coin that the fee is paid in. */
  feeSymbol: string;
}

/** A priced choice of the user. */
export interface NetworkFeeSelection {
  level: FeeLevel;
  /** The whole fee in the smallest unit of the network's coin; absent where it can't be told. */
  cost?: bigint;
  gasPrice?: bigint;
  maxFeePerGas?: bigint;
  maxPriorityFeePerGas?: bigint;
  costStr: string;
}

/** One network's quotes of the same moment; `custom` is where a custom fee starts from. */
export type NetworkFees = Partial<Record<FeeLevel, TransferFee>>;
