import type { StockWithdrawalHint } from './withdrawalHint';
import {
  stockWithdrawalOutcome,
  type WithdrawalOrder,
  type WithdrawalTerms,
} from './withdrawalRecords';

/**
 * The money left the securities account, but wasn't paid out: it lies in the funding account, and only
 * a withdrawal from there goes on.
 */
export function mustRetryFromFunding(
  source: WithdrawalTerms['source'] | undefined,
  order: WithdrawalOrder | null | undefined,
  hint?: StockWithdrawalHint,
): boolean {
  return (
    source === 'CONTRACT' &&
    (!hint || hint.source === 'CONTRACT') &&
    order != null &&
    order.status !== 'PLEDGE_FAILED' &&
    stockWithdrawalOutcome(order) === 'failed'
  );
}
