/*
 * Sells T1 Tickets for points, and changes T2 or T3 Tickets into T1 with points as compensation.
 * Both go through settle(), which carries out a request once for each user and key and keeps a
 * function that gives its outcome, so a repeat is answered without booking again. A purchase has
 * two steps: open() freezes the cost, and advance() spends the frozen points and credits the
 * Tickets once creditAt has come. Prices are whole cents, and the sums in points are worked out
 * from them with BigNumber.
 */
import BigNumber from 'bignumber.js';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { invalidRequest, refusal } from '../wallet-core/envelope';
import { toPrice } from './candles';
import type { TicketAccount } from './TicketAccount';
import type { TicketMarket } from './TicketMarket';
import { DAY, toTicketTime } from './ticketTime';

const BASIS = 't1_entitlement_v1';
/**
 * A share of the principal that is added on top of it.
 */
const FEE = 0.03;
const MAX_QUANTITY = 30_000;
/** Of the price, in PTS for each Ticket. */
const COMPENSATIONS = { T2: 0.2, T3: 0.4 } as const;

/** Tickets bought with points. */
type Exchange = {
  id: number;
  account: TicketAccount;
  quantity: number;
  /** In cents of a point. */
  price: number;
  time: number;
  creditAt: number;
  /**
   * Set once by advance(), which keeps the same Tickets from being booked twice.
   */
  isCredited: boolean;
};

type ConversionRequest = {
  key: string;
  /**
   * 'submit' carries out the request, 'read' only asks what became of it, and 'close' marks a key
   * that is still unknown as canceled.
   */
  mode: 'submit' | 'read' | 'close';
  quantity: number;
  fields: Record<string, unknown>;
};

/** Turns points, T2 and T3 Tickets into T1 Tickets: once for each key, whatever is asked again. */
export class TicketConversions {
  /** The oldest first. */
  private readonly exchanges: Exchange[] = [];
  /** By user and key, what has become of a request. */
  private readonly outcomes = new Map<string, () => object>();

  constructor(
    private readonly conditions: Conditions,
    private readonly market: TicketMarket,
  ) {}

  quote(query: URLSearchParams): unknown {
    this.requireOpen();
    // A missing ticketQty becomes 0 through Number(null) and is refused as too small.
    const quantity = readQuantity(Number(query.get('ticketQty')));
    return {
      inventoryBasis: BASIS,
      sourceToken: query.get('sourceToken'),
      ticketQty: quantity,
      session: 'open',
      ...toSums(quantity, this.market.lastPrice),
      creditAt: toTicketTime(this.conditions.now() + this.delay),
    };
  }

  exchange(account: TicketAccount, body: unknown): unknown {
    return this.settle(account, body, ({ quantity, fields }) => {
      const price = this.market.lastPrice;
      const { totalPay } = toSums(quantity, price);
      // The limit is held against the total with the fee. 10 Tickets at 1400 cents cost 140 plus
      // 4.2, so a maxPay of 144 is refused and 144.2 passes.
      if (new BigNumber(totalPay).gt(String(fields.maxPay))) throw refusal('The price has moved');
      const exchange = this.open(account, quantity, price, this.conditions.now(), this.delay);
      // With a delay of 0 the exchange is due already, so the first answer can say 'credited'.
      this.advance();
      // Builds the receipt anew at each call, so a repeated request sees the status move from
      // 'frozen' to 'credited'.
      return () => toReceipt(exchange);
    });
  }

  changeTier(account: TicketAccount, body: unknown): unknown {
    return this.settle(account, body, ({ quantity, fields }) => {
      const { fromTier } = fields;
      if (fromTier !== 'T2' && fromTier !== 'T3') throw invalidRequest('Invalid tier');
      const price = this.market.lastPrice;
      // 10 T2 Tickets at 1400 cents are worth 140 PTS, and 0.2 of that gives 28.
      const compensation = amountOf(quantity, price).times(COMPENSATIONS[fromTier]).toFixed();
      const time = this.conditions.now();
      account.book('tier_change', time, [
        { asset: fromTier, available: -quantity },
        { asset: 'T1', available: quantity },
        { asset: 'pts', available: compensation },
      ]);
      // Fixed at this moment, unlike the receipt of an exchange: the change is complete once
      // booked, and a later price must not alter what a repeat returns.
      const receipt = {
        status: 'completed',
        price: toPrice(price),
        compensationPTS: compensation,
        completedAt: toTicketTime(time),
      };
      return () => receipt;
    });
  }

  recallPast(account: TicketAccount): void {
    // 5 Tickets at 1400 cents cost 72.1 PTS with the fee. The points have to be in the account's
    // books before this runs, because open() takes them out.
    this.open(account, 5, 1400, this.conditions.now() - 15 * DAY, 0);
    this.advance();
  }

  /** The newest first. */
  exchangesOf(account: TicketAccount): Exchange[] {
    return this.exchanges.filter((exchange) => exchange.account === account).reverse();
  }

  /** Hands over the Tickets that are due. */
  advance(): void {
    const now = this.conditions.now();
    for (const exchange of this.exchanges) {
      const { account, quantity, price, creditAt, isCredited } = exchange;
      // Passes over what was delivered before and what isn't due yet, so calling this often does
      // no harm.
      if (isCredited || creditAt > now) continue;
      exchange.isCredited = true;
      // Booked with the time when the Tickets were due, not the time of this call, so a late call
      // doesn't shift the history.
      account.book('flash', creditAt, [
        { asset: 'pts', frozen: `-${toSums(quantity, price).totalPay}` },
        { asset: 'T1', available: quantity },
      ]);
    }
  }

  /** The points are frozen until the Tickets arrive. */
  private open(
    account: TicketAccount,
    quantity: number,
    price: number,
    time: number,
    delay: number,
  ): Exchange {
    // Counts on exchanges never leaving the list; otherwise an id could come twice.
    const id = this.exchanges.length + 1;
    const creditAt = time + delay;
    const exchange = { id, account, quantity, price, time, creditAt, isCredited: false };
    // advance() works out the same total from the stored quantity and price, so what is frozen
    // here is exactly what is spent there.
    const { totalPay } = toSums(quantity, price);
    account.book('flash', time, [{ asset: 'pts', available: `-${totalPay}`, frozen: totalPay }]);
    this.exchanges.push(exchange);
    return exchange;
  }

  private settle(
    account: TicketAccount,
    body: unknown,
    execute: (request: ConversionRequest) => () => object,
  ): unknown {
    const request = readRequest(body);
    const { key, mode, quantity, fields } = request;
    // The user id is part of the name, so equal keys of two users don't meet.
    const name = `${account.userId} ${key}`;
    if (!this.outcomes.has(name)) {
      // Stores nothing, so the key can still be submitted afterwards.
      if (mode === 'read') return { found: false };
      // Only a new submission needs an open market. Reads, closes and repeats are answered at any
      // hour.
      if (mode === 'submit') this.requireOpen();
      // When execute() throws, nothing is stored and the key stays free for another try. After a
      // close, a late submit with the same key gets 'canceled' and moves no points or Tickets.
      this.outcomes.set(name, mode === 'close' ? () => ({ status: 'canceled' }) : execute(request));
    }
    return {
      found: true,
      inventoryBasis: BASIS,
      requestId: key,
      ticketCount: String(quantity),
      fromTier: fields.fromTier,
      ...this.outcomes.get(name)?.(),
    };
  }

  private requireOpen(): void {
    if (!this.market.isOpen) throw refusal('The market is closed');
  }

  /**
   * Read when an exchange is made. An exchange keeps its creditAt even if this condition changes
   * later.
   */
  private get delay(): number {
    return this.conditions.ticket.exchanges === 'frozen' ? DAY : 0;
  }
}

/**
 * Adds the sums and the order data to the receipt. The order number ends in 1000 plus the id, so
 * id 7 gives 1007.
 */
export function toExchangeRecord(exchange: Exchange) {
  const { id, quantity, price, time } = exchange;
  return {
    ...toReceipt(exchange),
    ...toSums(quantity, price),
    id: String(id),
    orderNo: `FL${toTicketTime(time).replace(/\D/g, '')}${1000 + id}`,
    sourceToken: 'PTS',
    quantity: String(quantity),
    basis: BASIS,
    createdAt: toTicketTime(time),
    creditedAt: exchange.isCredited ? toTicketTime(exchange.creditAt) : null,
  };
}

function toReceipt({ quantity, price, creditAt, isCredited }: Exchange) {
  return {
    status: isCredited ? 'credited' : 'frozen',
    price: toPrice(price),
    totalPay: toSums(quantity, price).totalPay,
    deliveredQuantity: isCredited ? String(quantity) : '0',
    creditAt: toTicketTime(creditAt),
  };
}

function toSums(quantity: number, price: number) {
  const principal = amountOf(quantity, price);
  // Nothing is rounded: toFixed() without an argument writes all decimals in plain notation.
  const fee = principal.times(FEE);
  return {
    spotPrice: toPrice(price),
    principal: principal.toFixed(),
    fee: fee.toFixed(),
    totalPay: principal.plus(fee).toFixed(),
  };
}

function amountOf(quantity: number, price: number): BigNumber {
  // Divides by 100 because the price is in cents: 3 Tickets at 1405 cents make 42.15.
  return new BigNumber(price).times(quantity).div(100);
}

function readRequest(body: unknown): ConversionRequest {
  if (!isRecord(body)) throw invalidRequest('The request has no body');
  const { idempotencyKey: key, inventoryBasis, recoverOnly, closeOnly } = body;
  if (typeof key !== 'string' || !key || inventoryBasis !== BASIS) {
    throw invalidRequest('Invalid conversion');
  }
  // When both flags are set, reading wins, so nothing is closed.
  const mode = recoverOnly ? 'read' : closeOnly ? 'close' : 'submit';
  // ticketCount only counts when ticketQty is null or absent. The raw body goes along because
  // maxPay and fromTier are read by the method that needs them.
  return { key, mode, quantity: readQuantity(body.ticketQty ?? body.ticketCount), fields: body };
}

function readQuantity(quantity: unknown): number {
  // isSafeInteger() is false for text, so a body has to carry a real number, while quote()
  // converts its text beforehand.
  const isValid = Number.isSafeInteger(quantity) && Number(quantity) >= 1;
  if (!isValid || Number(quantity) > MAX_QUANTITY) throw invalidRequest('Invalid quantity');
  return Number(quantity);
}
