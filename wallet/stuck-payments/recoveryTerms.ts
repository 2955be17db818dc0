/** What a transaction pays per gas, in wei. */
export type RecoveryFeeTerms =
  | { type: 'legacy'; gasPrice: bigint }
  | { type: 'eip1559'; maxFeePerGas: bigint; maxPriorityFeePerGas: bigint };

/** The terms alone, out of a transaction that carries them. */
export function pickFeeTerms(transaction: RecoveryFeeTerms): RecoveryFeeTerms {
  if (transaction.type === 'legacy') return { type: 'legacy', gasPrice: transaction.gasPrice };
  const { maxFeePerGas, maxPriorityFeePerGas } = transaction;
  return { type: 'eip1559', maxFeePerGas, maxPriorityFeePerGas };
}

/** The most that a transaction pays per gas. */
export function feePrice(terms: RecoveryFeeTerms): bigint {
  return terms.type === 'legacy' ? terms.gasPrice : terms.maxFeePerGas;
}

/** What replaces a stuck transaction: the network's price, but well above the stuck one. */
export function recoveryTerms(
  original: RecoveryFeeTerms,
  networkFee: RecoveryFeeTerms,
): RecoveryFeeTerms {
  return applyRecoveryFeeBaselines(networkFee, [original]);
}

/** Terms that also beat earlier replacements. Terms that already do come back as they are. */
export function applyRecoveryFeeBaselines(
  terms: RecoveryFeeTerms,
  baselines: readonly RecoveryFeeTerms[],
): RecoveryFeeTerms {
  const aboveAll = (price: bigint, earlier: (baseline: RecoveryFeeTerms) => bigint) =>
    baselines.map((baseline) => raise(earlier(baseline))).reduce(larger, price);
  if (terms.type === 'legacy') {
    return { type: 'legacy', gasPrice: aboveAll(terms.gasPrice, feePrice) };
  }
  return {
    type: 'eip1559',
    maxFeePerGas: aboveAll(terms.maxFeePerGas, feePrice),
    maxPriorityFeePerGas: aboveAll(terms.maxPriorityFeePerGas, priorityPrice),
  };
}

/** One gas price is maximum and priority fee at once. */
function priorityPrice(terms: RecoveryFeeTerms): bigint {
  return terms.type === 'legacy' ? terms.gasPrice : terms.maxPriorityFeePerGas;
}

/** By 15 %: nodes take a replacement only when it pays at least 10 % more. */
function raise(price: bigint): bigint {
  return (price * 115n + 99n) / 100n;
}

function larger(one: bigint, other: bigint): bigint {
  return one > other ? one : other;
}
