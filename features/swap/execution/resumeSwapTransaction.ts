/*
 * Follows the scope's journalled swap to its outcome, inside the journal's queue, and reports a
 * barrier that someone else's transaction left.
 */
import { barrierResolved } from './barrier';
import { outcome } from './outcome';
import * as journal from './swapJournal';
import type { SwapOutcome } from './swapOutcome';
import type { SwapScope } from './swapScope';

/** What became of the scope's last swap. Null when nothing is left to follow. */
export function resumeSwapTransaction(scope: SwapScope): Promise<SwapOutcome | null> {
  return journal.serialize(async () => {
    scope.requireCurrent();
    const record = await journal.read(scope);
    const barrier = await journal.barrier(scope);
    const isOwn = record !== null && barrier?.owner === journal.key(scope);
    // The scope's own barrier is skipped here because the outcome below resolves it. Another
    // owner's open one gives 'unknown' without a hash or an action.
    if (barrier && !isOwn && !(await barrierResolved(scope, barrier))) {
      return { status: 'unknown', requiresRequote: false };
    }
    return record && outcome(scope, record);
  });
}
