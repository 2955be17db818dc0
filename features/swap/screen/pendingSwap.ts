import type { NativeSwapExecution } from '../state/useNativeSwapExecution';

type ExecutionState = NativeSwapExecution['state'];

/** A transaction is under way, or may be. */
export function isAwaitingReceipt({ status }: ExecutionState): boolean {
  return status === 'pending' || status === 'unknown';
}
