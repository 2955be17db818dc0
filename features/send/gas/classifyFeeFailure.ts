import { BaseError } from 'viem';
import {
  isLikelyEvmTransportConnectivityError,
  isNodeUnreachable,
} from '@/wallet/evm/nodeFailures';

export type GasFailure = 'reverted' | 'insufficient-funds' | 'network-error' | 'unavailable';

/** Why an estimate failed, in the words that the send form has messages for. */
export function classifyFeeFailure(error: unknown): GasFailure {
  const reason = readReason(error);
  // A token that refuses names its own reason, which may well be missing funds.
  if (/revert/i.test(reason)) return 'reverted';
  // The last is what a node says that counts how much gas the balance buys.
  if (/insufficient ?funds|enough funds|gas required exceeds allowance/i.test(reason)) {
    return 'insufficient-funds';
  }
  const isOutOfReach =
    isLikelyEvmTransportConnectivityError(error) ||
    isNodeUnreachable(error) ||
    /_HTTP_\d{3}$/.test(reason);
  return isOutOfReach ? 'network-error' : 'unavailable';
}

/** The node's own words where the error wraps them: the library adds guesses of its own. */
function readReason(error: unknown): string {
  if (error instanceof BaseError) return error.details || error.shortMessage;
  return error instanceof Error ? error.message : String(error);
}
