/*
 * Holds the state that a page shows of a funding transfer. It starts out idle and empty; a
 * prepared deposit is kept together with its quote and permit until the owner signs, while the
 * record follows what the service reports.
 */
import type { PlatformUSDTDepositPermit } from './deposit/platformUSDTDepositIntent';
import type { PlatformUSDTDepositQuote } from './deposit/platformUSDTDepositQuote';
import type {
  PlatformUSDTFundingRecord,
  PlatformUSDTFundingStatus,
} from './deposit/platformUSDTFundingRecords';
import type { PlatformUSDTFundingIntent } from './platformUSDTFundingIntentStore';

/** A deposit that only waits for its owner's signature. */
export interface PendingPlatformUSDTDeposit {
  intent: PlatformUSDTFundingIntent;
  record: PlatformUSDTFundingRecord;
  /**
   * Quote and permit were made for this record, and paying checks them against it again.
   */
  quote: PlatformUSDTDepositQuote;
  permit: PlatformUSDTDepositPermit;
}

export interface PlatformUSDTFundingState {
  phase: 'idle' | 'preparing' | 'authorize' | 'submitting' | 'submitted' | 'error';
  /** From "authorize" on. */
  pending: PendingPlatformUSDTDeposit | null;
  /** As the service told it last. */
  record: PlatformUSDTFundingRecord | null;
  error: unknown;
}

export const initialFundingState: PlatformUSDTFundingState = {
  phase: 'idle',
  pending: null,
  record: null,
  error: null,
};

/**
 * A status that is not listed here, such as "submitted", counts as still under way.
 */
const FINAL: ReadonlySet<PlatformUSDTFundingStatus> = new Set([
  'completed',
  'cancelled',
  'failed',
  'review_required',
]);

export function isFinalFunding({ status }: PlatformUSDTFundingRecord): boolean {
  return FINAL.has(status);
}
