/*
 * Runs the sale of tickets and boxes from reservation to delivery, with the orders kept in memory.
 * An order is created with its units reserved, checked by preflight, and tied to a transaction by
 * bind; OrderPayments then reports the outcome through onMined, and settle records it and hands
 * out the goods. Time moves only through advance, which has to be called regularly for
 * reservations to lapse and payments to be followed up.
 */
import { parseUnits } from 'viem';
import { PaymentKind } from '@/wallet/order-payments/paymentData';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { ApiCode, ApiRefusal, invalidRequest, refusal } from '../wallet-core/envelope';
import { OrderPayments, PAYMENT_TOKEN, type PaidOrder, type PaymentOutcome } from './OrderPayments';
import { readTexts } from './orderRequests';
import type { TicketAccount } from './TicketAccount';
import type { TicketBoxes } from './TicketBoxes';
import { toTicketTime } from './ticketTime';

const RECEIVER = '0x5a17b0c2d3e4f5061728394a5b6c7d8e9f0a1b2c';
const RESERVATION = 15 * 60_000;
const MONTH = 30 * 24 * 60 * 60_000;

/**
 * Prices are whole USDT per unit. A unit of tier B is one box, so the quantity and max of that
 * tier count boxes and not tickets.
 */
const OFFERS = [
  { tier: 'A', productType: 'TICKET', ticketsPerUnit: 1, unitPrice: 100, max: 3 },
  { tier: 'B', productType: 'BOX', ticketsPerUnit: 5, unitPrice: 500, max: 10 },
] as const;

/**
 * A mismatch does not end the order: it waits in payment_review, from which setStatus can still
 * complete it. The satisfies clause makes the compiler ask for an entry whenever PaymentOutcome
 * gains a member.
 */
const OUTCOMES = {
  paid: 'completed',
  failed: 'failed',
  cancelled: 'failed',
  mismatch: 'payment_review',
} as const satisfies Record<PaymentOutcome, BoxOrder['status']>;

export type BoxOrder = PaidOrder & {
  account: TicketAccount;
  requestId: string;
  terms: (typeof OFFERS)[number];
  quantity: number;
  status:
    | 'awaiting_payment'
    | 'preflight_ready'
    | 'payment_submitted'
    | 'payment_review'
    | 'completed'
    | 'refunded'
    | 'failed';
  createdAt: number;
  /**
   * In milliseconds; null means that no units are held, because the time ran out or the order was
   * released.
   */
  reservedUntil: number | null;
  verifiedAt: number | null;
};

/** Sells Tickets, single ones and boxes of them, for USDT on the chain. */
export class BoxSale {
  /** The oldest first. */
  private readonly orders: BoxOrder[] = [];
  private readonly payments: OrderPayments<BoxOrder>;

  constructor(
    private readonly conditions: Conditions,
    chains: EvmChains,
    private readonly boxes: TicketBoxes,
  ) {
    this.payments = new OrderPayments({
      chains,
      kind: PaymentKind.Box,
      numberName: 'orderNo',
      onMined: (order, outcome) => this.settle(order, OUTCOMES[outcome]),
    });
  }

  catalog() {
    // Each tier shows the smaller of its own limit and what is left: with unitsLeft at 7, tier A
    // shows 3 and tier B shows 7. The closing time is counted from now, so it moves along with the
    // clock.
    const { saleOpen, unitsLeft } = this.conditions.ticket;
    return {
      channel: 'app',
      salesOpen: saleOpen,
      salesCloseAt: toTicketTime(this.conditions.now() + MONTH),
      publicSaleTiers: OFFERS.map(({ tier, ticketsPerUnit, unitPrice, max }) => ({
        tier,
        unitPriceUsdt: `${unitPrice}.00`,
        maxQuantity: max,
        remainingQuantity: Math.min(max, unitsLeft),
        ticketsPerUnit,
        boxesPerUnit: tier === 'B' ? 1 : 0,
        requiresOpening: tier === 'B',
      })),
    };
  }

  /** The newest first. */
  listOf(account: TicketAccount): BoxOrder[] {
    // Accounts are compared by identity, so callers must pass the same TicketAccount object each
    // time. The filter returns a new array, and reversing it leaves the stored order alone.
    return this.orders.filter((order) => order.account === account).reverse();
  }

  get(account: TicketAccount, number: unknown): BoxOrder {
    // Searches the account's own orders only, so somebody else's order number gets the same 404 as
    // one that does not exist.
    const found = this.listOf(account).find((order) => order.number === number);
    if (!found) throw new ApiRefusal(404, ApiCode.missing, 'No such order');
    return found;
  }

  findByRequest(account: TicketAccount, requestId: string): BoxOrder | null {
    return this.listOf(account).find((order) => order.requestId === requestId) ?? null;
  }

  /** A repeated request brings back the order that it made. */
  create(account: TicketAccount, body: unknown): BoxOrder {
    const { requestId = '', saleTier } = readTexts(body);
    const quantity = isRecord(body) ? Number(body.quantity) : 0;
    const terms = OFFERS.find(({ tier }) => tier === saleTier);
    const isValid = /^bp-[\da-f]{32}$/.test(requestId) && Number.isInteger(quantity);
    if (!terms || !isValid || quantity < 1) throw invalidRequest('Invalid order');
    // Comes before the sale checks, so a retry gets its order back even after the sale has closed
    // or sold out. The body must still be valid, and the id counts per account.
    const known = this.findByRequest(account, requestId);
    if (known) return known;

    const { saleOpen, unitsLeft } = this.conditions.ticket;
    if (!saleOpen) throw refusal('The sale is closed');
    if (quantity > Math.min(terms.max, unitsLeft)) throw refusal('Not enough left');
    const time = this.conditions.now();
    const digits = toTicketTime(time).replace(/\D/g, '');
    // The number joins the digits of the time with the count of orders so far, so orders made at
    // the same moment still differ. That relies on orders never being removed from the list. Two
    // units of tier B cost 2 * 500 = 1000 USDT, which parseUnits scales to the token's smallest
    // unit.
    const order: BoxOrder = {
      number: `BX${digits}${String(this.orders.length).padStart(3, '0')}`,
      payer: account.address,
      receiver: RECEIVER,
      amount: parseUnits(String(quantity * terms.unitPrice), PAYMENT_TOKEN.decimals),
      txHash: null,
      account,
      requestId,
      terms,
      quantity,
      status: 'awaiting_payment',
      createdAt: time,
      reservedUntil: time + RESERVATION,
      verifiedAt: null,
    };
    this.orders.push(order);
    return order;
  }

  /** Keeps the units for the payer once more, if they are still on sale. */
  preflight(order: BoxOrder, body: unknown) {
    const { chainId, address, decimals } = PAYMENT_TOKEN;
    const { from = '', to = '', data, value, chainId: chain, amount } = readTexts(body);
    const isRight =
      chain === String(chainId) &&
      from.toLowerCase() === order.payer &&
      to.toLowerCase() === address.toLowerCase() &&
      data === this.payments.dataFor(order) &&
      value === '0x0';
    if (!isRight || order.txHash) throw refusal('This cannot be paid');
    const time = this.conditions.now();
    // Only a lapsed or released reservation is renewed, for another 15 minutes and only while the
    // sale is open. One that still runs keeps its end, so repeated calls do not prolong it.
    if (order.reservedUntil === null) {
      if (!this.conditions.ticket.saleOpen) throw refusal('The sale is closed');
      order.reservedUntil = time + RESERVATION;
    }
    order.status = 'preflight_ready';
    return {
      allowed: true,
      chainId: String(chainId),
      from,
      tokenAddress: address,
      receiver: order.receiver,
      decimals,
      amount,
      reservationExpiresAt: toTicketTime(order.reservedUntil),
      serverTime: toTicketTime(time),
    };
  }

  /** An order keeps the first hash that it is given. */
  bind(order: BoxOrder, body: unknown): BoxOrder {
    const { txHash = '' } = readTexts(body);
    // Answered before the reservation is looked at, so sending the same hash again succeeds even
    // after the units were let go.
    if (order.txHash === txHash) return order;
    // The test is for null and not for the time, so a reservation past its end still counts until
    // advance clears it.
    if (order.txHash || order.reservedUntil === null) throw refusal('The reservation has ended');
    order.status = 'payment_submitted';
    this.payments.expect(order, txHash as `0x${string}`);
    return order;
  }

  release(order: BoxOrder): BoxOrder {
    if (order.txHash) throw refusal('The order is being paid');
    // The status stays as it was, and a later preflight can reserve the units again.
    order.reservedUntil = null;
    return order;
  }

  pendingOf({ address }: TicketAccount) {
    return this.payments.listPending(address);
  }

  replace({ address }: TicketAccount, body: unknown) {
    return this.payments.replace(address, body);
  }

  /** Lets go of what nobody paid for in time, and hands out what was paid. */
  async advance(): Promise<void> {
    const now = this.conditions.now();
    for (const order of this.orders) {
      // Clearing the reservation of an order whose payment is under way does no harm, since settle
      // does not look at it.
      if (order.reservedUntil !== null && order.reservedUntil <= now) order.reservedUntil = null;
    }
    await this.payments.advance();
  }

  /** As if somebody at the service had decided so. */
  setStatus(number: string, status: string): void {
    const order = this.orders.find((item) => item.number === number);
    // Goes through settle like a mined payment, so setting 'completed' also delivers the goods. An
    // unknown number is ignored.
    if (order) this.settle(order, status as BoxOrder['status']);
  }

  private settle(order: BoxOrder, status: BoxOrder['status']): void {
    // Completed is final. Without this return, a second report or a later setStatus would hand out
    // the same goods again.
    if (order.status === 'completed') return;
    const time = this.conditions.now();
    order.status = status;
    order.verifiedAt = status === 'failed' ? null : time;
    if (status !== 'completed') return;
    const { account, quantity, terms } = order;
    if (terms.productType === 'TICKET') {
      // Single tickets are booked at once: a quantity of 3 adds 3 to T1. Boxes are added one by
      // one below, each under the order's number.
      account.book('ticket_purchase', time, [{ asset: 'T1', available: quantity }]);
      return;
    }
    for (let index = 0; index < quantity; index += 1) this.boxes.add(account, order.number, time);
  }
}
