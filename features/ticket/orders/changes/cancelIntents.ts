/*
 * Defines what is stored about cancellations in progress, so that a later start of the app can
 * pick them up. One store holds the number of a single order, the other a batch with its cursor
 * and confirmation; both check the text again on reading, because stored data may be damaged or
 * outdated.
 */
import { parseJson } from '@/api/parseJson';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { isOrderNo } from '../../market/parseTicketOrder';
import { createIntentStore } from '../../shared/createIntentStore';
import type { TicketCancelBatchIntent } from '../../shared/marketState';
import { ticketId, ticketRecord } from '../../ticketValues';

/**
 * Anchored at both ends: 8 to 64 characters out of letters, digits, underscore, dot, colon and
 * hyphen. A shorter or longer id is refused as a whole.
 */
const BATCH_ID = /^[\w.:-]{8,64}$/;

/** Single and batch cancellations of one owner never run at the same time. */
export const serializeTicketCancellation = createKeyedQueue();

/** The number of the one order that is being cancelled. */
export const cancellationIntent = createIntentStore<string>({
  name: 'cancellation',
  prefix: 'zant.ticket.cancel.v1:',
  parse: (text) => {
    if (!isOrderNo(text)) throw new Error('Invalid persisted Ticket cancellation');
    return text;
  },
  // The number is stored as bare text, not as JSON, so `parse` must read it the same way.
  toText: (orderNo) => orderNo,
});

export const cancelBatchIntent = createIntentStore<TicketCancelBatchIntent>({
  name: 'batch',
  prefix: 'zant.ticket.cancel-batch.v1:',
  parse: (text) => parseTicketCancelIntent(parseJson(text)),
  toText: JSON.stringify,
});

/**
 * Throws on a bad field instead of repairing it, since a guessed side or confirmation could cancel
 * the wrong orders.
 */
function parseTicketCancelIntent(value: unknown): TicketCancelBatchIntent {
  const { batchId, side, after, confirmed } = ticketRecord(value);
  if (
    typeof batchId !== 'string' ||
    !BATCH_ID.test(batchId) ||
    !(side === 'all' || side === 'buy' || side === 'sell') ||
    typeof confirmed !== 'boolean'
  ) {
    throw new Error('Invalid Ticket batch intent');
  }
  const cursor = after === '' ? '' : ticketId(after, 'Invalid Ticket batch intent');
  // Built from the checked fields, so further keys in the stored JSON are dropped.
  return { batchId, side, after: cursor, confirmed };
}
