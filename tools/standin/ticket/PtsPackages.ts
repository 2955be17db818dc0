/*
 * Sells point packages and pays out their daily share until each is paid in full or reaches its
 * end. A purchase takes the principal from the account's points and starts the package as
 * producing. Settling then walks through the snapshots that have passed, decides for each whether
 * the account holds enough tickets, and books the payout if it does. Lists and counts only read
 * the stored state, so advance has to run before them if they are to be current.
 */
import BigNumber from 'bignumber.js';
import type { Conditions } from '../conditions';
import { invalidRequest, refusal } from '../wallet-core/envelope';
import { PACKAGE_PAYOUT } from './assetRecords';
import { readTexts } from './orderRequests';
import { CATALOG, dailyOutputOf, PAST_PACKAGES, type PackageTerms } from './packageTerms';
import type { TicketAccount } from './TicketAccount';
import type { TicketMarket } from './TicketMarket';
import { DAY, nextSnapshot, toTicketTime } from './ticketTime';

/** What was decided about a package on one day. */
export type Settlement = {
  /**
   * The snapshot it belongs to, not the moment it was worked out; the search for the next snapshot
   * starts from it.
   */
  time: number;
  decision: 'credited' | 'holding_below_basis' | 'exclusive_below_threshold';
  holding: BigNumber;
  tickets: BigNumber;
};

export type PtsPackage = {
  id: number;
  number: string;
  account: TicketAccount;
  terms: PackageTerms;
  time: number;
  status: 'producing' | 'completed' | 'expired' | 'terminated';
  endedAt: number | null;
  paid: BigNumber;
  lastSettlement: Settlement | null;
};

export type PackagePayout = { id: number; item: PtsPackage; time: number; amount: BigNumber };

/** Packages of points, each of which pays a part of its output at the snapshot of every day. */
export class PtsPackages {
  /** The oldest first, as the payouts. */
  private readonly packages: PtsPackage[] = [];
  private readonly payouts: PackagePayout[] = [];
  /** By user and key. */
  private readonly purchases = new Map<string, PtsPackage>();

  constructor(
    private readonly conditions: Conditions,
    private readonly market: TicketMarket,
  ) {}

  /** The newest first. */
  listOf(account: TicketAccount): PtsPackage[] {
    return this.packages.filter((item) => item.account === account).reverse();
  }

  /** The newest first. */
  payoutsOf(account: TicketAccount): PackagePayout[] {
    // Sorted by time because advance catches up one package after another, so a later package's
    // early days come after an earlier one's late days. The filter has made a copy, so the shared
    // list keeps its order.
    return this.payouts
      .filter(({ item }) => item.account === account)
      .sort((one, other) => other.time - one.time);
  }

  countRunning(account: TicketAccount): number {
    return this.listOf(account).filter(({ status }) => status === 'producing').length;
  }

  /** A repeated key brings back what it bought; a refusal isn't remembered. */
  buy(account: TicketAccount, body: unknown): PtsPackage {
    const { kind, idempotencyKey: key = '' } = readTexts(body);
    const terms = CATALOG.find((offer) => offer.kind === kind);
    if (!terms || !/^tp-[\da-f]{32}$/.test(key)) throw invalidRequest('Invalid purchase');
    const name = `${account.userId} ${key}`;
    // Looked up before the market is checked, so repeating a purchase still returns its package
    // after the market has closed.
    const known = this.purchases.get(name);
    if (known) return known;
    if (!this.market.isOpen) throw refusal('The market is closed');
    const item = this.open(account, terms, this.conditions.now());
    this.purchases.set(name, item);
    return item;
  }

  recallPast(account: TicketAccount): void {
    const now = this.conditions.now();
    for (const [daysAgo, terms] of PAST_PACKAGES) {
      if (terms) this.open(account, terms, now - daysAgo * DAY);
    }
    // Brings the backdated packages up to today at once, one settlement for each snapshot since
    // their purchase.
    this.advance();
  }

  /** Settles every day that has passed its snapshot. */
  advance(): void {
    for (const item of this.packages) {
      while (item.status === 'producing') {
        // A new package starts from its purchase time. Each settlement moves this forward, which
        // is what lets the loop end; after three missed snapshots it runs three times.
        const time = nextSnapshot(item.lastSettlement?.time ?? item.time);
        if (time > this.conditions.now()) break;
        this.settle(item, time);
      }
    }
  }

  private open(account: TicketAccount, terms: PackageTerms, time: number): PtsPackage {
    // Booked first: without enough points this throws, and no package is stored.
    account.book('package_purchase', time, [{ asset: 'pts', available: -terms.principal }]);
    const id = this.packages.length + 1;
    const digits = toTicketTime(time).replace(/\D/g, '') + String(id).padStart(3, '0');
    const item: PtsPackage = {
      id,
      number: `PK${digits}ZAN`,
      account,
      terms,
      time,
      status: 'producing',
      endedAt: null,
      paid: new BigNumber(0),
      lastSettlement: null,
    };
    this.packages.push(item);
    return item;
  }

  private settle(item: PtsPackage, time: number): void {
    const { account, terms } = item;
    // Tickets and price are those at the time of the call, also for days settled late. 120 tickets
    // at 1500 cents are a holding of 1800.
    const tickets = account.countTickets();
    const holding = tickets.times(this.market.lastPrice).div(100);
    const decision = decide(terms, tickets, holding);
    item.lastSettlement = { time, decision, holding, tickets };
    if (decision === 'credited') {
      // The last payout is cut to what remains: with a total of 100, 98 paid and a daily output of
      // 5, it is 2. The test for equality below depends on never passing the total.
      const amount = BigNumber.min(dailyOutputOf(terms), BigNumber(terms.total).minus(item.paid));
      account.book(PACKAGE_PAYOUT, time, [{ asset: 'pts', available: amount }]);
      item.paid = item.paid.plus(amount);
      this.payouts.push({ id: this.payouts.length + 1, item, time, amount });
    }
    const { end } = terms;
    // Tested before the end date, so a package whose last payout falls on its final day counts as
    // completed.
    if (item.paid.eq(terms.total)) item.status = 'completed';
    else if (end && time >= item.time + end.afterDays * DAY) item.status = end.status;
    if (item.status !== 'producing') item.endedAt = time;
  }
}

function decide(
  { releasePolicy, requiredTickets = 0, total }: PackageTerms,
  tickets: BigNumber,
  holding: BigNumber,
): Settlement['decision'] {
  // The ticket count is judged before the holding. Exactly reaching either limit is enough, and
  // without requiredTickets this test always passes.
  if (tickets.lt(requiredTickets)) return 'exclusive_below_threshold';
  if (releasePolicy === 'holding_1pct' && holding.lt(total)) return 'holding_below_basis';
  return 'credited';
}
