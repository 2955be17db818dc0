/*
 * Opens one funds account for each wallet address and gives a new one a past to show. The first
 * opening books deposits and gifts, replays old orders through the ledger, and then lets the other
 * services add their own history. All of it goes through the ordinary bookings, so each step must
 * be covered by the balance at that point. Later openings return the same account untouched.
 */
import type { Conditions } from '../conditions';
import { costOf, LEGACY_MOVEMENT, type OrderLedger } from './OrderLedger';
import type { TicketOrder } from './orderRecords';
import { TicketAccount } from './TicketAccount';
import { DAY } from './ticketTime';

const FIRST_USER = 7000;

type PastOrder = [
  daysAgo: number,
  side: TicketOrder['side'],
  type: TicketOrder['type'],
  price: number,
  quantity: number,
  filled: number,
  status: TicketOrder['status'],
];

/** One of each kind. */
const PAST_ORDERS: readonly PastOrder[] = [
  [12, 'buy', 'limit', 1450, 40, 40, 'filled'],
  [11, 'buy', 'market', 1480, 20, 20, 'filled'],
  [9, 'sell', 'limit', 1520, 30, 10, 'canceled'],
  [8, 'sell', 'market', 1500, 10, 10, 'filled'],
  [6, 'buy', 'limit', 1390, 25, 0, 'canceled'],
  [4, 'sell', 'limit', 1700, 15, 0, 'expired'],
  [3, 'buy', 'limit', 1650, 50, 0, 'rejected'],
];

/** A service that newcomers have used before. */
export type PastService = { recallPast(account: TicketAccount): void };

/** The funds accounts, by wallet address. */
export class TicketAccounts {
  private readonly accounts = new Map<string, TicketAccount>();

  constructor(
    private readonly conditions: Conditions,
    private readonly ledger: OrderLedger,
    private readonly services: readonly PastService[] = [],
  ) {}

  list(): TicketAccount[] {
    return [...this.accounts.values()];
  }

  /** A newcomer has traded before, and now holds 10000 USDT, 120 T1 Tickets and some of the rest. */
  open(address: string): TicketAccount {
    const known = this.accounts.get(address);
    if (known) return known;
    // Numbers follow from the count: the first account is 7000, the second 7001. They stay unique
    // because accounts are never removed.
    const account = new TicketAccount(FIRST_USER + this.accounts.size, address);
    this.accounts.set(address, account);
    this.recallPast(account);
    // Runs after the gift, since a service may spend from it: PtsPackages takes the principal of
    // its past packages from the points.
    for (const service of this.services) service.recallPast(account);
    // The past isn't booked in order of time (the deposit of 30 days ago precedes the gift of 90
    // days ago), but movements must run from the oldest.
    account.movements.sort((one, other) => one.time - other.time);
    return account;
  }

  private recallPast(account: TicketAccount): void {
    const ago = (days: number) => this.conditions.now() - days * DAY;
    // The past orders bring this to a round sum: 10609.34 - 597.40 - 304.88 + 147.44 + 145.50 =
    // 10000. T1 goes 80 + 40 + 20 - 10 - 10 = 120. A change to those orders or to the fee shifts
    // these results.
    account.book('deposit', ago(30), [{ asset: 'usdt', available: '10609.34' }]);
    account.book('gift', ago(90), [
      { asset: 'T1', available: 80 },
      { asset: 'T2', available: 30 },
      { asset: 'T3', available: 20 },
      { asset: 'pts', available: 6000 },
      { asset: 'cash', available: '40.125' },
      { asset: 'rwa', available: '0.25' },
    ]);
    this.recallFractions(account, ago(28));
    for (const [days, side, type, price, quantity, filled, status] of PAST_ORDERS) {
      const isLimit = type === 'limit';
      // Only a market buy needs a maxPay, as it has no price to reserve by: 20 at 1480 cents
      // freeze 304.88, just what the fill spends.
      const maxPay = isLimit || side === 'sell' ? null : costOf(price, quantity).toFixed();
      const terms = { side, type, quantity, maxPay, agreementRef: null };
      const order = this.ledger.open(
        account,
        { ...terms, price: isLimit ? price : null },
        ago(days),
      );
      // Fills come 0.1 days after the order and endings 0.2, so the steps keep their sequence.
      if (filled) this.ledger.fill(order, price, filled, ago(days - 0.1));
      // Releases the unfilled rest: the sale of 30 that filled 10 gets 20 tickets back.
      if (filled < quantity) this.ledger.end(order, status, ago(days - 0.2));
    }
  }

  /** Bought before Tickets were whole, and paid back since. */
  private recallFractions(account: TicketAccount, time: number): void {
    const terms = { side: 'buy', type: 'limit', quantity: 2.5, price: 1200 } as const;
    const rest = { maxPay: null, agreementRef: null };
    const order = this.ledger.open(account, { ...terms, ...rest }, time, { isLegacy: true });
    this.ledger.fill(order, terms.price, terms.quantity, time);
    // The refund equals the cost with its fee, 2.5 at 1200 cents or 30.9 USDT, so the two cancel
    // out and leave no legacy tickets, only the movements.
    account.book(LEGACY_MOVEMENT, time + DAY, [
      { asset: 'legacy', available: -terms.quantity },
      { asset: 'usdt', available: costOf(terms.price, terms.quantity) },
    ]);
  }
}
