/*
 * Converts between the texts of the custom fee form and on-chain prices. prefillCustomFee turns an
 * earlier choice or the average quote into starting texts; readCustomFee parses the texts back,
 * checks them and adds the cost. A refusal is returned as a message key, never thrown, so callers
 * tell it from a fee by its being a string.
 */
import BigNumber from 'bignumber.js';
import { isSolana } from '@/config/networkFamilies';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { NetworkFeeSelection, NetworkFees } from '@/wallet/transferFee';
import { calcCost, type FeeTransaction, formatCost } from './feeCost';

const GWEI_DECIMALS = 9;
const DEFAULT_SOLANA_PRICE = 505n;
const DEFAULT_PRIORITY_FEE = 2_000_000_000n;

/** The typed texts of the form; a network shows those that it has. */
export interface CustomFeeInputs {
  maxGwei: string;
  priorityGwei: string;
  legacyGwei: string;
  solanaPrice: string;
}

export const EMPTY_FEE_INPUTS: CustomFeeInputs = {
  maxGwei: '',
  priorityGwei: '',
  legacyGwei: '',
  solanaPrice: '',
};

export type FeePrices = Pick<
  NetworkFeeSelection,
  'gasPrice' | 'maxFeePerGas' | 'maxPriorityFeePerGas'
>;

/**
 * Returns only the fields the network uses, for the caller to merge over its inputs. An earlier
 * choice wins over the average quote.
 */
export function prefillCustomFee(
  { network, feeHelpers }: FeeTransaction,
  quotes: NetworkFees | undefined,
  initial: FeePrices | null | undefined,
): Partial<CustomFeeInputs> {
  const average = quotes?.average;
  if (isSolana(network)) {
    const price =
      initial?.maxFeePerGas ??
      initial?.gasPrice ??
      average?.maxFeePerGas ??
      average?.gasPrice ??
      DEFAULT_SOLANA_PRICE;
    return { solanaPrice: price.toString() };
  }
  if (!feeHelpers.isEvm(network)) return {};
  if (!feeHelpers.supportsEip1559(network)) {
    return { legacyGwei: weiToGweiInputString(initial?.gasPrice ?? average?.gasPrice) };
  }
  // The priority is filled from an earlier choice alone. Left blank, it makes readPrices use the
  // suggested tip, capped at the maximum.
  return {
    maxGwei: weiToGweiInputString(
      initial?.maxFeePerGas ?? average?.maxFeePerGas ?? average?.gasPrice,
    ),
    priorityGwei: weiToGweiInputString(initial?.maxPriorityFeePerGas),
  };
}

/** The typed fee with its cost, or what is wrong with it. */
export function readCustomFee(
  transaction: FeeTransaction,
  quotes: NetworkFees | undefined,
  inputs: CustomFeeInputs,
): NetworkFeeSelection | MessageKey {
  // Without gas there is no cost to work out, so this comes before the typed texts are looked at.
  // An estimate of 0n is refused as well.
  if (!transaction.estimatedGas) return 'web3.fee.customNeedGasEstimate';
  const prices = readPrices(transaction, quotes, inputs);
  if (typeof prices === 'string') return prices;
  const cost = calcCost(transaction, prices.maxFeePerGas ?? prices.gasPrice ?? 0n);
  const costStr = formatCost(transaction, cost, quotes?.fast?.feeSymbol);
  return { level: 'custom', ...prices, cost, costStr };
}

/** "20" for 20 gwei, without trailing zeros. */
export function weiToGweiInputString(wei: bigint | undefined, decimals = 6): string {
  if (wei === undefined) return '';
  // toFixed() without an argument never switches to exponent notation, which parseGwei would
  // reject. Rounding to six places can shift the value: 123456789 wei becomes "0.123457", read
  // back as 123457000 wei.
  return new BigNumber(wei.toString())
    .shiftedBy(-GWEI_DECIMALS)
    .decimalPlaces(decimals, BigNumber.ROUND_HALF_UP)
    .toFixed();
}

function readPrices(
  { network, feeHelpers }: FeeTransaction,
  quotes: NetworkFees | undefined,
  inputs: CustomFeeInputs,
): FeePrices | MessageKey {
  if (isSolana(network)) return readSolanaPrice(inputs.solanaPrice);
  if (!feeHelpers.isEvm(network)) return 'web3.fee.customUnsupported';
  if (!feeHelpers.supportsEip1559(network)) {
    const gasPrice = parseGwei(inputs.legacyGwei);
    // 0n is falsy, so a price of zero is refused just like an unreadable text.
    return gasPrice ? { gasPrice } : 'web3.fee.customInvalidGwei';
  }
  const maxFeePerGas = parseGwei(inputs.maxGwei);
  if (!maxFeePerGas) return 'web3.fee.customInvalidGwei';
  const isPriorityTyped = inputs.priorityGwei.trim() !== '';
  const suggested = quotes?.average?.maxPriorityFeePerGas ?? DEFAULT_PRIORITY_FEE;
  // Only the suggestion is capped: with a maximum of 1 gwei and a suggested 3, the priority
  // becomes 1. A typed priority above the maximum is an error instead.
  const maxPriorityFeePerGas = isPriorityTyped
    ? parseGwei(inputs.priorityGwei)
    : lesser(suggested, maxFeePerGas);
  // Compares with undefined because a typed priority of 0 is valid.
  if (maxPriorityFeePerGas === undefined) return 'web3.fee.customInvalidGwei';
  if (maxPriorityFeePerGas > maxFeePerGas) return 'web3.fee.customPriorityExceedsMax';
  return { maxFeePerGas, maxPriorityFeePerGas };
}

function readSolanaPrice(text: string): FeePrices | MessageKey {
  const digits = text.trim();
  // The pattern has to come first, since BigInt throws on a text such as "1.5".
  const price = /^\d+$/.test(digits) ? BigInt(digits) : 0n;
  if (price === 0n) return 'web3.fee.customInvalidSolanaPrice';
  return { gasPrice: price, maxFeePerGas: price, maxPriorityFeePerGas: price };
}

/** Wei, or nothing for a text that is no plain decimal number. */
function parseGwei(text: string): bigint | undefined {
  const digits = text.trim();
  if (!/^(?:\d+\.?\d*|\.\d+)$/.test(digits)) return undefined;
  // Accepts "1.", ".5" and "1.5", but no sign, comma or exponent. Digits below one wei are
  // rounded, so BigInt receives a whole number.
  return BigInt(new BigNumber(digits).shiftedBy(GWEI_DECIMALS).toFixed(0, BigNumber.ROUND_HALF_UP));
}

function lesser(a: bigint, b: bigint): bigint {
  return a < b ? a : b;
}
