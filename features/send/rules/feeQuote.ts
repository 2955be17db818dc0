/*
 * Works out the fee shown and reserved for a transfer from the gas estimate and the chosen fee
 * level. Tron leaves early with its ready-made cost. For the others, selectPrices finds the prices
 * and the symbol, calcFee turns them into the smallest unit, and formatCost writes that as text.
 * Null at any of these steps means that no fee can be told yet, which callers must not take for a
 * free transfer.
 */
import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import { formatPiFeeCost } from '@/wallet/pi/fees';
import type { NetworkFeeSelection, NetworkFees } from '@/wallet/transferFee';
import { TRX_DECIMALS } from '@/wallet/tron/amount';
import {
  calcSolanaTransferFeeLamports,
  formatEvmGasCost,
  formatSolanaGasCost,
} from '../feeAmounts';
import type { FeePrices } from '../fees/baseFeeQuote';
import type { FeeSelectionState } from './feeSelection';

export interface FeeQuoteInput extends FeeSelectionState {
  network: Network | null | undefined;
  /** Without headroom: gas, compute units, 1 on Pi, and on Tron the whole cost in sun. */
  estimatedGas: bigint | undefined;
  networkFees: Partial<Record<Network, NetworkFees>>;
  /** Paid on top, in the smallest unit of the network's coin. */
  extraNativeFee?: bigint;
}

/** What the chosen fee costs at worst; null while it can't be told. */
export function resolveFeeQuoteFromStore(input: FeeQuoteInput): NetworkFeeSelection | null {
  const { network, estimatedGas, selectedFeeLevel: level, extraNativeFee = 0n } = input;
  if (!network || estimatedGas === undefined) return null;
  // The Tron estimate is already a cost, so it has to leave before a price is looked up; no quote
  // is needed for it.
  if (isTron(network)) return quoteTron(estimatedGas);
  const chosen = selectPrices(input, input.networkFees[network]);
  // The highest price per gas is preferred to the plain gas price. A maxFeePerGas of 0n isn't
  // replaced by gasPrice and fails the check below, so a zero price counts as unknown.
  const price = chosen?.prices.maxFeePerGas ?? chosen?.prices.gasPrice;
  if (!chosen || !price) return null;

  // A negative extra fee counts as none and can't lower the cost. For 21000 gas at 40 gwei,
  // headroom makes it 25200 gas, which costs 1008000 gwei or 0.001008 ETH.
  const cost = calcFee(network, estimatedGas, price) + (extraNativeFee > 0n ? extraNativeFee : 0n);
  const amount = formatCost(network, cost);
  // Empty for a network that formatCost has no format for; such a fee is reported as unknown.
  if (!amount) return null;
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas } = chosen.prices;
  const costStr = chosen.symbol ? `${amount} ${chosen.symbol}` : amount;
  return { level, cost, costStr, gasPrice, maxFeePerGas, maxPriorityFeePerGas };
}

function quoteTron(cost: bigint): NetworkFeeSelection {
  // Converted by way of text to keep all digits: 1100000 sun becomes "1.1". toFixed avoids
  // exponents for tiny costs.
  const trx = new BigNumber(cost.toString()).shiftedBy(-TRX_DECIMALS).toFixed();
  return { level: 'fast', cost, costStr: `${trx} TRX` };
}

function selectPrices(
  { network, selectedFeeLevel, customGasParams }: FeeQuoteInput,
  quotes: NetworkFees | undefined,
): { prices: FeePrices; symbol: string } | undefined {
  if (selectedFeeLevel !== 'custom') {
    const quote = quotes?.[selectedFeeLevel];
    return quote && { prices: quote, symbol: quote.feeSymbol };
  }
  // Custom prices carry no symbol, so it is borrowed from the fast quote. The default applies
  // while that quote isn't loaded, and is ETH for every EVM network.
  const symbol = quotes?.fast?.feeSymbol ?? (network ? defaultFeeSymbol(network) : '');
  return customGasParams ? { prices: customGasParams, symbol } : undefined;
}

function defaultFeeSymbol(network: Network): string {
  if (isEvm(network)) return 'ETH';
  if (isSolana(network)) return 'SOL';
  return isPi(network) ? 'PI' : '';
}

function calcFee(network: Network, estimatedGas: bigint, price: bigint): bigint {
  // A price of Pi is the whole fee of a transfer already.
  if (isPi(network)) return price;
  if (isSolana(network)) return calcSolanaTransferFeeLamports(estimatedGas, price);
  return gasLimitWithHeadroom(estimatedGas) * price;
}

function formatCost(network: Network, cost: bigint): string {
  if (isSolana(network)) return formatSolanaGasCost(cost);
  if (isPi(network)) return formatPiFeeCost(cost);
  return isEvm(network) ? formatEvmGasCost(cost) : '';
}
