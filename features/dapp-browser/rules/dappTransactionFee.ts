/*
 * Computes the fee shown for a page's transaction and writes the user's choice back into the
 * request. The page's own values come before the estimate's, so a state can be built before any
 * estimate exists and completed when it arrives. Neither direction changes the request it is
 * given.
 */
import BigNumber from 'bignumber.js';
import { numberToHex } from 'viem';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { EvmGasPrices } from '@/wallet/evm/gasPrices';
import type { NetworkFeeSelection } from '@/wallet/transferFee';
import { type DappGasEstimate, hasRequestedFee, readRequestedGas } from './dappGasEstimate';
import { type DappRequest, isTransactionMethod, readTransaction } from './dappRequest';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';

/** What a page's transaction costs as it stands. Prices are in wei. */
export interface DappTransactionFeeState extends EvmGasPrices {
  gasLimit?: bigint;
  /** The page chose the limit. */
  gasLimitFromRequest: boolean;
  cost?: bigint;
  /** "0.000420 ETH"; empty without a cost. */
  costStr: string;
}

/** Joins what the page chose with the estimate, if there is one yet. */
export function resolveDappTransactionFeeState(
  request: DappRequest | null | undefined,
  estimate?: DappGasEstimate,
): DappTransactionFeeState | undefined {
  const transaction =
    request && isTransactionMethod(request.method) ? readTransaction(request) : null;
  if (!request || !transaction) return undefined;
  const requestedGas = readRequestedGas(transaction);
  const gasLimit = requestedGas ?? estimate?.gas;
  // Once the page has set a price, no suggested price is mixed in, not even for the fields that it
  // left out.
  const suggested = hasRequestedFee(transaction) ? undefined : estimate;
  const priceOf = (name: keyof EvmGasPrices) =>
    parseDappRpcQuantity(transaction[name]) ?? suggested?.[name];
  const gasPrice = priceOf('gasPrice');
  const maxFeePerGas = priceOf('maxFeePerGas');
  // maxFeePerGas is the most that a unit of gas may cost, so with it the cost is an upper bound.
  const price = maxFeePerGas ?? gasPrice;
  // Unknown until both limit and price are known. For example, 21000 gas at 20 gwei with no extra
  // fee is 420000 gwei, shown as "0.000420 ETH".
  const cost =
    gasLimit === undefined || price === undefined
      ? undefined
      : gasLimit * price + (estimate?.extraNativeFee ?? 0n);
  return {
    gasLimit,
    gasLimitFromRequest: requestedGas !== undefined,
    gasPrice,
    maxFeePerGas,
    maxPriorityFeePerGas: priceOf('maxPriorityFeePerGas'),
    cost,
    costStr: cost === undefined ? '' : formatCost(cost, request.network),
  };
}

function formatCost(cost: bigint, network: Network): string {
  const { decimals, symbol } = NetworkConfigs[network];
  // Goes through text, as a wei amount can exceed what a number holds exactly.
  const amount = new BigNumber(cost.toString()).shiftedBy(-decimals);
  return `${amount.toFixed(6, BigNumber.ROUND_HALF_UP)} ${symbol}`;
}

/** The request with the fee that the user picked in place of the page's. */
export function applyDappTransactionFeeSelection(
  request: DappRequest,
  selection: Pick<NetworkFeeSelection, keyof EvmGasPrices>,
): DappRequest {
  const chosen = readTransaction(request);
  const fee = toFeeFields(selection);
  if (!chosen || !fee) return request;
  // All three old price fields are dropped, because a transaction can't carry gasPrice together
  // with the EIP-1559 fields. The new type overrides the page's, and any further params are kept.
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas, ...transaction } = chosen;
  return { ...request, params: [{ ...transaction, ...fee }, ...request.params.slice(1)] };
}

function toFeeFields({ gasPrice, maxFeePerGas, maxPriorityFeePerGas }: EvmGasPrices) {
  // EIP-1559 fields win over gasPrice when a selection holds both. A priority fee without
  // maxFeePerGas is no selection and gives null.
  if (maxFeePerGas !== undefined) {
    return {
      maxFeePerGas: numberToHex(maxFeePerGas),
      ...(maxPriorityFeePerGas !== undefined && {
        maxPriorityFeePerGas: numberToHex(maxPriorityFeePerGas),
      }),
      type: '0x2',
    };
  }
  return gasPrice === undefined ? null : { gasPrice: numberToHex(gasPrice), type: '0x0' };
}
