/*
 * Fixes the set of a user's live orders as a batch, then cancels that set in pages of twenty and
 * reports how each order ended up. A batch has to be prepared first; it is kept in memory under
 * its user and request, and reading or executing one that isn't there is refused with 404. Both
 * answer with the same kind of page, built from the members' status at that moment. The lostOrders
 * condition puts the first members of a batch out of reach of cancelling and reporting alike.
 */
import type { Conditions } from '../conditions';
import { ApiCode, ApiRefusal, invalidRequest } from '../wallet-core/envelope';
import { isLive, type TicketOrder, toOrderRecord } from './orderRecords';
import { readTexts } from './orderRequests';
import type { TicketAccount } from './TicketAccount';
import type { TicketOrders } from './TicketOrders';
import { toTicketTime } from './ticketTime';

type Batch = { batchId: string; side: string; createdAt: string; members: TicketOrder[] };

const PAGE_SIZE = 20;
type Outcome = 'canceled' | 'filled' | 'active' | 'otherTerminal' | 'unavailable';

const OUTCOMES: Record<TicketOrder['status'], Outcome> = {
  open: 'active',
  partial: 'active',
  filled: 'filled',
  canceled: 'canceled',
  expired: 'otherTerminal',
  rejected: 'otherTerminal',
};

/** Cancels the orders that were waiting when the batch was made, page by page. */
export class CancelBatches {
  private readonly batches = new Map<string, Batch>();

  constructor(
    private readonly conditions: Conditions,
    private readonly orders: TicketOrders,
  ) {}

  prepare(account: TicketAccount, body: unknown): unknown {
    const { requestId = '', side = '' } = readTexts(body);
    if (!/^[\w.:-]{8,64}$/.test(requestId)) throw invalidRequest('Invalid batch');
    if (!['all', 'buy', 'sell'].includes(side)) throw invalidRequest(`Unknown side: ${side}`);
    // The side isn't part of the key, so a repeated requestId brings back the first batch with its
    // first side and members, whatever valid side is sent now.
    const key = `${account.userId} ${requestId}`;
    const batch = this.batches.get(key) ?? {
      batchId: requestId,
      side,
      createdAt: toTicketTime(this.conditions.now()),
      members: this.orders
        .ordersOf(account)
        .filter((order) => isLive(order) && (side === 'all' || order.side === side)),
    };
    this.batches.set(key, batch);
    return this.toPage(batch, 0);
  }

  read(account: TicketAccount, id: string, after: string): unknown {
    return this.toPage(this.get(account, id), Number(after));
  }

  execute(account: TicketAccount, id: string, body: unknown): unknown {
    const batch = this.get(account, id);
    const after = Number(readTexts(body).after);
    const { lostOrders } = this.conditions.ticket;
    // A cursor doubles as the offset of the next page: after 20 covers indexes 20 to 39. Lost
    // members are stepped over, so lostOrders 3 with after 0 cancels indexes 3 to 19, and
    // lostOrders 25 cancels nothing on that page.
    for (const order of batch.members.slice(Math.max(after, lostOrders), after + PAGE_SIZE)) {
      this.orders.cancel(order);
    }
    return this.toPage(batch, after);
  }

  private get({ userId }: TicketAccount, id: string): Batch {
    const batch = this.batches.get(`${userId} ${id}`);
    if (!batch) throw new ApiRefusal(404, ApiCode.missing, 'There is no such batch');
    return batch;
  }

  /** A member's cursor is its place in the batch, from 1. */
  private toPage({ members, ...batch }: Batch, after: number): unknown {
    const { lostOrders, session } = this.conditions.ticket;
    const records = members.map((order, index) => {
      const isLost = index < lostOrders;
      const outcome: Outcome = isLost ? 'unavailable' : OUTCOMES[order.status];
      return {
        cursor: String(index + 1),
        orderNo: order.id,
        outcome,
        order: isLost ? null : toOrderRecord(order, session === 'suspended'),
      };
    });
    // Counts the whole batch, not just the page.
    const summary = { canceled: 0, filled: 0, active: 0, otherTerminal: 0, unavailable: 0 };
    for (const { outcome } of records) summary[outcome] += 1;
    const items = records.slice(after, after + PAGE_SIZE);
    const isLastPage = after + PAGE_SIZE >= records.length;
    // With 45 members, after 20 gives cursors 21 to 40 and nextCursor 40; after 40 gives the last
    // five and null.
    const nextCursor = isLastPage ? null : items.at(-1)?.cursor;
    return { ...batch, total: records.length, summary, items, nextCursor };
  }
}
