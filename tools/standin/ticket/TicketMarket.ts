/*
 * Gives the price, the daily limits and the offers of other traders, worked out from the clock and
 * the conditions instead of being kept. Price and offers hang on time(), which stands still while
 * the market is closed or its price is set, so they freeze together. addTrade() only raises the
 * volume: it neither moves the price nor uses up offers. readRevision() compares the current view
 * with the last one it saw.
 */
import type { Conditions } from '../conditions';
import { listCandles, toPrice, volumeOf } from './candles';
import { dice, MOVE_MS, priceAt } from './priceCourse';
import { DAY, startOfBusinessDay, toTicketTime } from './ticketTime';

/** Prices are in cents. */
export type Level = { price: number; quantity: number };

const LEVELS = 7;
const BAND = 0.1;
const OPENS_AT = 9 * 60 * 60_000;

/** The price and the offers of others. It moves by itself, unless the conditions hold it. */
export class TicketMarket {
  /**
   * The moment at which time() stopped, or null while it runs.
   */
  private heldSince: number | null = null;
  private traded = 0;
  private shown = '';
  private revision = 0;

  constructor(private readonly conditions: Conditions) {}

  get isOpen(): boolean {
    return this.conditions.ticket.session === 'open';
  }

  get lastPrice(): number {
    const { price } = this.conditions.ticket;
    // An empty price in the conditions leaves the price to its course.
    return price ? toCents(price) : priceAt(this.time());
  }

  /** The lowest and the highest price that an order may have today. */
  get band(): { lower: number; upper: number } {
    const { lowerLimit, upperLimit } = this.conditions.ticket;
    // Each limit from the conditions replaces only its own side. The others are rounded inwards to
    // whole cents: a close of 1405 gives 1265 and 1545.
    const close = this.previousClose;
    return {
      lower: lowerLimit ? toCents(lowerLimit) : Math.ceil(close * (1 - BAND)),
      upper: upperLimit ? toCents(upperLimit) : Math.floor(close * (1 + BAND)),
    };
  }

  /** What others sell or buy, the best price first. */
  offers(side: 'asks' | 'bids'): Level[] {
    // Stays the same for a whole step of MOVE_MS, so repeated calls within a step hand the same
    // numbers to dice().
    const move = Math.floor(this.time() / MOVE_MS);
    const { lower, upper } = this.band;
    const direction = side === 'asks' ? 1 : -1;
    let price = this.lastPrice;
    const levels = Array.from({ length: LEVELS }, (_, level) => {
      // The price is carried from level to level, upwards for asks and downwards for bids, so the
      // levels have to be made in order.
      price += direction * (1 + dice(move, level, 2));
      // Asks use 10 to 16 here and bids -10 to -4, so no two levels of the book ask dice() for the
      // same quantity.
      return { price, quantity: 20 + dice(move, direction * 10 + level, 380) };
    });
    // Near a limit fewer levels than LEVELS remain, possibly none.
    return levels.filter((level) => level.price >= lower && level.price <= upper);
  }

  /** Changes when other offers stand in the book. */
  get moment(): string {
    // The price is included because a set price can change while the time stands still.
    return `${Math.floor(this.time() / MOVE_MS)} ${this.lastPrice}`;
  }

  addTrade(quantity: number): void {
    this.traded += quantity;
  }

  session(): { session: string; serverTime: string; nextOpenAt: string | null } {
    const now = this.conditions.now();
    const today = startOfBusinessDay(now) + OPENS_AT;
    // At the opening moment itself, or later, the next opening is tomorrow's.
    const nextOpenAt = today > now ? today : today + DAY;
    return {
      session: this.conditions.ticket.session,
      serverTime: toTicketTime(now),
      nextOpenAt: this.isOpen ? null : toTicketTime(nextOpenAt),
    };
  }

  snapshot(): unknown {
    const asOf = toTicketTime(this.asOf);
    return { symbol: 'TICKET/USDT', ...this.session(), asOf, ...this.view(), bookAsOf: asOf };
  }

  candles(interval: string, limit: number): unknown {
    return listCandles(interval, limit, this.asOf, this.lastPrice);
  }

  /** Grows with each change of what people see, times left aside. */
  readRevision(): number {
    // Leaves out serverTime and asOf, which would make nearly every call look like a change.
    // Several changes between two calls count as one.
    const shown = JSON.stringify([this.conditions.ticket.session, this.view()]);
    if (shown !== this.shown) this.revision += 1;
    this.shown = shown;
    return this.revision;
  }

  private view() {
    const { lastPrice, previousClose, band } = this;
    // A tiny fall such as -0.004 is written as '-0.00'; the comparison with 0 below turns it into
    // '0.00'.
    const change = (((lastPrice - previousClose) / previousClose) * 100).toFixed(2);
    const time = this.time();
    return {
      quote: {
        lastPrice: toPrice(lastPrice),
        previousClose: toPrice(previousClose),
        upperLimit: toPrice(band.upper),
        lowerLimit: toPrice(band.lower),
        volume: String(volumeOf(startOfBusinessDay(time), time) + this.traded),
        changePercent: Number(change) === 0 ? '0.00' : change,
      },
      book: { asks: this.offers('asks').map(toLevel), bids: this.offers('bids').map(toLevel) },
    };
  }

  private get previousClose(): number {
    return priceAt(startOfBusinessDay(this.time()));
  }

  private get asOf(): number {
    // An open market with a set price still reports the current time; only a closed one shows when
    // its data stopped.
    return this.isOpen ? this.conditions.now() : this.time();
  }

  /** Stands still while the market is closed or its price is held. */
  private time(): number {
    const now = this.conditions.now();
    const isHeld = !this.isOpen || this.conditions.ticket.price !== '';
    // The hold starts with the first call that notices it, and later calls keep that moment.
    // Math.min() follows the clock if it is set back before it. Once released, time jumps to now.
    this.heldSince = isHeld ? Math.min(this.heldSince ?? now, now) : null;
    return this.heldSince ?? now;
  }
}

export function toCents(price: string): number {
  // Rounding is needed because '0.29' times 100 comes out just below 29.
  return Math.round(Number(price) * 100);
}

function toLevel({ price, quantity }: Level) {
  return { price: toPrice(price), quantity: String(quantity) };
}
