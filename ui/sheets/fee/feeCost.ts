import type { Network } from '@/config/network';
import { isPi, isSolana } from '@/config/networkFamilies';
import { formatPiFeeCost } from '@/wallet/pi/fees';
import type { NetworkFeeSelection, TransferFee } from '@/wallet/transferFee';

type Amount = bigint | null | undefined;

/** What the sheet needs to know of the chains. */
export interface FeeHelpers {
  formatEvmGasPrice: (wei: Amount) => string;
  formatSolanaGasPrice: (price: Amount) => string;
  formatEvmGasCost: (wei: Amount) => string;
  formatSolanaGasCost: (lamports: Amount) => string;
  calcSolanaTransferFeeLamports: (computeUnits: bigint, price: bigint) => bigint;
  gasLimitWithHeadroom: (estimate: bigint) => bigint;
  isEvm: (network: Network) => boolean;
  supportsEip1559: (network: Network) => boolean;
}

export interface FeeTransaction {
  network: Network;
  feeHelpers: FeeHelpers;
  /** Gas, or compute units on Solana. */
  estimatedGas?: bigint;
  /** The gas limit was given with the transaction and is used as it is. */
  gasLimitIsFinal?: boolean;
  /** Paid on top, in the smallest unit of the network's coin. */
  extraNativeFee?: bigint;
}

export function formatGasPrice(transaction: FeeTransaction, price: Amount): string {
  const { network, feeHelpers } = transaction;
  if (feeHelpers.isEvm(network)) return feeHelpers.formatEvmGasPrice(price);
  if (isSolana(network)) return feeHelpers.formatSolanaGasPrice(price);
  return isPi(network) ? `${formatPiFeeCost(price)} PI` : '-';
}

export function calcCost(transaction: FeeTransaction, price: bigint): bigint | undefined {
  const { network, feeHelpers, estimatedGas, gasLimitIsFinal, extraNativeFee = 0n } = transaction;
  if (!estimatedGas || !price) return undefined;
  const extra = extraNativeFee > 0n ? extraNativeFee : 0n;
  // A quote of Pi is the whole fee of a transfer already.
  if (isPi(network)) return price + extra;
  if (isSolana(network)) {
    return feeHelpers.calcSolanaTransferFeeLamports(estimatedGas, price) + extra;
  }
  const needsHeadroom = feeHelpers.isEvm(network) && !gasLimitIsFinal;
  const gas = needsHeadroom ? feeHelpers.gasLimitWithHeadroom(estimatedGas) : estimatedGas;
  return gas * price + extra;
}

export function formatCost(transaction: FeeTransaction, cost: Amount, symbol?: string): string {
  const amount = cost ? formatCostAmount(transaction, cost) : '';
  return amount && symbol ? `${amount} ${symbol}` : amount;
}

function formatCostAmount({ network, feeHelpers }: FeeTransaction, cost: bigint): string {
  if (isSolana(network)) return feeHelpers.formatSolanaGasCost(cost);
  if (isPi(network)) return formatPiFeeCost(cost);
  return feeHelpers.isEvm(network) ? feeHelpers.formatEvmGasCost(cost) : '';
}

/** The price that the cost of a quote is counted with. */
export function getQuotePrice(quote: TransferFee | undefined): bigint | undefined {
  return quote?.maxFeePerGas || quote?.gasPrice || undefined;
}

export function priceQuote(
  transaction: FeeTransaction,
  quote: TransferFee | undefined,
): Omit<NetworkFeeSelection, 'level'> {
  const price = getQuotePrice(quote);
  const cost = price && calcCost(transaction, price);
  return {
    cost: cost || undefined,
    costStr: formatCost(transaction, cost, quote?.feeSymbol),
    gasPrice: quote?.gasPrice,
    maxFeePerGas: quote?.maxFeePerGas,
    maxPriorityFeePerGas: quote?.maxPriorityFeePerGas,
  };
}
