/*
 * Takes orders to buy and sell, checks them against the market, the agreement and the account, and
 * fills them from the market's offers. place() and amend() end in execute(), and advance() runs it
 * again for live orders once the occasion has changed. The orders rule in the conditions decides
 * what execute() does with an order. The ledger holds orders and trades, while the map of requests
 * leads a repeated key back to its order.
 */
import type { Conditions } from '../conditions';
import { ApiCode, ApiRefusal, refusal } from '../wallet-core/envelope';
import { isAgreementInForce } from './agreements';
import { costOf, OrderLedger } from './OrderLedger';
import { isLive, type OrderTerms, type TicketOrder, type TicketTrade } from './orderRecords';
import { readAmendment, readOrderRequest } from './orderRequests';
import type { TicketAccount } from './TicketAccount';
import type { Level, TicketMarket } from './TicketMarket';

const MOST_TICKETS = 30_000;
/** A market buy still gets the price of its review if that has risen by less than this since. */
const PATIENCE = 1.01;

/** Takes orders and fills them from the market's offers. */
export class TicketOrders {
  readonly ledger = new OrderLedger();
  /** Orders by the request that made or changed them. */
  private readonly requests = new Map<string, TicketOrder>();

  constructor(
    private readonly conditions: Conditions,
    private readonly market: TicketMarket,
  ) {}

  /** The oldest first. */
  ordersOf(account: TicketAccount): TicketOrder[] {
    return this.ledger.orders.filter((order) => order.account === account);
  }

  tradesOf(account: TicketAccount): TicketTrade[] {
    return this.ledger.trades.filter(({ order }) => order.account === account);
  }

  get(account: TicketAccount, id: unknown): TicketOrder {
    const order = this.ordersOf(account).find((known) => known.id === id);
    // Somebody else's order gives the same answer as one that doesn't exist.
    if (!order) throw new ApiRefusal(404, ApiCode.missing, 'There is no such order');
    return order;
  }

  findByKey({ userId }: TicketAccount, key: string): TicketOrder | null {
    return this.requests.get(`${userId} ${key}`) ?? null;
  }

  /** A repeated key gets the order that it made the first time. A refused request makes none. */
  place(account: TicketAccount, body: unknown): TicketOrder {
    const { terms, key } = readOrderRequest(body);
    // Comes before the checks, so a repeat still gets its order when the market has closed or the
    // limits have moved since.
    const known = this.findByKey(account, key);
    if (known) return known;
    this.check(account, terms);
    const order = this.ledger.open(account, terms, this.conditions.now());
    // Stands after check(), so a refused request leaves its key free, and before execute(), so the
    // key is known as soon as anything is filled.
    this.remember(key, order);
    this.execute(order);
    return order;
  }

  /** Gives up a request: if it has made no order yet, it never will. */
  close(account: TicketAccount, body: unknown): TicketOrder {
    const { terms, key } = readOrderRequest(body);
    const known = this.findByKey(account, key);
    if (known) return known;
    // Opens an order that has already ended, so a place() with the same key that arrives later
    // finds it and trades nothing. No checks run, so this works while the market is closed too.
    const order = this.ledger.open(account, terms, this.conditions.now(), { status: 'canceled' });
    this.remember(key, order);
    return order;
  }

  cancel(order: TicketOrder): TicketOrder {
    // An order that has ended comes back unchanged instead of causing an error.
    if (isLive(order)) this.ledger.end(order, 'canceled', this.conditions.now());
    return order;
  }

  amend(order: TicketOrder, body: unknown): TicketOrder {
    const { price, key } = readAmendment(body);
    // Amendments share the map with new orders, so a key used for one can't be used again for the
    // other.
    const known = this.findByKey(order.account, key);
    if (known) return known;
    if (!isLive(order)) throw refusal('The order has ended');
    this.checkPrice(price);
    this.ledger.changePrice(order, price, this.conditions.now());
    this.remember(key, order);
    // The new price may meet an offer right now, so the order doesn't wait for the next advance().
    this.execute(order);
    return order;
  }

  /** Holds the waiting orders against the newest offers. */
  advance(): void {
    if (!this.market.isOpen) return;
    for (const order of this.ledger.orders) {
      // Tries an order once for each occasion. The market doesn't use up its offers, so without
      // this comparison each call would let the order take the same ones again.
      if (isLive(order) && order.triedAt !== this.occasion) this.execute(order);
    }
  }

  private get occasion(): string {
    // The rule is part of it, so changing the rule gets waiting orders tried again even when the
    // market stands still.
    return `${this.market.moment} ${this.conditions.ticket.orders}`;
  }

  private remember(key: string, order: TicketOrder): void {
    this.requests.set(`${order.account.userId} ${key}`, order);
  }

  private check(account: TicketAccount, { side, quantity, price, maxPay, ...terms }: OrderTerms) {
    this.checkPrice(price);
    if (!isAgreementInForce(terms.agreementRef, this.conditions.ticket.agreement)) {
      throw refusal('The trading agreement has changed');
    }
    if (side === 'sell') return;
    // A market buy has no price of its own, so maxPay is what bounds its cost.
    if (price === null && maxPay === null) throw refusal('The order has no budget');
    // Frozen Tickets count as held. With 20000 available and 5000 frozen, a buy of 5000 passes and
    // one of 5001 is refused.
    const { available, frozen } = account.balance('T1');
    if (available.plus(frozen).plus(quantity).gt(MOST_TICKETS)) {
      throw refusal(`Nobody can hold more than ${MOST_TICKETS} Tickets`);
    }
  }

  private checkPrice(price: number | null): void {
    // A market order comes with null and is stopped only by a closed market. Prices exactly on a
    // limit are allowed.
    if (!this.market.isOpen) throw refusal('The market is closed');
    const { lower, upper } = this.market.band;
    if (price !== null && (price < lower || price > upper)) {
      throw refusal("The price is outside today's limits");
    }
  }

  private execute(order: TicketOrder): void {
    const { orders: rule } = this.conditions.ticket;
    // Set before anything is filled, so an attempt that finds no suitable offer counts as tried
    // too.
    order.triedAt = this.occasion;
    // 'partial' goes up to half, rounded down: 7 Tickets give 3. Under a rule that isn't named
    // here a limit order just waits, while a market order still takes offers.
    if (rule === 'expire') this.end(order, 'expired');
    else if (rule === 'reject') this.end(order, 'rejected');
    else if (rule === 'fill') this.fillUpTo(order, order.quantity);
    else if (rule === 'partial') this.fillUpTo(order, Math.floor(order.quantity / 2));
    else if (rule === 'usual' || order.type === 'market') this.takeOffers(order);
    // What a market order doesn't get at once it never gets.
    if (order.type === 'market' && isLive(order)) this.end(order, 'canceled');
  }

  private takeOffers(order: TicketOrder): void {
    for (const offer of this.market.offers(order.side === 'buy' ? 'asks' : 'bids')) {
      if (!isLive(order)) return;
      // An order for 100 with 70 filled takes 30 from an offer of 50.
      const quantity = Math.min(offer.quantity, order.quantity - order.filled);
      const price = priceFor(order, offer, quantity);
      // The best offers come first, so once one isn't good enough the rest aren't tried.
      if (price === null) return;
      this.fill(order, price, quantity);
    }
  }

  private fillUpTo(order: TicketOrder, goal: number): void {
    // The goal is a total, not an addition. An order for 9 with 4 filled has reached its half, and
    // a further try adds nothing.
    const quantity = goal - order.filled;
    const offer = { price: this.market.lastPrice, quantity };
    // A limit order is filled at its own price here, wherever the last price stands.
    const price = order.price ?? priceFor(order, offer, quantity);
    if (price !== null) this.fill(order, price, quantity);
  }

  private fill(order: TicketOrder, price: number, quantity: number): void {
    // fillUpTo() gets here with zero or less when the order already has its goal or more, for
    // instance after the rule changed to 'partial'.
    if (quantity <= 0) return;
    this.ledger.fill(order, price, quantity, this.conditions.now());
    this.market.addTrade(quantity);
  }

  private end(order: TicketOrder, status: TicketOrder['status']): void {
    this.ledger.end(order, status, this.conditions.now());
  }
}

/** What the order pays or gets for each Ticket of an offer; null when that isn't good enough. */
function priceFor(order: TicketOrder, { price }: Level, quantity: number): number | null {
  // A limit only decides whether to trade; the offer sets the price. A seller asking 1400 gets
  // 1410 from a bid of 1410.
  if (order.side === 'sell') return order.price === null || price >= order.price ? price : null;
  if (order.price !== null) return price <= order.price ? price : null;
  if (costOf(price, quantity).lte(order.reserved)) return price;
  // costOf(1, quantity) is the cost at one cent, so the division gives the price in cents that the
  // reserve covers. Mode 1 rounds down, which keeps the cost within the reserve.
  const affordable = order.reserved.div(costOf(1, quantity)).integerValue(1).toNumber();
  // With 1400 affordable, an offer at 1410 is still filled, but at 1400, and one at 1415 is
  // refused.
  return price <= affordable * PATIENCE ? affordable : null;
}
