/*
 * Works out the gas and fee of a page's transaction and later writes them into its params.
 * `estimateRequestFee` runs when the request is shown, and its result is handed to `withShownFee`
 * at approval, so what is signed follows what was seen. Gas that the page asked for wins in both.
 */
import { numberToHex } from 'viem';
import { devWarn } from '@/api/log/developmentLog';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import {
  type DappGasEstimate,
  estimateDappTransactionGas,
  hasRequestedFee,
  readRequestedGas,
} from '../rules/dappGasEstimate';
import { isTransactionMethod, readTransaction } from '../rules/dappRequest';
import { applyDappTransactionFeeSelection } from '../rules/dappTransactionFee';
import type { ConfirmationRequest } from './confirmationRequest';

/** What a transaction will be signed with; nothing where that can't be told. Never rejects. */
export async function estimateRequestFee(
  request: ConfirmationRequest,
  fallbackFrom: string,
): Promise<DappGasEstimate | undefined> {
  const transaction = isTransactionMethod(request.method) ? readTransaction(request) : null;
  if (!transaction || !fallbackFrom) return undefined;
  try {
    const estimate = await estimateDappTransactionGas({ request, fallbackFrom });
    // Headroom is added only to gas that was estimated here; the page's own figure stays as it is.
    if (!estimate || readRequestedGas(transaction)) return estimate;
    return { ...estimate, gas: gasLimitWithHeadroom(estimate.gas) };
  } catch (error) {
    const name = error instanceof Error ? error.name : 'UnknownError';
    devWarn('[DappBrowserView] gas estimate failed', name);
    return undefined;
  }
}

/** Fixes the fee that the user was shown, where neither the page nor the user chose one. */
export function withShownFee(
  request: ConfirmationRequest,
  estimate: DappGasEstimate | undefined,
): ConfirmationRequest {
  const transaction = readTransaction(request);
  if (!transaction || !estimate) return request;
  // JSON-RPC wants quantities in hex, so 21000 becomes "0x5208".
  const gas = numberToHex(readRequestedGas(transaction) ?? estimate.gas);
  const limited = { ...request, params: [{ ...transaction, gas }, ...request.params.slice(1)] };
  // A fee that is already in the transaction is kept, and only the gas is set.
  if (hasRequestedFee(transaction)) return limited;
  return { ...limited, params: applyDappTransactionFeeSelection(limited, estimate).params };
}
