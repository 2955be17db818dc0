/*
 * Checks a server answer about a batch against the intent that asked for it, and throws unless
 * everything agrees. The batch id, side and totals come first, then each member behind the one
 * before it, and last the page as a whole against the summary and the next cursor. Callers can
 * therefore rely on the counts and move the cursor without checks of their own.
 */
import { isRecord } from '@/api/isRecord';
import { isLiveStatus, isOrderNo, parseTicketOrder } from '../../market/parseTicketOrder';
import type {
  TicketBatchOutcome,
  TicketCancelBatchIntent,
  TicketCancelBatchPage,
} from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import { ticketId, ticketRecord, ticketTime } from '../../ticketValues';

export const BATCH_OUTCOMES = [
  'canceled',
  'filled',
  'active',
  'otherTerminal',
  'unavailable',
] as const;

/**
 * Also decides whether more may follow: a page of 10 members with a next cursor is refused.
 */
const PAGE_SIZE = 20;

type Member = TicketCancelBatchPage['items'][number];
type Summary = TicketCancelBatchPage['summary'];

/** The page of the batch that lies behind the intent's cursor. */
export function parseTicketCancelBatch(
  value: unknown,
  { batchId, side, after }: TicketCancelBatchIntent,
): TicketCancelBatchPage {
  const record = ticketRecord(value);
  const { total, items } = record;
  const summary = readSummary(ticketRecord(record.summary), total);
  if (
    record.batchId !== batchId ||
    record.side !== side ||
    !isCount(total) ||
    !summary ||
    !Array.isArray(items) ||
    items.length > Math.min(PAGE_SIZE, total)
  ) {
    throw new Error('Invalid Ticket batch scope or summary');
  }

  const members: Member[] = [];
  for (const item of items) {
    // Cursors must rise strictly, from the intent's cursor or from 0 on the first page.
    const previous = members.at(-1)?.cursor ?? (after || '0');
    const member = parseMember(item, previous, side);
    if (members.some(({ orderNo }) => orderNo === member.orderNo)) throw invalidMember();
    members.push(member);
  }

  // The cast is made good below, where the value must be null or equal the last member's cursor.
  const nextCursor = record.nextCursor as string | null;
  const isFull = members.length === PAGE_SIZE;
  const isCounted = BATCH_OUTCOMES.every(
    (outcome) => members.filter((member) => member.outcome === outcome).length <= summary[outcome],
  );
  // The first page may be empty only if the batch is. A full page may still be the last, with null
  // as its next cursor.
  if (
    !isCounted ||
    (after === '' && members.length === 0 && total > 0) ||
    !(nextCursor === null || (isFull && nextCursor === members.at(-1)?.cursor))
  ) {
    throw new Error('Invalid Ticket batch pagination or result counts');
  }
  const createdAt = ticketTime(record.createdAt);
  return { batchId, side, total, createdAt, summary, items: members, nextCursor };
}

function readSummary(record: Record<string, unknown>, total: unknown): Summary | null {
  const { canceled, filled, active, otherTerminal, unavailable } = record;
  const summary = { canceled, filled, active, otherTerminal, unavailable };
  const counts = Object.values(summary);
  // The five counts must add up to the total: 12 + 3 + 4 + 1 + 0 fits 20, not 21. They are known
  // to be numbers before they are added.
  if (!counts.every(isCount) || counts.reduce((sum, count) => sum + count, 0) !== total) {
    return null;
  }
  return summary as Summary;
}

function parseMember(
  value: unknown,
  previousCursor: string,
  side: TicketCancelBatchIntent['side'],
): Member {
  if (!isRecord(value)) throw invalidMember();
  const { orderNo } = value;
  const cursor = ticketId(value.cursor, invalidMember().message);
  const outcome = BATCH_OUTCOMES.find((known) => known === value.outcome);
  // Compared as numbers, because as text "10" would come before "9".
  if (BigInt(cursor) <= BigInt(previousCursor) || !isOrderNo(orderNo) || !outcome) {
    throw invalidMember();
  }
  const order = value.order === null ? null : parseTicketOrder(value.order, orderNo);
  // An order that could not be read has no type or side to check.
  const isWanted = !order || (order.type === 'limit' && (side === 'all' || order.side === side));
  // The outcome is worked out again from the order itself, so a 'canceled' label on a live order
  // is refused.
  if (!isWanted || outcome !== outcomeOf(order)) throw new Error('Invalid Ticket batch outcome');
  return { cursor, orderNo, outcome, order };
}

function outcomeOf(order: TicketOrder | null): TicketBatchOutcome {
  if (!order) return 'unavailable';
  const { status } = order;
  if (isLiveStatus(status)) return 'active';
  return status === 'canceled' || status === 'filled' ? status : 'otherTerminal';
}

/**
 * Zero counts; "5", 1.5, -1 and NaN do not.
 */
function isCount(value: unknown): value is number {
  return Number.isSafeInteger(value) && (value as number) >= 0;
}

function invalidMember(): Error {
  return new Error('Invalid Ticket batch member');
}
