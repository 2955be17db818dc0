/*
 * Works out how much gas a page's transaction needs and what the network would charge for it. The
 * request's unchecked fields are first turned into typed values, and then one client serves both
 * the gas estimate and the price suggestion. What the page chose itself takes precedence: its
 * limit is kept and its price suppresses the suggestion. Failures of the node reject the promise,
 * while unreadable input gives undefined.
 */
import { type Address, getAddress, type Hex } from 'viem';
import type { Network } from '@/config/network';
import { estimateEvmAdditionalFee } from '@/wallet/evm/additionalFee';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import type { EvmGasPrices } from '@/wallet/evm/gasPrices';
import { requiresEvmGasEstimate, supportsEip1559 } from '@/wallet/evm/network';
import {
  type DappRequest,
  type DappTransaction,
  readCallData,
  readTransaction,
  toAddress,
  toHexData,
} from './dappRequest';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';

/** The prices are the node's suggestion; there are none where the page has set its own. */
export interface DappGasEstimate extends EvmGasPrices {
  /** The page's own limit, or the node's estimate without headroom. */
  gas: bigint;
  /** What the network charges beyond gas × price, in wei. */
  extraNativeFee: bigint;
}

/** Nothing comes of a transaction whose data or sender can't be read. */
export async function estimateDappTransactionGas({
  request,
  fallbackFrom,
}: {
  request: DappRequest;
  fallbackFrom: string;
}): Promise<DappGasEstimate | undefined> {
  const transaction = readTransaction(request);
  // A sender that is missing or no address is replaced by the fallback account.
  const from = toAddress(transaction?.from) ?? toAddress(fallbackFrom);
  if (!transaction || !from) return undefined;
  const sentData = readCallData(transaction);
  // "0x" is empty call data, as in a plain transfer, and counts as none.
  const hasData = Boolean(sentData) && sentData !== '0x';
  const data = hasData ? toHexData(sentData) : undefined;
  if (hasData && !data) return undefined;
  const to = toAddress(transaction.to);
  return estimateDappEvmGas({
    network: request.network,
    account: getAddress(from),
    to: to && getAddress(to),
    data,
    value: parseDappRpcQuantity(transaction.value),
    requestedGas: readRequestedGas(transaction),
    hasRequestedFee: hasRequestedFee(transaction),
  });
}

/** The limit that the page chose; 0 is none. */
export function readRequestedGas({ gas, gasLimit }: DappTransaction): bigint | undefined {
  // The || turns a parsed 0n into undefined, so the node's estimate is used instead. When both
  // fields are present, gas wins.
  return parseDappRpcQuantity(gas ?? gasLimit) || undefined;
}

/** Whether the page chose what it pays for gas. */
export function hasRequestedFee({ gasPrice, maxFeePerGas }: DappTransaction): boolean {
  // Compared with undefined, so a price that parses to 0 still counts as chosen. A priority fee
  // alone doesn't.
  return [gasPrice, maxFeePerGas].some((price) => parseDappRpcQuantity(price) !== undefined);
}

interface DappEvmCall {
  network: Network;
  account: Address;
  to?: Address;
  data?: Hex;
  value?: bigint;
  requestedGas?: bigint;
  hasRequestedFee: boolean;
}

async function estimateDappEvmGas(call: DappEvmCall): Promise<DappGasEstimate> {
  const { network, account, to, data, value, requestedGas } = call;
  const client = await createEvmClient(network);
  let gas = requestedGas;
  // A page's limit saves the estimate, except on networks that require one regardless.
  if (gas === undefined || requiresEvmGasEstimate(network)) {
    const estimate = await client.estimateGas({ account, to, data, value });
    gas ??= estimate;
    // Can only fail for a limit from the page: 21000 against an estimate of 50000 throws, while a
    // missing limit has just become the estimate itself.
    if (gas < estimate) throw new Error('Requested gas limit is below the network estimate');
  }
  const gasLimitIsFinal = requestedGas !== undefined;
  // The additional fee depends on the gas settled above; the prices don't depend on that fee, so
  // both are fetched together.
  const [extraNativeFee, prices] = await Promise.all([
    estimateEvmAdditionalFee({ network, account, to, data, value, gas, gasLimitIsFinal }),
    call.hasRequestedFee ? {} : suggestPrices(client, network),
  ]);
  return { gas, extraNativeFee, ...prices };
}

async function suggestPrices(client: EvmClient, network: Network): Promise<EvmGasPrices> {
  if (!supportsEip1559(network)) return { gasPrice: await client.getGasPrice() };
  const { maxFeePerGas, maxPriorityFeePerGas } = await client.estimateFeesPerGas();
  return { maxFeePerGas, maxPriorityFeePerGas };
}
