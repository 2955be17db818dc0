/*
 * Picks the message for where a transfer stands: a status listed as an end has its own text, and
 * any other falls back to the direction's, so a withdrawal still under way gives
 * "ticketTransfer.withdrawSubmitted".
 */
import '@/ui/i18n/messages/ticketTransfer';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type {
  PlatformUSDTFundingRecord,
  PlatformUSDTFundingStatus,
} from './deposit/platformUSDTFundingRecords';

const ENDS: Partial<Record<PlatformUSDTFundingStatus, MessageKey>> = {
  completed: 'ticketTransfer.completed',
  cancelled: 'ticketTransfer.cancelled',
  failed: 'ticketTransfer.failed',
  review_required: 'ticketTransfer.reviewRequired',
};

/** What is told of a transfer that is over, or on its way. */
export function fundingOutcomeKey({ status, direction }: PlatformUSDTFundingRecord): MessageKey {
  const submitted =
    direction === 'deposit'
      ? 'ticketTransfer.depositSubmitted'
      : 'ticketTransfer.withdrawSubmitted';
  return ENDS[status] ?? submitted;
}
