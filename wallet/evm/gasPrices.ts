/*
 * Reduces a fee quote to the one kind of price that a network takes and, for sending, fills in
 * what is missing. selectGasPrices works on the quote alone and may leave prices undefined.
 * completeGasPrices starts from its result and asks the node only if something is still open.
 */
import type { Network } from '@/config/network';
import type { EvmClient } from './client';
import { supportsEip1559 } from './network';

/** In wei per gas. A fee quote may carry both kinds; nodes refuse a transaction that does. */
export interface EvmGasPrices {
  gasPrice?: bigint;
  maxFeePerGas?: bigint;
  maxPriorityFeePerGas?: bigint;
}

/**
 * The undefined members make the two kinds exclude each other, so the compiler rejects a mix.
 */
type SelectedGasPrices =
  | { gasPrice?: bigint; maxFeePerGas?: undefined; maxPriorityFeePerGas?: undefined }
  | { gasPrice?: undefined; maxFeePerGas: bigint; maxPriorityFeePerGas?: bigint };

/** The quoted prices of the kind that the network takes. */
export function selectGasPrices(network: Network, quoted: EvmGasPrices): SelectedGasPrices {
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas } = quoted;
  if (supportsEip1559(network) && maxFeePerGas !== undefined) {
    return { maxFeePerGas, maxPriorityFeePerGas };
  }
  // On a network without EIP-1559, a quote with only a maxFeePerGas of 5 becomes a gasPrice of 5.
  // With no price quoted, gasPrice stays undefined.
  return { gasPrice: gasPrice ?? maxFeePerGas };
}

export type CompleteGasPrices =
  | { type: 'legacy'; gasPrice: bigint }
  | { type: 'eip1559'; maxFeePerGas: bigint; maxPriorityFeePerGas: bigint };

/** Asks the node for what the quote leaves open. */
export async function completeGasPrices(
  client: EvmClient,
  network: Network,
  quoted: EvmGasPrices,
): Promise<CompleteGasPrices> {
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas } = selectGasPrices(network, quoted);
  // A quoted gasPrice also leads to a legacy transaction on a network that supports EIP-1559, if
  // no maximum was quoted.
  if (gasPrice !== undefined) return { type: 'legacy', gasPrice };
  if (!supportsEip1559(network)) return { type: 'legacy', gasPrice: await client.getGasPrice() };
  if (maxFeePerGas !== undefined && maxPriorityFeePerGas !== undefined) {
    return { type: 'eip1559', maxFeePerGas, maxPriorityFeePerGas };
  }
  const suggested = await client.estimateFeesPerGas();
  const maximum = maxFeePerGas ?? suggested.maxFeePerGas;
  const priority = maxPriorityFeePerGas ?? suggested.maxPriorityFeePerGas;
  // Nodes refuse a priority fee above the maximum, which can arise when one is quoted and the
  // other suggested. With a quoted maximum of 2 and a suggested priority of 3, both become 2.
  const fits = priority <= maximum;
  return {
    type: 'eip1559',
    maxFeePerGas: maximum,
    maxPriorityFeePerGas: fits ? priority : maximum,
  };
}
