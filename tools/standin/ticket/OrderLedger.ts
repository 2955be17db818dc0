/*
 * Keeps every order and trade, and books on the accounts what each step freezes, spends and brings
 * in. Opening an order freezes its cost, filling it spends from the frozen part, and ending it or
 * changing its price adjusts what stays frozen. After each step the order's reserved amount is
 * brought in line with what the rest may need. Prices are in cents, balances in whole units.
 */
import BigNumber from 'bignumber.js';
import { isLive, type OrderTerms, type TicketOrder, type TicketTrade } from './orderRecords';
import type { TicketAccount } from './TicketAccount';
import { toTicketTime } from './ticketTime';

const FEE = 0.03;
/** Of Tickets from before they were whole. */
export const LEGACY_MOVEMENT = 'tessamund_principal_ticket';

/** Orders, trades, and what they freeze, cost and bring. */
export class OrderLedger {
  /** The oldest first. */
  readonly orders: TicketOrder[] = [];
  readonly trades: TicketTrade[] = [];

  /** Refused when the account can't pay for it. */
  open(
    account: TicketAccount,
    terms: OrderTerms,
    time: number,
    { status = 'open', isLegacy = false }: Partial<TicketOrder> = {},
  ): TicketOrder {
    const order: TicketOrder = {
      ...terms,
      id: `TK${toTicketTime(time).replace(/\D/g, '')}${1000 + this.orders.length}`,
      account,
      time,
      filled: 0,
      status,
      isLegacy,
      reserved: new BigNumber(0),
      triedAt: '',
    };
    // Comes before the push: if the account can't cover the order, this throws and the order never
    // enters the list.
    this.reserve(order, time);
    this.orders.push(order);
    return order;
  }

  fill(order: TicketOrder, price: number, quantity: number, time: number): void {
    // 40 at 1450 cents make 580, with a fee of 17.4. A buyer spends 597.4 of the frozen USDT; a
    // seller receives 562.6, since the fee comes out of the proceeds.
    const amount = new BigNumber(price).times(quantity).div(100);
    const fee = amount.times(FEE);
    const ticket = order.isLegacy ? 'legacy' : 'T1';
    const spent = order.side === 'buy' ? amount.plus(fee) : new BigNumber(quantity);
    const entries =
      order.side === 'buy'
        ? ([
            { asset: 'usdt', frozen: spent.negated() },
            { asset: ticket, available: quantity },
          ] as const)
        : ([
            { asset: ticket, frozen: spent.negated() },
            { asset: 'usdt', available: amount.minus(fee) },
          ] as const);
    const kind = order.isLegacy ? LEGACY_MOVEMENT : `ticket_${order.side}`;
    order.account.book(kind, time, entries);
    order.reserved = order.reserved.minus(spent);
    order.filled += quantity;
    order.status = order.filled === order.quantity ? 'filled' : 'partial';
    const id = `TR${toTicketTime(time).replace(/\D/g, '')}${1000 + this.trades.length}`;
    const figures = { quantity, price, amount: amount.toFixed(), fee: fee.toFixed() };
    this.trades.push({ order, id, time, ...figures });
    // Releases what the fill left over. A limit buy of 40 at 1450 has 597.4 frozen; filled at 1400
    // it spends 576.8, and 20.6 becomes available again.
    this.reserve(order, time);
  }

  end(order: TicketOrder, status: TicketOrder['status'], time: number): void {
    // Set first, because reserve reads the status to decide whether anything must stay frozen.
    order.status = status;
    this.reserve(order, time);
  }

  changePrice(order: TicketOrder, price: number, time: number): void {
    // Reserved at the new price before that is stored, so a refusal leaves the old price and its
    // reservation in place.
    this.reserve(order, time, price);
    order.price = price;
  }

  /** Freezes as much as the rest of the order may cost, and no more. */
  private reserve(order: TicketOrder, time: number, price = order.price): void {
    const needed = isLive(order) ? needOf(order, price) : new BigNumber(0);
    // Negative when less is needed than before, which moves the difference back to available.
    const more = needed.minus(order.reserved);
    const asset = order.side === 'buy' ? 'usdt' : order.isLegacy ? 'legacy' : 'T1';
    order.account.book('order', time, [{ asset, available: more.negated(), frozen: more }]);
    order.reserved = needed;
  }
}

/** With the fee. The price is in cents. */
export function costOf(price: number, quantity: number): BigNumber {
  return new BigNumber(price)
    .times(quantity)
    .div(100)
    .times(1 + FEE);
}

/**
 * A sale needs its unfilled tickets, a limit buy their cost with the fee. A market buy has no
 * price: it freezes maxPay at first, and after a partial fill keeps whatever is still reserved.
 */
function needOf(order: TicketOrder, price: number | null): BigNumber {
  const rest = order.quantity - order.filled;
  if (order.side === 'sell') return new BigNumber(rest);
  if (price !== null) return costOf(price, rest);
  return order.filled ? order.reserved : new BigNumber(order.maxPay ?? 0);
}
