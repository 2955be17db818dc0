import { BaseError, ContractFunctionExecutionError, ContractFunctionRevertedError } from 'viem';
import type { TokenRow } from '@/wallet/db/schema';
import { isLikelyEvmTransportConnectivityError } from '@/wallet/evm/nodeFailures';

type Token = Pick<TokenRow, 'network' | 'address'>;

/** Tokens whose contract refuses to tell balances: asked once in the life of the process. */
const brokenReads = new Set<string>();

export function isBalanceReadBroken(token: Token): boolean {
  return brokenReads.has(keyOf(token));
}

/** Whether the token is to blame. It is not for a node that can't be reached or answers wrongly. */
export function rememberBrokenBalanceRead(token: Token, error: unknown): boolean {
  if (isLikelyEvmTransportConnectivityError(error) || !isBrokenBalanceRead(error)) return false;
  brokenReads.add(keyOf(token));
  return true;
}

function isBrokenBalanceRead(error: unknown): boolean {
  if (error instanceof ContractFunctionExecutionError && error.functionName !== 'balanceOf') {
    return false;
  }
  if (error instanceof BaseError && error.walk(isRevert)) return true;
  // Some nodes report the revert as a failure of their own.
  return /balanceof/i.test(String(error)) && /revert/i.test(String(error));
}

function isRevert(error: unknown): boolean {
  return error instanceof ContractFunctionRevertedError;
}

function keyOf({ network, address }: Token): string {
  return `${network}:${address.trim().toLowerCase()}`;
}
