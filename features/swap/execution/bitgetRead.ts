import { BaseError } from 'viem';
import { devWarn } from '@/api/log/developmentLog';
import { delay } from '@/platform/clock/delay';

const RETRY_DELAY_MS = 350;
const CODE = /^(?:SWAP|RECOVERY|WALLET)_[A-Z_]+$/;

/** Reads from a node, once more after a failure that may pass. */
export async function bitgetRead<Value>(
  label: 'review' | 'pre-sign' | 'nonce',
  read: () => Promise<Value>,
  check: () => void = () => {},
): Promise<Value> {
  try {
    return await read();
  } catch (error) {
    requireTransient(error);
  }
  check();
  await delay(RETRY_DELAY_MS);
  check();
  try {
    return await read();
  } catch (error) {
    requireTransient(error);
    devWarn('[swap.rpc]', label, error instanceof Error ? error.name : typeof error);
    throw error;
  }
}

function requireTransient(error: unknown): void {
  if (error instanceof Error && CODE.test(error.message)) throw error;
  if (isEvmRevertError(error)) throw new Error('SWAP_SIMULATION_REVERTED', { cause: error });
  if (/insufficient funds/i.test(readReason(error))) {
    throw new Error('SWAP_GAS_INSUFFICIENT', { cause: error });
  }
}

/** Whether a contract refused the call, as opposed to the node. */
export function isEvmRevertError(error: unknown): boolean {
  return /revert/i.test(readReason(error));
}

/** The node's own words; the library adds guesses of its own. */
function readReason(error: unknown): string {
  return error instanceof BaseError ? error.details || error.shortMessage : '';
}
